/*
 * Lays out text samples to be judged by eye, on three pages: sizes and weights, wrapping and
 * alignment, and rich text tags. Each method only places texts through the gallery area and sets a
 * few properties on what it gets back. Nothing is kept and nothing runs afterwards.
 */
using Engine;

namespace Desktop;

internal static class TextScenes
{
    public static void Sizes(GalleryArea area)
    {
        float y = 0;
        foreach (var (size, weight) in new[] { (72, 700), (40, 700), (28, 700), (22, 600), (18, 500), (14, 600) })
        {
            area.Write($"Brackwater {size} 0123456789", 0, y, 1060, size * 1.3f, size, weight);
            // Moves on by slightly more than the box height of 1.3 times the size: at 72 the box
            // is 93.6 high and the next line starts at 97.2. The rows after the loop count from
            // the final y of about 262, so a new size pushes them down.
            y += size * 1.35f;
        }
        area.Write("Thin", 0, y + 10, 100, 30, 22, 100);
        area.Write("Light", 100, y + 10, 100, 30, 22, 300);
        area.Write("Regular", 200, y + 10, 100, 30, 22, 400);
        // Passes no weight, so this sample shows the default of Write.
        area.Write("Medium", 320, y + 10, 100, 30, 22);
        area.Write("Bold", 440, y + 10, 100, 30, 22, 700);
        area.Write("Italic", 540, y + 10, 100, 30, 22).FontStyle = FontStyle.Italic;
        area.Write("Both", 640, y + 10, 100, 30, 22).FontStyle = FontStyle.BoldAndItalic;
        area.Write("Other signs: 島から脱出しよう！ Ελλάδα Україна ½ € ✓", 0, y + 60, 1000, 40, 22);
        area.Write("Quiet words on dark water, small and crisp. 14 units", 0, y + 110, 1000, 40, 14, color: GalleryArt.Sand);
    }

    public static void Wrapping(GalleryArea area)
    {
        const string words = "The tide comes in at noon, and the raft must be ready by then.";
        for (int i = 0; i < 9; i++)
        {
            var box = area.Panel(i % 3 * 230, i / 3 * 150, 220, 140);
            // The loop index also serves as the TextAnchor value, so each of the nine is shown
            // once. The zero size does not matter, because Fill then fits the text to its panel
            // with a margin of 12.
            area.Write(words, 0, 0, 0, 0, 18, 500, (TextAnchor)i, parent: box.Transform).UITransform.Fill(12, 12, 12, 12);
        }
        var fit = area.Panel(700, 0, 340, 140);
        var text = area.Write(words, 0, 0, 0, 0, alignment: TextAnchor.MiddleCenter, parent: fit.Transform);
        text.UITransform.Fill(12, 12, 12, 12);
        // The size is chosen between the two limits below to suit the 316 by 116 left inside the
        // margins.
        text.BestFit = true;
        text.MinSize = 10;
        text.MaxSize = 60;
        var cut = area.Panel(700, 150, 340, 140);
        // Four copies of the sentence are more than the panel holds at this size, so that the
        // truncation has something to cut.
        text = area.Write(words + " " + words + " " + words + " " + words, 0, 0, 0, 0, parent: cut.Transform);
        text.UITransform.Fill(12, 12, 12, 12);
        (text.Truncates, text.LineSpacing) = (true, 1.2f);
        var kana = area.Panel(700, 300, 340, 140);
        area.Write("潮が満ちる正午までに、いかだを完成させなければならない。「急げ！」と彼は言った。", 0, 0, 0, 0, parent: kana.Transform)
            .UITransform.Fill(12, 12, 12, 12);
    }

    public static void Marks(GalleryArea area)
    {
        area.Write("Take <b>two logs</b> and <i>a rope</i> for <color=#F6BD4B>30 gold</color>, or <size=32>run</size>!", 0, 0, 1000, 50, 22);
        area.Write("<color=yellow>One <b>two <i>three</i></b></color> four", 0, 60, 1000, 40, 22);
        // Covers a sign before a digit, loose signs between words, a tag that is never closed and
        // a tag name that does not exist.
        area.Write("Not marks: <3, a < b > c, <b>never closed, <what>this</what>", 0, 100, 1000, 40, 22);
        var raw = area.Write("Switched off: <b>bold</b>", 0, 140, 1000, 40, 22);
        // Only this text has parsing switched off, so its tags stay visible as characters.
        raw.RichText = false;
    }
}

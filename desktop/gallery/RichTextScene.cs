/*
 * Builds a page round one self-writing RichText and wires its controls. Open makes the text,
 * attaches the scene as its event listener and connects two sliders and four playback buttons. The
 * width slider refills the Words template and the speed slider changes the time each character
 * takes. Link clicks, completion and missing ruby come back through the listener methods, which
 * report to the gallery area. A second text shows Japanese lines with ruby and hyphenation and has
 * no listener.
 */
using Engine;
using Quoll;

namespace Desktop;

/// <summary>A text that writes itself, with glosses over words, links and a run as wide as the slider says.</summary>
internal sealed class RichTextScene : Component, RichText.IEventListener
{
    /// <summary>
    /// A composite format string: the braces hold the width that Open fills in, so a literal brace
    /// added here must be doubled.
    /// </summary>
    private const string Words = """
        <size=32><b>Washed ashore</b></size>
        The raft is called <ruby=mangrove>Rhizo</ruby><ruby=carried>phora</ruby>. It needs <color=#F9C44D><link=wood>logs</link></color>, <color=#F9C44D><link=stone>stones</link></color> and <i>rope</i>.
        Seconds<width={0}>.....</width>left. <link=psychopath>One of you is the psychopath, and nobody else on this island knows who it might be</link>. <ruby>Good luck</ruby>!
        """;

    private GalleryArea area = null!;

    public static void Open(GalleryArea area)
    {
        var bed = area.Panel(0, 0, 760, 330);
        var text = area.Add<RichText>(24, 30, 712, 280, bed.Transform);
        text.Font = Font.Inter(500);
        text.FontSize = 22;
        text.LineSpacing = 1.7f;
        text.Color = GalleryArt.Cream;
        (text.settings.timePerCharacter, text.settings.rubyTextOffset) = (0.03f, 2);
        var scene = text.Add<RichTextScene>();
        scene.area = area;
        text.eventListener = scene;

        area.Caption("Characters a second", 0, 360);
        var speed = area.Slider(0, 384, 300);
        // Turns speed into its inverse: 0.33 gives 0.01 / 0.33, about 0.03 seconds a character or
        // 33 characters a second. Zero is handled apart because the division would give infinity.
        speed.ValueChanged.Add(value => text.settings.timePerCharacter = value == 0 ? 0 : 0.01f / value);
        speed.Value = 0.33f;
        area.Caption("Width of the dots", 380, 360);
        var width = area.Slider(380, 384, 300);
        width.ValueChanged.Add(value =>
        {
            // Slider 0.2 gives 40 + 60 = 100. This handler is where the text gets its Content, so
            // it is attached before width receives its first value.
            text.Content = string.Format(Words, (int)(40 + value * 300));
            text.ShowImmediately();
        });
        width.Value = 0.2f;

        area.Button("Again", 0, 450, onClick: text.Restart);
        area.Button("Pause", 180, 450, onClick: text.Pause);
        area.Button("Go on", 360, 450, onClick: text.Resume);
        area.Button("At once", 540, 450, onClick: text.ShowImmediately);

        area.Caption("Japanese lines", 800, 0);
        var japanese = area.Add<RichText>(0, 0, 0, 0, area.Panel(800, 30, 260, 300).Transform);
        japanese.UITransform.Fill(16, 16, 16, 24);
        japanese.FontSize = 22;
        japanese.LineSpacing = 1.6f;
        japanese.settings.hyphenation = true;
        japanese.Content = "<ruby=しお>潮</ruby>が<ruby=み>満</ruby>ちる<ruby=しょうご>正午</ruby>までに、いかだを<ruby=かんせい>完成</ruby>させなければならない。「<ruby=いそ>急</ruby>げ！」と<ruby=かれ>彼</ruby>は言った。";
        // Comes last because the width handler shows the whole text at once; from here the writing
        // starts at the first character.
        text.Restart();
    }

    void RichText.IEventListener.OnComplete(RichText text) => area.Tell("The whole text is there.");
    void RichText.IEventListener.OnLinkClick(RichText text, RichText.StringSegment link) => area.Tell($"The link \"{link}\" was clicked.");
    /// <summary>
    /// The tag arrives by reference, so the value written here reaches the caller. In Words only
    /// the ruby round "Good luck" carries no reading of its own.
    /// </summary>
    void RichText.IEventListener.RequestRubyCharacters(RichText text, ref RichText.Tag tag, Quoll.Collections.List<RichText.TextSegment> segments) =>
        tag.value = new RichText.StringSegment("you need it");
}

using System.Globalization;

namespace Engine;

/// <summary>A text with a caret and a selection, and what keys do to them. Knows nothing of how it looks.</summary>
internal sealed class TextEditor
{
    /// <summary>Where typing goes on, and the other end of the selection. Equal when nothing is selected.</summary>
    public int Caret, Anchor;

    private string text = "";

    public string Text
    {
        get => text;
        set
        {
            text = value;
            (Caret, Anchor) = (Math.Min(Caret, text.Length), Math.Min(Anchor, text.Length));
        }
    }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string SelectedText => text[SelectionStart..SelectionEnd];

    public void SelectAll() => (Anchor, Caret) = (0, text.Length);

    /// <summary>Selects the word or the blanks at a place.</summary>
    public void SelectWord(int at)
    {
        at = Math.Clamp(at, 0, Math.Max(text.Length - 1, 0));
        int start = at, end = at;
        while (start > 0 && Kind(start - 1) == Kind(at)) start--;
        while (end < text.Length && Kind(end) == Kind(at)) end++;
        (Anchor, Caret) = (start, end);
    }

    /// <summary>Puts the caret somewhere; the selection grows with it or ends.</summary>
    public void MoveTo(int place, bool extend)
    {
        Caret = Math.Clamp(place, 0, text.Length);
        if (!extend) Anchor = Caret;
    }

    /// <summary>One character, or one word, to a side. Without extending, a selection first collapses to that side.</summary>
    public void Step(int side, bool word, bool extend)
    {
        if (HasSelection && !extend && !word) MoveTo(side < 0 ? SelectionStart : SelectionEnd, false);
        else MoveTo(Next(Caret, side, word), extend);
    }

    /// <summary>Replaces the selection by a text, cut to the character limit; 0 means no limit.</summary>
    public void Insert(string added, int limit = 0)
    {
        int start = SelectionStart;
        string rest = text.Remove(start, SelectionEnd - start);
        if (limit > 0) added = Cut(added, Math.Max(limit - rest.Length, 0));
        text = rest.Insert(start, added);
        Caret = Anchor = start + added.Length;
    }

    /// <summary>Removes the selection, or the character or word on that side of the caret.</summary>
    public void Delete(int side, bool word)
    {
        if (!HasSelection) Anchor = Next(Caret, side, word);
        Insert("");
    }

    /// <summary>Truncates a text to a number of UTF-16 units without splitting a character.</summary>
    public static string Cut(string text, int length)
    {
        if (text.Length <= length) return text;
        int end = 0;
        while (end < text.Length && end + StringInfo.GetNextTextElementLength(text, end) <= length) end += StringInfo.GetNextTextElementLength(text, end);
        return text[..end];
    }

    private int Next(int from, int side, bool word)
    {
        if (!word)
        {
            if (side > 0) return from + StringInfo.GetNextTextElementLength(text, from);
            int before = 0;
            for (int at = 0; at < from; at += StringInfo.GetNextTextElementLength(text, at)) before = at;
            return before;
        }
        int place = from;
        if (side > 0)
        {
            while (place < text.Length && Kind(place) != 0) place++;
            while (place < text.Length && Kind(place) == 0) place++;
        }
        else
        {
            while (place > 0 && Kind(place - 1) == 0) place--;
            while (place > 0 && Kind(place - 1) != 0) place--;
        }
        return place;
    }

    private int Kind(int at) => at >= text.Length || char.IsWhiteSpace(text[at]) ? 0 : char.IsLetterOrDigit(text[at]) || char.IsSurrogate(text[at]) ? 1 : 2;
}

namespace Engine;

/// <summary>
/// The visible part of an input field: a masked window that follows the caret, the selection behind the text, and in
/// its place the text with what an input method is composing.
/// </summary>
internal sealed class InputFieldView
{
    private const float BlinkTime = 0.5f, CaretWidth = 2;

    private readonly InputField field;
    private readonly Text text;
    private readonly UITransform window;
    private readonly InputCaret marks;
    private readonly TextGenerator layout = new();
    private Text? composed;
    private string shown = "", lastComposition = "";
    private float shownSince;
    private bool isChanged = true;

    public InputFieldView(InputField field, Text text)
    {
        this.field = field;
        this.text = text;

        // Players see what they type, marks included.
        (text.RichText, text.Wraps) = (false, field.LineMode != LineMode.Single);

        // The mask takes over the text's rectangle and the text fills it, so a long text stays inside.
        var place = text.UITransform;
        window = (UITransform)new SceneObject("View", new UITransform()) { Layer = text.Owner.Layer }.Transform;
        int index = place.SiblingIndex;
        window.SetParent(place.Parent, keepWorld: false);
        window.SiblingIndex = index;
        window.AnchorMin = place.AnchorMin;
        window.AnchorMax = place.AnchorMax;
        window.Pivot = place.Pivot;
        (window.SizeDelta, window.AnchoredPosition) = (place.SizeDelta, place.AnchoredPosition);
        window.Owner.Add<RectMask>();
        marks = new SceneObject("Marks") { Layer = text.Owner.Layer }.Add<InputCaret>();
        marks.Transform.SetParent(window, keepWorld: false);
        place.SetParent(window, keepWorld: false);
        place.Fill();
        marks.UITransform.Pivot = place.Pivot;
        marks.UITransform.Fill();
    }

    /// <summary>The caret stands still for a moment after every change.</summary>
    public void ShowCaret() => (shownSince, isChanged) = (Time.UnscaledNow, true);

    public void Start()
    {
        Window.StartTextInput(ScreenArea());
        ShowCaret();
    }

    public void Stop()
    {
        Window.StopTextInput();
        EndComposition();
        marks.Clear();
        isChanged = true;
    }

    /// <summary>The place in the text nearest to a point of the screen.</summary>
    public int PlaceAt(Vector2 screenPoint, Camera? camera)
    {
        Arrange();
        if (!text.UITransform.ScreenToLocal(screenPoint, camera, out var point)) return 0;
        point *= text.ScaleFactor;
        int line = 0;
        while (line + 1 < layout.Lines.Length && point.Y < layout.Lines[line + 1].Top) line++;
        return Nearest(line, point.X);
    }

    /// <summary>The place above or below the caret; the ends of the text when there is no such line.</summary>
    public int PlaceInLine(int down)
    {
        Arrange();
        int line = LineOf(field.Editor.Caret) + down;
        return line < 0 ? 0 : line >= layout.Lines.Length ? field.Editor.Text.Length : Nearest(line, layout.Characters[field.Editor.Caret].X);
    }

    public int LineEdge(int side)
    {
        Arrange();
        int line = LineOf(field.Editor.Caret);
        return side < 0 ? layout.Lines[line].First : LastPlace(line);
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (field.IsFocused && Input.Composition != lastComposition) Compose(Input.Composition);
        float since = Time.UnscaledNow - shownSince;
        bool blinks = field.IsFocused && since % BlinkTime < Time.UnscaledDelta;
        if (!isChanged && !blinks) return;
        isChanged = false;
        Arrange();
        int caret = Math.Min(field.Editor.Caret + lastComposition.Length, layout.Characters.Length - 1);
        Follow(caret);
        marks.Clear();
        if (!field.IsFocused) return;
        if (lastComposition.Length > 0) Mark(field.Editor.Caret, caret, field.CaretColor, underline: true);
        else if (field.Editor.HasSelection) Mark(field.Editor.SelectionStart, field.Editor.SelectionEnd, field.SelectionColor, underline: false);
        if ((int)(since / BlinkTime) % 2 == 0) marks.Add(CaretRect(caret), field.CaretColor);
    }

    private void Arrange()
    {
        shown = lastComposition.Length == 0 ? field.Editor.Text : field.Editor.Text.Insert(field.Editor.Caret, lastComposition);
        if (!field.IsFocused) shown = field.Text;
        layout.Generate(shown, text.GetSettings(text.UITransform.Rect.Size));
    }

    /// <summary>While an input method composes, a copy of the text component shows the result; the original keeps the committed text.</summary>
    private void Compose(string composition)
    {
        if (composition.Length == 0)
        {
            EndComposition();
            return;
        }
        if (field.Editor.HasSelection) field.Editor.MoveTo(field.Editor.SelectionStart, extend: false);
        if (composed == null)
        {
            composed = EngineObject.Copy(text, window);
            text.Slot.Color = Color.Clear;
        }
        lastComposition = composition;
        composed.Content = field.Text.Insert(Math.Min(field.Editor.Caret, field.Text.Length), composition);
        field.ShowPlaceholder(false);
        ShowCaret();
    }

    private void EndComposition()
    {
        if (lastComposition.Length == 0) return;
        lastComposition = "";
        EngineObject.Destroy(composed?.Owner);
        composed = null;
        text.Slot.Color = Color.White;
        field.ShowPlaceholder(field.Text.Length == 0);
        ShowCaret();
    }

    /// <summary>Moves the text behind the window so that the caret can be seen and no room is left empty.</summary>
    private void Follow(int caret)
    {
        float scale = text.ScaleFactor;
        Rect view = text.UITransform.Rect, all = layout.Extents;
        var shift = text.UITransform.AnchoredPosition;
        var mark = field.IsFocused ? CaretRect(caret) : new Rect(all.Min.X / scale, all.Max.Y / scale, 0, 0);
        Vector2 low = all.Min / scale, high = all.Max / scale + new Vector2(CaretWidth, 0);
        for (int axis = 0; axis < 2; axis++)
        {
            if (high[axis] - low[axis] <= view.Size[axis])
            {
                shift[axis] = 0;
                continue;
            }
            if (mark.Min[axis] + shift[axis] < view.Min[axis]) shift[axis] = view.Min[axis] - mark.Min[axis];
            if (mark.Max[axis] + shift[axis] > view.Max[axis]) shift[axis] = view.Max[axis] - mark.Max[axis];
            shift[axis] = Math.Clamp(shift[axis], view.Max[axis] - high[axis], view.Min[axis] - low[axis]);
        }
        text.UITransform.AnchoredPosition = marks.UITransform.AnchoredPosition = shift;
        if (composed != null) composed.UITransform.AnchoredPosition = shift;
    }

    private Rect CaretRect(int place)
    {
        ref readonly var line = ref layout.Lines[LineOf(place)];
        float scale = text.ScaleFactor;
        return new Rect(layout.Characters[place].X / scale, (line.Top - line.Height) / scale, CaretWidth, line.Height / scale);
    }

    private void Mark(int from, int to, Color color, bool underline)
    {
        float scale = text.ScaleFactor;
        for (int i = LineOf(from); i <= LineOf(to); i++)
        {
            ref readonly var line = ref layout.Lines[i];
            float left = layout.Characters[Math.Max(from, line.First)].X, right = layout.Characters[Math.Min(to, LastPlace(i))].X;
            float height = underline ? 2 * scale : line.Height;
            marks.Add(new Rect(left / scale, (line.Top - line.Height) / scale, (right - left) / scale, height / scale), color);
        }
    }

    private int LineOf(int place)
    {
        int line = 0;
        while (line + 1 < layout.Lines.Length && layout.Lines[line + 1].First <= place) line++;
        return line;
    }

    /// <summary>The last caret position of a line: before its line break.</summary>
    private int LastPlace(int line) => line + 1 < layout.Lines.Length ? layout.Lines[line + 1].First - 1 : layout.Characters.Length - 1;

    private int Nearest(int line, float x)
    {
        int best = layout.Lines[line].First;
        for (int i = best; i <= LastPlace(line); i++)
            if (MathF.Abs(layout.Characters[i].X - x) < MathF.Abs(layout.Characters[best].X - x)) best = i;
        return best;
    }

    /// <summary>The area beside which the input method shows its candidates.</summary>
    private Rect ScreenArea()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        window.GetWorldCorners(corners);
        var camera = text.Canvas?.EventCamera;
        Vector3 min = corners[0], max = corners[2];
        if (camera != null) (min, max) = (camera.WorldToScreen(min), camera.WorldToScreen(max));
        return Rect.FromCorners(min.X, min.Y, max.X, max.Y);
    }
}

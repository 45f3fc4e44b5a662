namespace Quoll;

// Links under the pointer. They answer once the whole text is there.
public partial class RichText : IPointerClick, IPointerDown, IPointerUp
{
    public enum PointerEventType { Click, Up, Down }

    /// <summary>What screens implement of this is up to them.</summary>
    public interface IEventListener
    {
        void OnComplete(RichText text) { }
        void OnLinkClick(RichText text, StringSegment link) { }
        void OnLinkPointerUp(RichText text, StringSegment link) { }
        void OnLinkPointerDown(RichText text, StringSegment link) { }

        /// <summary>A word is marked for a gloss but has none. The listener can give it as the tag's value.</summary>
        void RequestRubyCharacters(RichText text, ref Tag tag, List<TextSegment> segments) { }
    }

    public void OnPointerClick(PointerData data) => OnPointerEvent(PointerEventType.Click, data);
    public void OnPointerUp(PointerData data) => OnPointerEvent(PointerEventType.Up, data);
    public void OnPointerDown(PointerData data) => OnPointerEvent(PointerEventType.Down, data);

    public void OnPointerEvent(PointerEventType type, PointerData data)
    {
        if (!compelete || !EngineObject.Exists(eventListener)) return;
        bool isOverlay = Canvas != null && Canvas.RootCanvas.Mode == CanvasMode.Overlay;
        if (!UITransform.ScreenToLocal(isOverlay ? data.Position : data.PressPosition, data.PressCamera, out var place)) return;
        switch (type)
        {
            case PointerEventType.Click: tagProcessor.OnClick(this, place.X, place.Y); break;
            case PointerEventType.Up: tagProcessor.OnPointerUp(this, place.X, place.Y); break;
            case PointerEventType.Down: tagProcessor.OnPointerDown(this, place.X, place.Y); break;
        }
    }
}

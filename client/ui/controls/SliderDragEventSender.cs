namespace Game;

/// <summary>Calls a listener with the slider's value when the player lets go of the slider.</summary>
public partial class SliderDragEventSender : Component, IPointerUp, IMove
{
    [Saved] public Slider slider;

    public Action<float> onEndDrag;

    /// <summary>Adds a listener for each change of the value.</summary>
    public void SetValueChange(Action<float> listener) => slider.ValueChanged.Add(listener);

    public void OnPointerUp(PointerData data) => onEndDrag?.Invoke(slider.Value);

    /// <summary>A step by an arrow key counts as a whole drag.</summary>
    public void OnMove(Vector2 way) => onEndDrag?.Invoke(slider.Value);
}

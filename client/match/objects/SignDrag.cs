namespace Game;

/// <summary>Players may also begin to drag the stick on a sign in the world: it hands the press on to the main input area.</summary>
public partial class SignDrag : Component, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerData data)
    {
        if (IsFinger(data)) InputArea.main.OnPointerDown(data);
    }

    public void OnPointerUp(PointerData data)
    {
        if (IsFinger(data)) InputArea.main.OnPointerUp(data);
    }

    private static bool IsFinger(PointerData data) => data.Id < Input.KeyTouches && InputArea.main != null;
}

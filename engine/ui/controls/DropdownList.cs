namespace Engine;

/// <summary>The open list of a dropdown, over everything else, with a catcher behind it that closes it.</summary>
internal sealed class DropdownList
{
    private const int Order = 30000;

    private readonly SceneObject catcher, panel;

    public DropdownList(Dropdown dropdown)
    {
        panel = EngineObject.Copy(dropdown.Template!, dropdown.Transform).Owner;
        catcher = new SceneObject();
    }

    public void Close()
    {
        EngineObject.Destroy(catcher);
        EngineObject.Destroy(panel);
    }
}

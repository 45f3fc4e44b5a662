namespace Quoll;

/// <summary>Pages that share a background and a scene object. The asset's name is the scene's name.</summary>
[Saved]
public partial class PageSceneData : DataAsset
{
    /// <summary>Where its pages open when another context leads to them.</summary>
    public string contextName;

    /// <summary>Class of the scene object; empty for none.</summary>
    public string className;

    public CommandData[] commands = [];
    public PageData[] pages = [];

    /// <summary>-1 when there is no such context.</summary>
    public int contextID => PageSystemManager.instance?.GetContextID(contextName) ?? -1;

    public CommandData FindCommand(string name) => CommandData.Find(commands, name);
}

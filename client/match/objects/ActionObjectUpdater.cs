namespace Game;

/// <summary>Drives all that acts in a match, in the order in which it came.</summary>
public class ActionObjectUpdater : ComponentSingleton<ActionObjectUpdater>
{
    public readonly List<IActionObjectUpdate> actionObjects = new(128);

    public void Register(IActionObjectUpdate actionObject) => actionObjects.Add(actionObject);
    public void Unregister(IActionObjectUpdate actionObject) => actionObjects.Remove(actionObject);
    public void Clear() => actionObjects.Clear();
}

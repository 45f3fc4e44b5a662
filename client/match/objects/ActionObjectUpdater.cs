namespace Game;

/// <summary>
/// Drives all that acts in a match, in the order in which it came. It runs after the controllers, so that what they decide
/// shows in the same frame and the same physics step.
/// </summary>
[HookOrder(HookOrders.ActionObjects)]
public class ActionObjectUpdater : ComponentSingleton<ActionObjectUpdater>
{
    public readonly List<IActionObjectUpdate> actionObjects = new(128);

    public void Register(IActionObjectUpdate actionObject) => actionObjects.Add(actionObject);

    public void Unregister(IActionObjectUpdate actionObject) => actionObjects.Remove(actionObject);

    public void Clear() => actionObjects.Clear();

    protected override void OnFrame() => Pass(static actionObject => actionObject.FrameUpdate());

    protected override void OnLateFrame() => Pass(static actionObject => actionObject.FrameLateUpdate());

    protected override void OnPhysicsStep() => Pass(static actionObject => actionObject.PhysicsUpdate());

    protected override void OnRemove()
    {
        base.OnRemove();
        Clear();
    }

    // Objects that are added during a pass take part in the next one.
    private void Pass(Action<IActionObjectUpdate> update)
    {
        for (int i = 0, count = actionObjects.count; i < int.Min(count, actionObjects.count); i++)
        {
            var actionObject = actionObjects.datas[i];
            if (!Exists(actionObject)) continue;
            try
            {
                update(actionObject);
            }
            catch (Exception exception)
            {
                // An object that throws doesn't stop the others.
                Log.Exception(exception, actionObject as EngineObject);
            }
            // When it has left, as gimmicks do that have come to rest, the next one stands in its place.
            if (actionObjects.datas[i] != actionObject) (i, count) = (i - 1, count - 1);
        }
    }
}

namespace Engine;

/// <summary>
/// The components that get one per-frame hook, by order number, then by age. Components may come and go while the
/// list is walked: those that go are skipped at once, those that come take part from the next walk on.
/// </summary>
internal sealed class HookList(Action<Component> call)
{
    private readonly List<Component?> components = [];
    private readonly List<Component> coming = [];
    private bool walking, holes;

    public void Add(Component component) => coming.Add(component);

    public void Remove(Component component)
    {
        if (coming.Remove(component)) return;
        int index = components.IndexOf(component);
        if (index < 0) return;
        if (walking)
        {
            components[index] = null;
            holes = true;
        }
        else components.RemoveAt(index);
    }

    public void Call()
    {
        if (walking) return;
        Join();
        walking = true;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component is not { Started: true }) continue;
            try
            {
                call(component);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
        walking = false;
        if (!holes) return;
        components.RemoveAll(static component => component is null);
        holes = false;
    }

    private void Join()
    {
        foreach (var component in coming)
        {
            int index = components.Count;
            while (index > 0 && components[index - 1]!.Hooks.Order > component.Hooks.Order) index--;
            components.Insert(index, component);
        }
        coming.Clear();
    }
}

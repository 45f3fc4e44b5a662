namespace Quoll;

/// <summary>An element whose parts the list's refresh listener fills.</summary>
public partial class DynamicElementSimple : DynamicElementBase
{
    [Saved] public EngineObject[] objects = [];
}

using System.Reflection;

namespace Engine;

/// <summary>Order in which a class gets its per-frame hooks; lower first, 0 unless set.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class HookOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>Which hooks a component class overrides, found once per class.</summary>
internal sealed class HookSet
{
    private static readonly Dictionary<Type, HookSet> sets = [];

    public readonly int Order;
    public readonly bool Start, PhysicsStep, Frame, LateFrame, AppPause, AppFocus, AppQuit, ParentChanged, BeforeRender, CameraPreRender, RootMotion, AreaEnter, AreaStay, AreaExit;

    private readonly Type type;

    private HookSet(Type type)
    {
        this.type = type;
        Order = type.GetCustomAttribute<HookOrderAttribute>(true)?.Order ?? 0;
        Start = Overrides(nameof(Component.OnStart));
        PhysicsStep = Overrides(nameof(Component.OnPhysicsStep));
        Frame = Overrides(nameof(Component.OnFrame));
        LateFrame = Overrides(nameof(Component.OnLateFrame));
        AppPause = Overrides(nameof(Component.OnAppPause));
        AppFocus = Overrides(nameof(Component.OnAppFocus));
        AppQuit = Overrides(nameof(Component.OnAppQuit));
        ParentChanged = Overrides(nameof(Component.OnParentChanged));
        BeforeRender = Overrides(nameof(Component.OnBeforeRender));
        CameraPreRender = Overrides(nameof(Component.OnCameraPreRender));
        RootMotion = Overrides(nameof(Component.OnRootMotion));
        AreaEnter = Overrides(nameof(Component.OnAreaEnter));
        AreaStay = Overrides(nameof(Component.OnAreaStay));
        AreaExit = Overrides(nameof(Component.OnAreaExit));
    }

    public static HookSet Of(Type type)
    {
        if (!sets.TryGetValue(type, out var set)) sets[type] = set = new HookSet(type);
        return set;
    }

    /// <summary>Whether a class overrides a hook that <see cref="Component"/> or a class of the engine declares.</summary>
    public bool Overrides(string hook)
    {
        // A subclass may hide a hook by a method of the same name: only the chain of overrides counts.
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
        {
            foreach (var method in level.GetMember(hook, MemberTypes.Method,
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var info = (MethodInfo)method;
                if (info.IsVirtual && info.GetBaseDefinition().DeclaringType != level) return true;
            }
        }
        return false;
    }
}

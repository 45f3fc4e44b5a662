namespace Engine;

public enum ParameterTest { IsTrue, IsFalse, Above, Below, Equal }

/// <summary>Something that has to hold for a transition. A trigger counts as true until a transition has used it.</summary>
public partial record struct MotionCondition
{
    [Saved] public string Parameter;
    [Saved] public ParameterTest Test;
    [Saved] public float Value;

    private int hash;

    public MotionCondition(string parameter, ParameterTest test = ParameterTest.IsTrue, float value = 0)
    {
        Parameter = parameter;
        Test = test;
        Value = value;
    }

    /// <summary>Of the parameter's name, found once.</summary>
    internal int Hash => hash != 0 ? hash : hash = Animator.Hash(Parameter);
}

/// <summary>An automatic transition to another state.</summary>
public sealed partial class MotionTransition
{
    [Saved] public string To = "";
    /// <summary>Seconds of the cross-fade.</summary>
    [Saved] public float Duration = 0.2f;
    /// <summary>Passes of the clip that must end before the transition; below 0 for none.</summary>
    [Saved] public float ExitTime = 1;
    /// <summary>All of these must hold.</summary>
    [Saved] public MotionCondition[] Conditions = [];
}

/// <summary>A state of a layer. Without a clip it lets the layers below show through.</summary>
public sealed partial class MotionState
{
    [Saved] public string Name = "";
    [Saved] public AnimationClip? Clip;
    [Saved] public float Speed = 1;

    /// <summary>
    /// Replaces the clip by as much as a parameter says, from 0 to 1. Meant for the same motion with something in the hand. The
    /// clip still moves everything that the variant doesn't.
    /// </summary>
    [Saved] public AnimationClip? Variant;
    [Saved] public string VariantShare = "";

    [Saved] public MotionTransition[] Transitions = [];
    [Saved] public MotionBehaviour[] Behaviours = [];

    private int hash, shareHash;

    /// <summary>Of the name, found once.</summary>
    internal int Hash => hash != 0 ? hash : hash = Animator.Hash(Name);
    internal int ShareHash => shareHash != 0 ? shareHash : shareHash = Animator.Hash(VariantShare);
}

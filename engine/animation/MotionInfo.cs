namespace Engine;

/// <summary>What a layer was playing when this was read.</summary>
public readonly record struct MotionInfo
{
    /// <summary>Hash of the layer's name, a dot and the state's name.</summary>
    public int FullHash { get; init; }

    /// <summary>Hash of the state's name. 0 when the layer plays nothing.</summary>
    public int NameHash { get; init; }

    /// <summary>Passes of the clip since the state began, with fractions. Goes on growing, whether the clip loops or not.</summary>
    public float Passes { get; init; }

    /// <summary>Seconds that a pass takes at the present speeds; infinite while the animator stands still.</summary>
    public float Length { get; init; }

    /// <summary>The state's own speed.</summary>
    public float Speed { get; init; }
    public bool Loops { get; init; }
}

namespace Game;

public static class SkillContainerExtension
{
    /// <summary>Hash of the motion that goes with using the skill; 0 for none.</summary>
    public static int GetMotionHash(this SkillContainer.Access skill)
    {
        Temporary.asciiString.Clear();
        skill.motion_name(ref Temporary.asciiString);
        return Animator.Hash(Temporary.asciiString.ToString());
    }

    /// <summary>Name of the effect of using it; empty for none.</summary>
    public static string GetEffectName(this SkillContainer.Access skill)
    {
        Temporary.asciiString.Clear();
        skill.fx_name(ref Temporary.asciiString);
        return Temporary.asciiString.ToString();
    }
}

/*
 * Builds the looping effects for buffs and files each in the pack under its own name. Unlike
 * one-shot effects they leave All already finished, through FinishLoop, so Build only has to add
 * them.
 */
namespace Game.Content;

/// <summary>The effects on a player with a buff. They are white; the settings give each buff its colour.</summary>
public sealed class BuffEffects : ContentPart
{
    /// <summary>
    /// Each serves as object name and as the end of the pack key: Strength is found at
    /// xor/one/ef_prefab/buff_strength.
    /// </summary>
    public const string Strength = "buff_strength", Shield = "buff_shield", Stun = "buff_stun", Poison = "buff_poison", Anger = "buff_anger", Glitter = "kira";

    public override void Build(Pack pack)
    {
        foreach (var effect in All()) pack.Add("xor/one/ef_prefab/" + effect.Name, effect);
    }

    private static SceneObject[] All() =>
    [
        new EffectBuilder(Strength).Motes("white", 14, 1.2f, 1.1f, 0.13f, 0.42f).FinishLoop(),
        new EffectBuilder(Shield).Ring("white", 0.66f, 1.1f).Motes("white", 7, 1.1f, 1.2f, 0.08f, 0.44f).FinishLoop(0.6f),
        new EffectBuilder(Stun).Motes("white", 9, 0.14f, 0.7f, 0.12f, 0.3f).At(1).FinishLoop(),
        new EffectBuilder(Poison).Motes("white", 6, 0.8f, 1.3f, 0.16f, 0.36f).FinishLoop(),
        new EffectBuilder(Anger).Sparks("white", 16, 1.7f, 0.5f, 0.045f, 30).At(0.9f).FinishLoop(),
        new EffectBuilder(Glitter).Motes("white", 6, 0.6f, 0.8f, 0.06f, 0.42f).FinishLoop(),
    ];
}

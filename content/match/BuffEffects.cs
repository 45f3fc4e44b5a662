namespace Game.Content;

/// <summary>What shows that a buff is at work on a player. They are white; the settings give each buff its colour.</summary>
public sealed class BuffEffects : ContentPart
{
    public const string Strength = "buff_strength", Shield = "buff_shield", Stun = "buff_stun", Poison = "buff_poison", Anger = "buff_anger", Glitter = "kira";

    public override void Build(Pack pack)
    {
        foreach (var effect in new[]
        {
            new EffectBuilder(Strength).Motes("white", 4, 0.9f, 1.1f, 0.07f, 0.34f).FinishLoop(),
            new EffectBuilder(Shield).Ring("white", 0.62f, 1.2f).Motes("white", 5, 1.1f, 1.2f, 0.06f, 0.42f).FinishLoop(),
            new EffectBuilder(Stun).Motes("white", 6, 0.12f, 0.7f, 0.09f, 0.26f).At(1.05f).FinishLoop(),
            new EffectBuilder(Poison).Puffs("white", 4, 0.14f, 0.3f, 1, 0.7f).At(0.5f).FinishLoop(),
            new EffectBuilder(Anger).Sparks("white", 7, 1.4f, 0.5f, 0.03f, 30).At(0.95f).FinishLoop(),
            new EffectBuilder(Glitter).Motes("white", 5, 0.5f, 0.8f, 0.05f, 0.4f).FinishLoop(),
        }) pack.Add("xor/one/ef_prefab/" + effect.Name, effect);
    }
}

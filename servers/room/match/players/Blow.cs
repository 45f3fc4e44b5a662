using static Game.EquipmentType;

namespace Servers.Matches;

/// <summary>The cause of some harm, as clients are told, and the player behind it.</summary>
internal readonly record struct Cause(DamageCauseType Type, int Id, MatchPlayer? Player = null);

/// <summary>A blow that has hit, and its damage to each kind of target.</summary>
internal readonly record struct Blow(int Weapon, float Strength, Cause Cause)
{
    public int OnPlayers => Take(Row is { isValid: true } row ? row.atk_to_player : Cause.Player!.HandsOnPlayers);

    /// <summary>
    /// The damage to a gimmick, such as a tree or a crate. The right tool does more: an axe on wood, a hammer on stone and machines.
    /// <see cref="Gimmicks.OnAttack"/> decides whether the gimmick breaks.
    /// </summary>
    public int OnGimmick(MatchRules rules, ItemMaterialType material) => Take(OnGimmicks(rules) * (IsRight(material) ? rules.RightTool : 1));

    public int OnEnemy(MatchRules rules) => Take(OnGimmicks(rules) * (Type == Knife ? rules.RightTool : 1));

    public int OnRaft(MatchRules rules) => Take(rules.AnyOnRaft + (int)(OnGimmicks(rules) * (Type == Axe ? rules.AxeOnRaft : rules.OnRaft)));

    /// <summary>Seconds from one blow to the next. Each job is faster with its favourite weapons.</summary>
    public static float SwingLength(MatchPlayer player, MatchRules rules)
    {
        var type = EquipmentContainer.instance.Get(player.Weapon) is { isValid: true } row ? row.type : None;
        float length = type switch { Knife => rules.KnifeSwing, Hammer or Axe => rules.HeavySwing, Bow => rules.BowSwing, _ => rules.HandSwing };
        return AvatarJobContainer.instance.Get(player.Job).Favours(type) ? length / Limits.FavouriteSpeed : length;
    }

    private EquipmentContainer.Access Row => EquipmentContainer.instance.Get(Weapon);
    private EquipmentType Type => Row is { isValid: true } row ? row.type : None;

    private int OnGimmicks(MatchRules rules) => Row is { isValid: true } row ? row.atk : rules.Hands.OnGimmicks;

    private bool IsRight(ItemMaterialType material) => material switch
    {
        ItemMaterialType.Wood => Type == Axe,
        ItemMaterialType.Stone or ItemMaterialType.Machine => Type == Hammer,
        _ => false,
    };

    private int Take(float damage) => (int)MathF.Round(damage * Strength);
}

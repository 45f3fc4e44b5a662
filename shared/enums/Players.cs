/*
 * Holds what a player is, does and has done in a match, from states and actions to counts, results
 * and reasons for score. Where several can hold at once, WithMask generates a mask with a bit for
 * each value.
 */
namespace Game;

[WithMask]
public enum PlayerState
{
    Walk = 0,
    Run = 1,
    UseItem = 2,
    Dead = 3,
    Weakness = 4,
    Attack = 5,
    Rest = 6,
    RecoverWeakness = 7,
    AccessWeakness = 8,
    Poison = 9,
    SecondSight = 10,
    AccessGimmick = 11,
    Leave = 12,
    Stun = 13,
    Stealth = 14,
    InvincibleDamage = 15,
    Disguise = 16,
    /// <summary>
    /// 17 to 19 are left out, so this is bit 20; the highest, Anger, is bit 24, and the mask needs
    /// at least 25 bits.
    /// </summary>
    RecoveredWeakness = 20,
    AccessedWeakness = 21,
    Heal = 22,
    DeathSkill = 23,
    Anger = 24,
}

[WithMask]
public enum PlayerActionState
{
    Walk = 0,
    Run = 1,
    /// <summary>
    /// 2 is left out, and the numbers part from PlayerState after Run: Attack is 3 here and 5
    /// there. Their masks therefore can't be compared bit by bit.
    /// </summary>
    Attack = 3,
    Rest = 4,
    RecoverWeakness = 5,
    AccessWeakness = 6,
    AccessGimmick = 7,
}

public enum PlayerAttackState { None, Ready, Execute }

public enum PlayerEscapeState { None, Ready, Escape }

public enum PlayerRecoverWeaknessState { None, Begin, End }

public enum AvatarJobType { None, Normal, Medic, Adventure, Fighter, Sniper, Animal }

/// <summary>How a character stands between matches.</summary>
public enum CharaModelType { Default, Farmer, Stick, Fighter }

public enum IngamePlayCountType { BuildFacility, SizeofIngamePlayCountType }

public enum IngameUserPlayCountType
{
    Weakness = 0,
    RecoverWeakness = 1,
    AccessedWeakness = 2,
    Craft = 3,
    SizeofIngameUserPlayCountType = 4,
}

/// <summary>
/// One player can have several of these: Escape and Mvp together are (1 &lt;&lt; 1) | (1 &lt;&lt;
/// 4) = 18 in the mask.
/// </summary>
[WithMask]
public enum IngameResultSave
{
    Dead = 0,
    Escape = 1,
    KillPsychopath = 2,
    KillPsychopathOther = 3,
    Mvp = 4,
    Timeout = 5,
    SizeofIngameResultSave = 6,
}

public enum ScoreAddPattern
{
    DriftersDamage = 0,
    DriftersWeakness = 1,
    DriftersDeath = 2,
    PsychopathDamage = 3,
    PsychopathWeakness = 4,
    PsychopathDeath = 5,
    PlayerResurrect = 6,
    FacilitySetMaterial = 7,
    FacilityDamage = 8,
    ResultDeath = 9,
    ResultEscapeSuccess = 10,
    ResultEscapeSuccessOther = 11,
    ResultEscapeFail = 12,
    ResultEscapeFailOther = 13,
    MaterialStoneMvp = 14,
    MaterialWoodMvp = 15,
    MaterialMachineMvp = 16,
    ObjectBreakMvp = 17,
}

public enum StampType { Greeting, Name, Search, Relief, Doubt }

/*
 * Sorts damage, healing and movement by cause and kind, with generated masks where several can
 * apply at once.
 */
namespace Game;

/// <summary>
/// None takes a bit like the others, bit 0, so Player is 1 &lt;&lt; 1 = 2 in the mask.
/// </summary>
[WithMask]
public enum DamageCauseType { None, Player, Enemy, Gimmick, Environment, Etc, Arrow, ThunderBolt }

[WithMask]
public enum DamageAttr { IsInvincible, IsDirect, IsPoison, IsDeath, SizeofDamageAttr }

[WithMask]
public enum HealCauseType { None }

public enum MoveState { Stop, Walk, SizeofMoveState }

[WithMask]
public enum MoveCauseType { Manual, Warp }

public enum CameraShakeStrength { None, Low, Middle, High }

namespace Game;

/// <summary>The kinds of gimmicks: placed things of a stage that players break, use or fall victim to.</summary>
[Table]
public partial class GimmickContainer : IntKeyColumnContainerBase
{
    public record Row(
        int container_key,
        string name,                        // also named as the killer of a player
        int endurance,                      // hit points; none: no gauge
        int accessNum,                      // how many players it takes to open it
        [Ascii] string templatePath,        // one with "xor/one/gimmick_object/crate" in it is a treasure
        GimmickType type,
        int breakFacilityId = 0,            // the facility it stands for
        string receiveDamageEffectName = "",
        [Ascii] string disappearanceEffectName = "",
        string destroyEffectName = "",
        int destroySecond = 0,              // lifetime; 0: stays
        bool isShowDestroyGauge = false,
        ItemMaterialType dropItemMaterialType = ItemMaterialType.None,
        int itemCrateID = 0,
        bool isLightningStrike = false,
        SOUND_ID receiveDamageSoundId = 0,
        SOUND_ID destroySoundId = 0,
        float radius = 0,
        float notifyRadius = 0,             // how near a character must come to be noticed; 0: never
        CameraShakeStrength cameraShakeType = CameraShakeStrength.None,
        bool isShowTrap = false,            // a hit on the player is announced as a trap
        bool isIgnoreReturnHomeNav = false);
}

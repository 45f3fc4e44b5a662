/*
 * Asks the inherited Load for one table after another when the component is created, pairing a
 * container class with the asset that holds its rows. Texts and sounds aren't in the list, because
 * InitialContainerLoader loads those for the first screens. A new table stays unloaded until it
 * gets a line in one of the two loaders.
 */
namespace Game;

/// <summary>
/// Loads the tables of the game once the data are downloaded. Each is there when its class has an <c>instance</c>, and
/// stays as long as this component.
/// </summary>
public class ContainerLoader : AssetLoader
{
    protected override void OnCreate()
    {
        base.OnCreate();
        // The last part of a path is the class name in lower case without "Container":
        // EnemyFieldContainer gives enemyfield. The compiler can't compare the two, so whoever
        // renames a class or an asset has to check its pair here.
        Load<EnemyContainer>(new AssetPath("xor/one/container/enemy"));
        Load<EnemyFieldContainer>(new AssetPath("xor/one/container/enemyfield"));
        Load<EnemyViewContainer>(new AssetPath("xor/one/container/enemyview"));
        Load<ItemContainer>(new AssetPath("xor/one/container/item"));
        Load<EquipmentContainer>(new AssetPath("xor/one/container/equipment"));
        Load<GimmickContainer>(new AssetPath("xor/one/container/gimmick"));
        Load<CraftContainer>(new AssetPath("xor/one/container/craft"));
        Load<FacilityContainer>(new AssetPath("xor/one/container/facility"));
        Load<ScoreContainer>(new AssetPath("xor/one/container/score"));
        Load<StampContainer>(new AssetPath("xor/one/container/stamp"));
        Load<CharModelContainer>(new AssetPath("xor/one/container/charmodel"));
        Load<CharModelStatusContainer>(new AssetPath("xor/one/container/charmodelstatus"));
        Load<SkillContainer>(new AssetPath("xor/one/container/skill"));
        Load<UserLevelContainer>(new AssetPath("xor/one/container/userlevel"));
        Load<RewardFixContainer>(new AssetPath("xor/one/container/rewardfix"));
        Load<EfficacyContainer>(new AssetPath("xor/one/container/efficacy"));
        Load<BuffContainer>(new AssetPath("xor/one/container/buff"));
        Load<CapsuleContainer>(new AssetPath("xor/one/container/capsule"));
        Load<AdsPlacementContainer>(new AssetPath("xor/one/container/adsplacement"));
        Load<MissionContainer>(new AssetPath("xor/one/container/mission"));
        // TitleIds holds keys of this table's rows, such as 101 for LegendOfTheTide, so the two
        // must change together.
        Load<TitleContainer>(new AssetPath("xor/one/container/title"));
        Load<PostContainer>(new AssetPath("xor/one/container/post"));
        Load<AvatarJobContainer>(new AssetPath("xor/one/container/avatarjob"));
        Load<IslandModelContainer>(new AssetPath("xor/one/container/islandmodel"));
        Load<RenovationMissionContainer>(new AssetPath("xor/one/container/renovationmission"));
    }
}

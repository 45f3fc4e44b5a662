/*
 * Packs the game's master data into a temporary asset world and checks the tables after loading
 * them. One test goes through the client's loaders, the others call ServerTables.Load on the
 * server's folder. Either way the containers are then reached through their static instance, so
 * packing and loading must come first. Rows are walked with a cursor from GetTop until isValid is
 * false, and ids found in one table are looked up in another.
 */
using Game.Content;
using Servers;
using Servers.Players;

namespace SharedTests.Tables;

/// <summary>The packed tables of the game load, and every id in them exists in the table that it refers to.</summary>
public sealed class MasterDataTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so each one packs into its own world, and
    /// Dispose removes it afterwards.
    /// </summary>
    private readonly AssetWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void AllTablesAreLoadedByTheirLoaders()
    {
        world.Pack(new MasterData().Build);
        // The update has to succeed before the loaders are added, and Finish has to run before any
        // instance is read.
        Assert.True(world.Update());
        world.Loader.Add<InitialContainerLoader>();
        world.Loader.Add<ContainerLoader>();
        world.Finish();

        // Tables are found by their attribute, so a new one is checked without a change here, and
        // it fails until a loader fills its instance. Location containers are left out because
        // they are loaded by path, as done below for the gimmicks.
        var tables = new[] { typeof(ItemContainer), typeof(StringContainer) }.SelectMany(static one => one.Assembly.GetTypes())
            .Where(type => type.IsDefined(typeof(TableAttribute), false) && !type.Name.EndsWith("LocationContainer"))
            .Except([typeof(Mission), typeof(MissionGroupContainer), typeof(ItemCrateContainer)]).ToList();
        // Assert.All passes on an empty list, so this makes sure that the search found tables at
        // all.
        Assert.Contains(typeof(GimmickContainer), tables);
        Assert.All(tables, type => Assert.NotNull(type.GetProperty("instance")!.GetValue(null)));

        Assert.Equal("Log", ItemContainer.instance.Get(ItemIds.Log).name);
        Assert.Equal("Connection lost\n\nThe server didn't answer in time. Your progress is safe.", StringContainer.instance.Get("err").Get(ErrorTextIds.TimedOut).text);
        AsciiString template = default;
        GimmickContainer.instance.Get(GimmickIds.Crate).templatePath(ref template);
        Assert.Equal("xor/one/gimmick_object/crate", template.ToString());

        // The number 1 picks one of several tables with the same path, which the server's tables
        // know as xor/one/gimmick_location/1.
        var places = world.Load<GimmickLocationContainer>(new AssetPath("xor/one/gimmick_location", 1), AssetLoadFlag.Numeric | AssetLoadFlag.UseBundle);
        Assert.True(places.Get(GimmickIds.Palm).Get(1).x_position < 0);
    }

    /// <summary>Titles come from missions, the island or the ranking.</summary>
    [Fact]
    public void EveryTitleCanBeWon()
    {
        world.Pack(new MasterData().Build);
        ServerTables.Load(world.Server.Folder);
        // The ranking's sets are listed by hand, unlike those of the missions. The titles of a
        // further class would count only once its set is added here.
        var sets = new System.Collections.Generic.List<int> { RewardFixIds.WeekClassA, RewardFixIds.WeekClassB, RewardFixIds.WeekClassC };
        for (var row = MissionContainer.instance.GetTop(); row.isValid; row.Next()) sets.Add(row.reward_id);
        for (var row = RenovationMissionContainer.instance.GetTop(); row.isValid; row.Next()) sets.Add(row.reward_id);
        var won = sets.SelectMany(Rewards.Fixed).Where(static reward => reward.type == RewardType.Title).Select(static reward => reward.id).ToHashSet();
        // A new title fails here until one of the collected sets grants it.
        for (var row = TitleContainer.instance.GetTop(); row.isValid; row.Next()) Assert.Contains(row.container_key, won);
    }

    [Fact]
    public void WhatTablesNameStandsInTheOthers()
    {
        world.Pack(new MasterData().Build);
        var tables = ServerTables.Load(world.Server.Folder);

        for (var row = CraftContainer.instance.GetTop(); row.isValid; row.Next())
        {
            Has(ItemContainer.instance.Get(row.craftTargetId).isValid, "craft", row.container_key);
            // Material 0 marks an empty slot. Since && binds tighter than ||, the number is
            // demanded only of slots that are in use.
            for (int i = 0; i < CraftContainer.Access.materialItemIdCount; i++)
                Has(row.materialItemId(i) == 0 || ItemContainer.instance.Get(row.materialItemId(i)).isValid && row.requiredNum(i) > 0, "craft", row.container_key);
        }
        for (var row = ItemContainer.instance.GetTop(); row.isValid; row.Next())
        {
            // The comparison works both ways: equipment needs a row in the other table, and an
            // item of another type must not have one.
            Has((row.type == ItemType.Equip) == EquipmentContainer.instance.Get(row.container_key).isValid, "item", row.container_key);
            // Only its name for the psychopath tells an item that looks like another from it.
            Has(ItemContainer.instance.Get(row.iconID) is var same && row.name == same.name && row.effectType1 == same.effectType1, "item", row.container_key);
        }
        for (var row = GimmickContainer.instance.GetTop(); row.isValid; row.Next())
        {
            Has(row.breakFacilityId == 0 || FacilityContainer.instance.Get(row.breakFacilityId).isValid, "gimmick", row.container_key);
            // The text has the same key as the gimmick. A radius of 0 means that no text is
            // needed.
            Has(row.notifyRadius == 0 || StringContainer.instance.Get("GimmickNotifyMessage").Get(row.container_key).isValid, "gimmick", row.container_key);
        }
        for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next())
        {
            Has(AvatarJobContainer.instance.Get(row.job_type).isValid, "charmodel", row.container_key);
            // A level of 0 is no exception here: all three must exist as keys of the status table.
            foreach (int level in new[] { row.specialty_stone, row.specialty_wood, row.specialty_machine })
                Has(CharModelStatusContainer.instance.Get(level).isValid, "charmodel", row.container_key);
        }
        // Add returns false for an id that is already in the set, so two capsules with the same
        // efficacy fail as well.
        var efficacies = new HashSet<int>();
        for (var row = CapsuleContainer.instance.GetTop(); row.isValid; row.Next())
            Has(EfficacyContainer.instance.Get(row.efficacyid).isValid && efficacies.Add(row.efficacyid), "capsule", row.container_key);
        // A skill's stamp is found by adding 310 to its key, so skill 2 needs stamp 312.
        for (var row = SkillContainer.instance.GetTop(); row.isValid; row.Next())
            Has(EfficacyContainer.instance.Get(row.efficacyid).isValid && StampContainer.instance.Get(310 + row.container_key).isValid, "skill", row.container_key);
        // The type decides what value1 refers to: a buff, a gimmick or, for the other types,
        // nothing that is checked here.
        for (var group = EfficacyContainer.instance.GetTop(); group.isValid; group.Next())
            for (var row = group.GetTop(); row.isValid; row.Next())
                Has(row.type switch
                {
                    EfficacyFuncType.AttachBuff => BuffContainer.instance.Get(row.value1).isValid,
                    EfficacyFuncType.CreateGimmick => GimmickContainer.instance.Get(row.value1).isValid,
                    _ => true,
                }, "efficacy", group.container_key);
        for (var group = RewardFixContainer.instance.GetTop(); group.isValid; group.Next())
            for (var row = group.GetTop(); row.isValid; row.Next())
                Has(IsReward(row.type, row.id) && row.num > 0, "reward", group.container_key);
        // The > is evaluated before the second ==, so this reads as type is Count == (count > 0).
        // Missions that count need a positive number, and the others must not have one.
        for (var row = MissionContainer.instance.GetTop(); row.isValid; row.Next())
            Has(HasRewards(row.reward_id) && (row.mission_clear_type == MissionClearType.Count) == row.clear_count1 > 0, "mission", row.container_key);
        // The key of the island model is the sum of type and level, so the levels of a type have
        // to follow its number in that table.
        for (var row = RenovationMissionContainer.instance.GetTop(); row.isValid; row.Next())
            Has(HasRewards(row.reward_id) && row.param_1 > 0 && IslandModelContainer.instance.Get((int)row.obj_type + row.obj_lv).isValid, "renovation", row.container_key);
        // Starting at -1 lets the first level need 0 points. After that each level must need more
        // than the one before, so equal values fail too.
        long need = -1;
        for (var row = UserLevelContainer.instance.GetTop(); row.isValid; row.Next())
        {
            Has(row.need_total_exp > need && (row.reward == 0 || HasRewards(row.reward)), "level", row.container_key);
            need = row.need_total_exp;
        }

        for (var group = tables.Get<GimmickLocationContainer>("xor/one/gimmick_location/1").GetTop(); group.isValid; group.Next())
            Has(GimmickContainer.instance.Get(group.container_key).isValid, "gimmick location", group.container_key);
        for (var row = tables.Get<EnemyLocationContainer>("xor/one/enemy_location/stg_01").GetTop(); row.isValid; row.Next())
        {
            // Get returns a row with isValid false for a missing key, not null, so the chain from
            // field to enemy can be followed first and checked in one go.
            var field = EnemyFieldContainer.instance.Get(row.enemyFieldID);
            var enemy = EnemyContainer.instance.Get(field.enemyID);
            Has(field.isValid && enemy.isValid && (enemy.viewID == 0 || EnemyViewContainer.instance.Get(enemy.viewID).isValid), "enemy location", row.container_key);
        }

        static void Has(bool isThere, string table, int key) => Assert.True(isThere, $"{table} {key} names something that is missing.");
        static bool HasRewards(int id) => RewardFixContainer.instance.Get(id).isValid;
        // Types that are not listed pass without a lookup, so a new type whose id refers to a
        // table needs its own case here.
        static bool IsReward(RewardType type, int id) => type switch
        {
            RewardType.Capsule => CapsuleContainer.instance.Get(id).isValid,
            RewardType.CharModel => CharModelContainer.instance.Get(id).isValid,
            RewardType.Item => ItemContainer.instance.Get(id).isValid,
            RewardType.Title => TitleContainer.instance.Get(id).isValid,
            _ => true,
        };
    }

    [Fact]
    public void TheNamesOfItemsFitTheirSlots()
    {
        world.Pack(new MasterData().Build);
        ServerTables.Load(world.Server.Folder);
        for (var item = ItemContainer.instance.GetTop(); item.isValid; item.Next())
        {
            if (!item.is_model) continue;
            int room = item.type == ItemType.Equip ? 84 : 76; // the slot of the weapon is larger, and all stand 8 apart
            // Both names are measured, because a player's role decides which one is shown. A name
            // exactly as wide as the room still fits.
            foreach (string name in new[] { item.name, item.nameForPsychopass }) Assert.True(Styles.Width(name, Styles.Small) <= room, name);
        }
    }

    [Fact]
    public void NamesAndRepairPointsDependOnRoleAndCharacter()
    {
        world.Pack(new MasterData().Build);
        ServerTables.Load(world.Server.Folder);
        var coconut = ItemContainer.instance.Get(ItemIds.TaintedCoconut);
        Assert.Equal("Coconut", coconut.GetItemNameBySpecificRole(PlayerType.Psychopath)); // outside of matches there are no roles
        // From here on PlayerManager.instance exists and the role counts, so the check without
        // roles has to stand before this line.
        new SceneObject("Players").Add<PlayerManager>();
        Assert.Equal(("Coconut", "Bad nut"), (coconut.GetItemNameBySpecificRole(PlayerType.Drifters), coconut.GetItemNameBySpecificRole(PlayerType.Psychopath)));
        Assert.Equal("", ItemContainer.instance.Get(5).GetItemNameBySpecificRole(PlayerType.Drifters));
        // No own player is set yet, so the ordinary name is used. Once selfPlayer is a psychopath,
        // the same call gives the other name.
        Assert.Equal("Coconut", coconut.GetItemNameBySelfRole());
        PlayerManager.instance.selfPlayer = new PlayerManager.PlayerInfo(1, null, null) { data = { type = PlayerType.Psychopath } };
        Assert.Equal("Bad nut", coconut.GetItemNameBySelfRole());

        var log = ItemContainer.instance.Get(ItemIds.Log); // 8 points; Perry has wood 2, Tobb wood 3
        // The expected points fit 8 * (bonus + last number / 10000), rounded up, with a bonus of
        // 0.25 for character 1 and 0.5 for character 3. So 8 * (0.5 + 1) is 12, 8 * (0.5 - 0.5) is
        // 0, and 8 * (0.25 - 0.2499) = 0.0008 still gives 1.
        Assert.Equal([10, 12, 8, 0, 1], new[] { (1, 10000), (3, 10000), (3, 5000), (3, -5000), (1, -2499) }
            .Select(who => log.GetItemPoint(PlayerType.Drifters, who.Item1, who.Item2)));
        // The same character and number give a drifter 12 points.
        Assert.Equal(0, log.GetItemPoint(PlayerType.Psychopath, 3, 10000));
    }
}

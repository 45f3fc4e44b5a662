using Game.Content.Stages;

namespace Game.Content;

/// <summary>All master-data tables. Each has a file of its own in this folder, with one line for each row.</summary>
public sealed class MasterData : ContentPart
{
    // The key for tables that are stored masked. Any number but 0 will do.
    private const byte Masked = 0x5A;

    public override void Build(Pack pack)
    {
        Add("string", Texts.rows);
        Add("sound", Sounds.rows);

        Add("enemy", Enemies.rows);
        Add("enemyfield", EnemyFields.rows);
        Add("enemyview", EnemyViews.rows);
        Add("item", Items.rows);
        Add("itemcrate", ItemCrates.rows);
        Add("equipment", Equipments.rows);
        Add("gimmick", Gimmicks.rows, Masked);
        Add("craft", Crafts.rows, Masked);
        Add("facility", Facilities.rows);
        Add("score", Scores.rows);
        Add("stamp", Stamps.rows);
        Add("charmodel", CharModels.rows);
        Add("charmodelstatus", CharModelStatuses.rows);
        Add("skill", Skills.rows);
        Add("userlevel", UserLevels.rows);
        Add("rewardfix", RewardFixes.rows);
        Add("efficacy", Efficacies.rows);
        Add("buff", Buffs.rows);
        Add("capsule", Capsules.rows);
        Add("adsplacement", AdsPlacements.rows);
        Add("mission", Missions.rows);
        Add("title", Titles.rows);
        Add("post", Posts.rows);
        Add("avatarjob", AvatarJobs.rows);
        Add("islandmodel", IslandModels.rows);
        Add("renovationmission", RenovationMissions.rows);

        foreach (var stage in StagePlaces.All) AddStage(stage);

        void Add<TRow>(string name, TRow[] rows, byte encryptionKey = 0) =>
            pack.Add("xor/one/container/" + name, TableWriter.Write(rows, encryptionKey));

        void AddStage(StagePlaces stage)
        {
            // The game looks for this table by the stage's plain number.
            pack.Add($"xor/one/gimmick_location/{stage.Id}", TableWriter.Write(stage.GimmickRows, Masked));
            pack.Add($"xor/one/facility_location/{stage.Scene}", TableWriter.Write(stage.FacilityRows));
            pack.Add($"xor/one/enemy_location/{stage.Scene}", TableWriter.Write(stage.EnemyRows));
            pack.Add($"xor/one/ground_location/{stage.Scene}", TableWriter.Write(StageBuilder.CoastOf(stage.Scene).Outlines()
                .SelectMany(static (line, i) => line.Select((corner, k) => new GroundLocationContainer.Row(i + 1, k, corner.X, corner.Y))).ToList()));
        }
    }
}

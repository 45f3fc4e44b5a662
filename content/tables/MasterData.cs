/*
 * Fills the pack with the tables of the game. Build first writes the tables that hold for the
 * whole game, then four more for each stage in StagePlaces.All. Both go through TableWriter.Write,
 * which turns typed rows into a container, and the path given to the pack is the name under which
 * that container is found.
 */
using Game.Content.Stages;

namespace Game.Content;

/// <summary>All master-data tables. Each has a file of its own in this folder, with one line for each row.</summary>
public sealed class MasterData : ContentPart
{
    // The key for tables that are stored masked. Any number but 0 will do.
    private const byte Masked = 0x5A;

    public override void Build(Pack pack)
    {
        Add("string", Texts.Rows);
        Add("sound", Sounds.Rows);

        Add("enemy", Enemies.Rows);
        Add("enemyfield", EnemyFields.Rows);
        Add("enemyview", EnemyViews.Rows);
        Add("item", Items.Rows);
        Add("itemcrate", ItemCrates.Rows, Masked);
        Add("equipment", Equipments.Rows);
        Add("gimmick", Gimmicks.Rows, Masked);
        Add("craft", Crafts.Rows, Masked);
        Add("facility", Facilities.Rows);
        Add("score", Scores.Rows);
        Add("stamp", Stamps.Rows);
        Add("charmodel", CharModels.Rows);
        Add("charmodelstatus", CharModelStatuses.Rows);
        Add("skill", Skills.Rows);
        Add("userlevel", UserLevels.Rows);
        Add("rewardfix", RewardFixes.Rows);
        Add("efficacy", Efficacies.Rows);
        Add("buff", Buffs.Rows);
        Add("capsule", Capsules.Rows);
        Add("adsplacement", AdsPlacements.Rows);
        Add("mission", Missions.Rows);
        Add("title", Titles.Rows);
        Add("post", Posts.Rows);
        Add("avatarjob", AvatarJobs.Rows);
        Add("islandmodel", IslandModels.Rows);
        Add("renovationmission", RenovationMissions.Rows);

        foreach (var stage in StagePlaces.All) AddStage(stage);

        // The row type is inferred from the array, and TableWriter derives the container from it,
        // so the name is the one thing that must be matched by hand. Without a key the table is
        // stored unmasked.
        void Add<TRow>(string name, TRow[] rows, byte encryptionKey = 0) =>
            pack.Add("xor/one/container/" + name, TableWriter.Write(rows, encryptionKey));

        void AddStage(StagePlaces stage)
        {
            // The game looks for this table by the stage's plain number.
            pack.Add($"xor/one/gimmick_location/{stage.Id}", TableWriter.Write(stage.GimmickRows, Masked));
            // This table and the next two are named by the scene, not by the number of the stage.
            pack.Add($"xor/one/facility_location/{stage.Scene}", TableWriter.Write(stage.FacilityRows));
            pack.Add($"xor/one/enemy_location/{stage.Scene}", TableWriter.Write(stage.EnemyRows));
            // Each outline of the coast becomes a group, numbered from 1, and its corners are
            // numbered from 0. The second corner of the first outline thus gets the keys 1 and 1.
            pack.Add($"xor/one/ground_location/{stage.Scene}", TableWriter.Write(StageBuilder.CoastOf(stage.Scene).Outlines()
                .SelectMany(static (line, i) => line.Select((corner, k) => new GroundLocationContainer.Row(i + 1, k, corner.X, corner.Y))).ToList()));
        }
    }
}

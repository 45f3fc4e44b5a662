/*
 * Fills the help page once, while it opens: the goal for the player's side, then his job, skills
 * and capsules from the game's tables. Texts are set at once, while icons are requested through
 * the shared loader, and OnInitialize waits for that loader before the base page goes on. Without
 * a player, his data or his character, the blocks get Hide instead, which for the skills means
 * their empty text.
 */
namespace Game;

/// <summary>Tells the player how he wins, and what he can do for it: by his character's job, by his skills, and with his capsules.</summary>
public partial class InGameHelp : Page
{
    [Saved] public AssetLoader loader;
    [Saved] public TextEx txt_Goal;
    [Saved] public JobSkillData jobSkill;
    [Saved] public ActiveSkillData activeSkill;
    [Saved] public CapsuleData capsule;

    private string jobNameBase;

    public override string sendBackKeyEventName => PageEvent.Back;

    /// <summary>Its content stays as it was at the opening, whatever happens meanwhile.</summary>
    public override IEnumerator OnInitialize(PageEvent ev)
    {
        txt_Goal.Content = GetString("Goal_" + InGameManager.instance.selfPlayerType);
        if (PlayerManager.instance?.selfPlayer is { data: not null } player && player.chara != null)
        {
            ShowJob(player.chara);
            ShowSkills(player);
            ShowCapsules();
        }
        else
        {
            jobSkill.Hide();
            activeSkill.Hide();
            capsule.Hide();
        }
        yield return loader.Wait(); // the signs of what he can do
        yield return base.OnInitialize(ev);
    }

    private void ShowJob(PlayerObject character)
    {
        // A job type of 0 counts as no job, even if the table has a valid row for it.
        if (AvatarJobContainer.instance.Get(character.originalJobType) is not { isValid: true } job || character.originalJobType == 0)
        {
            jobSkill.Hide();
            return;
        }
        jobNameBase ??= GetString("STR_JobSkill");
        TextureUtility.LoadJobIcon(loader, (int)job.container_key, jobSkill.skill.ShowIcon);
        jobSkill.skill.description.Content = job.descript;
        jobSkill.spWeapon.Content = GameUtility.GetJobWeaponText(job);
        jobSkill.jobSkillName.Content = job.name + "\n" + jobNameBase;
    }

    private void ShowSkills(PlayerManager.PlayerInfo player)
    {
        // Begins from the empty state, so a Drifters player, an empty list and unknown skills all
        // end with the empty text.
        activeSkill.Hide();
        if (player.data.type == PlayerType.Drifters) return;
        var skills = player.chara.GetSkillList();
        // The page has room for two.
        for (int i = 0; i < skills.count && i < 2; i++)
        {
            if (SkillContainer.instance.Get(skills.datas[i].id) is not { isValid: true } skill) continue;
            // The place follows the index in the list: if the first skill has no valid row, the
            // second still goes to skill_2 and the first place stays hidden.
            var place = i == 0 ? activeSkill.skill_1 : activeSkill.skill_2;
            place.Show(GetString("ActiveSkill", skill.name, skill.description));
            TextureUtility.LoadSkillIcon(loader, skill.iconid, place.ShowIcon);
            activeSkill.NotEmpty();
        }
    }

    private void ShowCapsules()
    {
        // Both calls run before the test, because each also fills or hides its own place; joined
        // by || the second would be skipped whenever the first slot is full.
        bool hasFirst = ShowCapsule(0, capsule.capsule), hasSecond = ShowCapsule(1, capsule.helpCapsule);
        capsule.SetEmpty(!hasFirst && !hasSecond);
    }

    private bool ShowCapsule(int slot, DescriptionData place)
    {
        // Hidden first, so that an empty slot or an unknown capsule leaves no old text behind.
        place.Hide();
        if (ItemManager.instance.GetCapsule(slot) is not { empty: false } held || CapsuleContainer.instance.Get(held.id) is not { isValid: true } row) return false;
        place.Show(row.description);
        TextureUtility.LoadCapsuleIcon(loader, row.iconid, place.ShowIcon);
        return true;
    }
}

/*
 * Fills a panel from one character row: five abilities go to a radar chart, the job to texts and
 * an icon. UpdateInfo does the work and hands the job to ShowJob, which hides that part for a
 * character without one. OnCreate sets the chart's scale, so that an ability of 4 reaches the
 * frame.
 */
namespace Game;

/// <summary>What a character can do: a chart of abilities, the job and its weapons.</summary>
public sealed partial class CharaDetail : Component
{
    /// <summary>The highest value of an ability.</summary>
    public const int StatusMax = 4;

    [Saved] public RadarChart cmp_StatusChart;
    [Saved] public SceneObject go_JobNameRoot, go_JobWeaponRoot, go_JobDescriptRoot;
    [Saved] public TextEx txt_JobName, txt_JobWeapon, txt_JobDescript;
    [Saved] public AvatarJobIcon icon_AvatarJob;

    // The headings, of which the first may be missing, and one label for each ability
    [Saved] public TextEx txt_StatusText, txt_JobWeaponText;
    [Saved] public TextEx[] statusValueLabels = [];

    private readonly float[] values = [10, 10, 10, 10, 10];

    public bool isOpened => ActiveAndEnabled;

    public void Open() => Owner.ActiveSelf = true;
    public void Close() => Owner.ActiveSelf = false;

    public void UpdateInfo(CharModelContainer.Access row)
    {
        if (!row.isValid) return;
        (values[0], values[1], values[2], values[3], values[4]) =
            (row.inventory_slot, row.speed, row.specialty_stone, row.specialty_wood, row.specialty_machine);
        // The chart holds this same array after the first call, yet SetValue is needed each time,
        // because it marks the mesh for redrawing.
        cmp_StatusChart.SetValue(values);
        ShowJob(row.job_type);

        if (txt_StatusText != null) txt_StatusText.Content = TextIds.Abilities.text;
        // Text ids start at 1, so label 0 gets text 1. The labels must lie in the order of the
        // values above.
        for (int i = 0; i < statusValueLabels.Length; i++) statusValueLabels[i].Content = StringContainer.GetText("CharaDetail", i + 1);
        txt_JobWeaponText.Content = TextIds.FavouriteWeapons.text;
    }

    protected override void OnCreate() => cmp_StatusChart.SetMax(StatusMax);

    private void ShowJob(AvatarJobType type)
    {
        bool hasJob = type != AvatarJobType.None;
        go_JobNameRoot.ActiveSelf = go_JobDescriptRoot.ActiveSelf = go_JobWeaponRoot.ActiveSelf = hasJob;
        if (!hasJob || AvatarJobContainer.instance == null) return;
        var job = AvatarJobContainer.instance.Get(type);
        if (!job.isValid) return;
        txt_JobName.Content = job.name;
        txt_JobDescript.Content = job.descript;
        txt_JobWeapon.Content = GameUtility.GetJobWeaponText(job);
        icon_AvatarJob.UpdateJobIcon(type);
    }
}

namespace Game;

// Trees, rocks and crates return all the time: those that have gone serve again. Health bars go from one gimmick to the next.
public partial class GimmickManager
{
    // So many players strike at once.
    private const int preparedGauges = 5;

    private SpareObjects<int> spareGimmicks;
    private SpareObjects<SceneObject> spareGauges;

    private static SceneObject gaugeTemplate => InGameSettingsManager.instance.gameSetting.hpGauge;

    /// <summary>Takes back a gimmick that has gone. False for one that nobody can use again.</summary>
    public bool TryKeep(GimmickObject gone)
    {
        // Those in the stage of the tutorial stand elsewhere.
        if (!gone.canReturn || gone.Transform.Parent != _transform) return false;
        int kind = gone.gimmick.gimmickContainerKey;
        gone.Renew();
        spareGimmicks.Keep(kind, gone.Owner);
        return true;
    }

    public HPGauge TakeGauge(Transform parent)
    {
        var gauge = spareGauges.Take(gaugeTemplate);
        if (gauge == null) return InstantiateUtility.Instantiate(gaugeTemplate, parent).Get<HPGauge>();
        gauge.Transform.SetParent(parent, keepWorld: false);
        gauge.ActiveSelf = true;
        return gauge.Get<HPGauge>();
    }

    public void KeepGauge(HPGauge gauge) => spareGauges.Keep(gaugeTemplate, gauge.Owner);

    private void PrepareSpare()
    {
        spareGimmicks = new SpareObjects<int>(_transform);
        spareGauges = new SpareObjects<SceneObject>(_transform);
        for (int i = 0; i < preparedGauges; i++) spareGauges.Keep(gaugeTemplate, InstantiateUtility.Instantiate(gaugeTemplate, arrivals));
    }
}

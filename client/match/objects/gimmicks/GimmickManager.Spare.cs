namespace Game;

// Trees, rocks and crates return all the time: those that have gone serve again. Health bars go from one gimmick to the next.
public partial class GimmickManager
{
    // One for each player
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

    /// <summary>Makes one of each kind that doesn't stand there from the start, such as traps, and loads its effects.</summary>
    public IEnumerator MakeReady()
    {
        for (var row = GimmickContainer.instance.GetTop(); row.isValid; row.Next())
        {
            int kind = row.container_key;
            if (gimmicks.list.Any(static (one, kind) => one.value.gimmickContainerKey == kind, kind)) continue;
            Gimmick.LoadEffects(row);
            AsciiString path = default;
            row.templatePath(ref path);
            var template = loader.LoadAndInstantiate<SceneObject>(new AssetPath(in path), arrivals);
            while (template.isLoading) yield return null;
            if (template.instantiatedObject is var made && made != null) spareGimmicks.Keep(kind, made);
        }
    }

    public HPGauge TakeGauge(Transform parent)
    {
        var gauge = spareGauges.Take(gaugeTemplate);
        if (gauge == null) gauge = MakeGauge();
        gauge.Transform.SetParent(parent, keepWorld: false);
        gauge.ActiveSelf = true;
        return gauge.Get<HPGauge>();
    }

    public void KeepGauge(HPGauge gauge) => spareGauges.Keep(gaugeTemplate, gauge.Owner);

    private void PrepareSpare()
    {
        spareGimmicks = new SpareObjects<int>(_transform);
        spareGauges = new SpareObjects<SceneObject>(_transform);
        for (int i = 0; i < preparedGauges; i++)
        {
            var gauge = MakeGauge();
            Canvas.UpdateAll(); // its meshes
            spareGauges.Keep(gaugeTemplate, gauge);
        }
    }

    private SceneObject MakeGauge()
    {
        var made = InstantiateUtility.Instantiate(gaugeTemplate, _transform);
        made.Add<TransformBillboard>();
        return made;
    }
}

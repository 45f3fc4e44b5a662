namespace Game;

// Trees return all the time. The health bars of those that have fallen serve again.
public partial class GimmickManager
{
    private readonly List<HPGauge> spareGauges = new(8);

    public void KeepGauge(HPGauge gauge)
    {
        gauge.Owner.ActiveSelf = false;
        gauge.Transform.SetParent(Transform, keepWorld: false);
        spareGauges.Add(gauge);
    }

    /// <summary>Null when there is none.</summary>
    public HPGauge TakeGauge(Transform parent)
    {
        if (spareGauges.count == 0) return null;
        var gauge = spareGauges.PopBack();
        gauge.Transform.SetParent(parent, keepWorld: false);
        gauge.Owner.ActiveSelf = true;
        return gauge;
    }
}

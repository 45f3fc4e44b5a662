namespace Game;

// A gimmick that appears on top of players lets them out before it becomes solid.
public partial class GimmickObject
{
    private const float ghostAlpha = 0.2f;

    private readonly List<int> overlapPlayerIDList = new();
    private readonly PropertyBlock propertyBlock = new();
    private bool oldTriggerFlag;
    private bool skipFixedUpdate = true;

    /// <summary>It has just appeared among players, and lets them step out before it turns solid.</summary>
    public bool changedTriggerFlag { get; private set; }

    /// <summary>Makes it solid.</summary>
    public void Activate()
    {
        isValid = true;
        if (!changedTriggerFlag) return;
        _collider.IsTrigger = oldTriggerFlag;
        changedTriggerFlag = false;
        Show(isGhost: false);
    }

    /// <summary>Makes it a ghost.</summary>
    public void Deactivate()
    {
        isValid = false;
        if (_collider != null)
        {
            if (!changedTriggerFlag) oldTriggerFlag = _collider.IsTrigger;
            _collider.IsTrigger = true;
        }
        changedTriggerFlag = true;
        skipFixedUpdate = true;
        overlapPlayerIDList.Clear();
        rendererProperty.Clear();
        Show(isGhost: true);
        Wake();
    }

    public override void PhysicsUpdate()
    {
        if (!changedTriggerFlag) return;
        // Only the next physics step tells who stands in it.
        if (!skipFixedUpdate && overlapPlayerIDList.count == 0) Activate();
        skipFixedUpdate = false;
        for (int i = overlapPlayerIDList.count - 1; i >= 0; i--)
        {
            var player = PlayerManager.instance?.GetPlayer(overlapPlayerIDList.datas[i]);
            if (player is null || player.isDead || player.isAboard) overlapPlayerIDList.RemoveAt(i);
        }
    }

    protected override void OnAreaEnter(Collider other)
    {
        var player = other.Get<PlayerObject>();
        if (player != null)
        {
            if (player.isDead) return;
            if (changedTriggerFlag && !overlapPlayerIDList.Contains(player.id)) overlapPlayerIDList.Add(player.id);
        }
        if (!changedTriggerFlag) gimmick?.OnTriggerEnter(other);
    }

    protected override void OnAreaExit(Collider other)
    {
        if (!changedTriggerFlag) return;
        var player = other.Get<PlayerObject>();
        if (player == null) return;
        overlapPlayerIDList.Remove(player.id);
        if (overlapPlayerIDList.count == 0) Activate();
    }

    private void Show(bool isGhost)
    {
        foreach (var renderer in meshRenderers)
        {
            // It swaps the materials, whose colour is needed here.
            var fading = renderer.Get<SeeThrough>();
            if (fading != null) fading.Enabled = !isGhost;
            if (isGhost)
            {
                var material = renderer.SharedMaterial;
                propertyBlock.Set(PropertyId.Color, (material != null ? material.Color : Color.White).WithAlpha(ghostAlpha));
            }
            renderer.Block = isGhost ? propertyBlock : null;
            renderer.SortingOrder = isGhost ? 1 : 0; // after all that is seen through it
            // As the match opens, everything is there already.
            if (fading != null && !isGhost && InGameManager.instance?.isInGameTopPageStart == true) fading.Appear();
        }
    }
}

namespace Game;

/// <summary>A place where a step of the tutorial ends as soon as the player is there.</summary>
public partial class TutorialAreaCollider : Component
{
    [Saved] public TutorialSetup setup;
    [Saved] public TutorialSetup.TutorialState state { get; set; }

    protected override void OnAreaEnter(Collider other) => Tell(other);

    /// <summary>He may stand there before the step begins.</summary>
    protected override void OnAreaStay(Collider other) => Tell(other);

    private void Tell(Collider other)
    {
        if (setup == null || setup.task != state) return;
        var player = other.Get<PlayerObject>();
        if (player != null && player == PlayerManager.instance.selfPlayer?.chara) setup.OnAreaCollision(state);
    }
}

namespace Game;

/// <summary>
/// The raft as far as it is built. It belongs to the boat and not to the facility's states, which go when the match is over: a raft
/// that nobody took stays on the beach.
/// </summary>
public partial class RaftLook : Component
{
    /// <summary>Shows from one percentage of the repair until another.</summary>
    [Saved]
    public partial struct Piece
    {
        public Transform model;
        public int from, until;

        /// <summary>Unrolls from the yard, while all others fall into their places.</summary>
        public bool isSail;

        [NotSaved] public float waitTime; // until it is in its place
    }

    private const float fallTime = 0.24f, fallHeight = 0.9f, unrollTime = 0.6f, yardHeight = 3.2f;
    private const string landed = "raft_piece", quarterDone = "raft_quarter", broken = "raft_broken";

    // Before the side that the players work on
    private static readonly Vector3 front = new(0, 0.1f, 1.75f);

    [Saved] public Piece[] pieces = [];

    private int percent = -1;
    private bool isMoving;

    /// <summary>The pieces of the first call were there before, so they don't fall.</summary>
    public void Show(int percent)
    {
        if (percent == this.percent) return;
        bool isNews = this.percent >= 0, isLoss = percent < this.percent, isPieceLost = false;
        foreach (ref var piece in pieces.AsSpan())
        {
            bool isShown = percent >= piece.from && percent < piece.until;
            if (isShown == piece.model.Owner.ActiveSelf) continue;
            piece.model.Owner.ActiveSelf = isShown;
            isPieceLost |= isLoss;
            if (isShown && isNews) piece.waitTime = piece.isSail ? unrollTime : fallTime;
        }
        this.percent = percent;
        isMoving = true;
        if (isPieceLost) Play(broken);
    }

    protected override void OnCreate()
    {
        if (!EffectManager.isValid) return;
        foreach (string effect in (ReadOnlySpan<string>)[landed, quarterDone + 1, quarterDone + 2, quarterDone + 3, broken]) EffectManager.instance.LoadAhead(effect);
    }

    protected override void OnFrame()
    {
        if (InGameManager.isValid) Show(InGameManager.instance.repairGaugeProgress);
        if (isMoving) Move();
    }

    private void Move()
    {
        isMoving = false;
        bool hasLanded = false;
        int quarter = 0;
        foreach (ref var piece in pieces.AsSpan())
        {
            if (piece.waitTime <= 0) continue;
            piece.waitTime = float.Max(piece.waitTime - Time.Delta, 0);
            isMoving |= piece.waitTime > 0;
            if (piece.isSail)
            {
                float open = 1 - piece.waitTime / unrollTime;
                piece.model.LocalScale = new Vector3(1, open, 1);
                piece.model.LocalPosition = new Vector3(0, yardHeight * (1 - open), 0);
                continue;
            }
            float fallen = 1 - piece.waitTime / fallTime;
            piece.model.LocalPosition = new Vector3(0, fallHeight * (1 - fallen * fallen), 0);
            if (piece.waitTime > 0) continue;
            hasLanded = true;
            if (piece.from % 25 == 0) quarter = piece.from / 25;
        }
        if (hasLanded) Play(quarter > 0 ? quarterDone + quarter : landed);
    }

    private void Play(string effect)
    {
        EffectManager.instance?.PlayOneShot(Transform.ToWorld(front), Transform.Rotation, effect);
    }
}

namespace Game;

// Poses are noted as often as the physics moves, but sent only now and then, and only when they have changed.
public partial class PlayerPacketHandler
{
    private readonly IntKeyDictionary<MoveState> moveStateDictionaly = new();

    /// <summary>Notes where a player stands or a bot; the next report takes the latest pose.</summary>
    public void SendMove(int id, bool isBot, Vector3 pos, float yaw, uint state)
    {
        if (!moveStateDictionaly.TryGetValue(id, out var move)) moveStateDictionaly[id] = move = new MoveState { id = id };
        else if (move.isSend && move.state == state && !GameUtility.IsChageMoveStatus(move.pos, move.rot, pos, yaw)) return;

        move.is_bot = isBot;
        move.pos = pos;
        move.rot = yaw;
        move.state = state;
        move.isSend = false;
        move.timestamp = SVTime.GetNowTime();
    }

    protected override void OnPoll()
    {
        if (InGameManager.instance?.isInGameTopPageStart != true) return;
        float interval = InGameManager.instance.playerPeriodicInterval;
        bool isBotManager = PlayerManager.instance?.isBotManager == true;
        foreach (var one in moveStateDictionaly.list)
        {
            var move = one.value;
            move.sendTime += Time.Delta;
            if (move.isSend || move.sendTime < interval || move.is_bot && !isBotManager) continue;

            var request = PlayerMsgPackGen.Move.Get();
            request.target.transform.pos = move.pos;
            request.target.transform.rotation = move.rot;
            request.target.timestamp = move.timestamp;
            request.state = move.state;
            request.bot_userid = move.is_bot ? move.id : 0;
            SendPacket(ref request);
            move.isSend = true;
            move.sendTime = 0;
        }
    }

    private sealed class MoveState
    {
        public int id;
        public bool is_bot;
        public Vector3 pos;
        public float rot;
        public uint state; // 0: stands, 1: walks, 2: runs
        public bool isSend; // false while a pose waits
        public float sendTime; // seconds since the last report
        public double timestamp;
    }
}

namespace Game;

/// <summary>Puts players where they are to be; while that is held back, it remembers who is to go where.</summary>
public class PlayerWarpWorker : Singleton<PlayerWarpWorker>
{
    private bool available;
    private List<WarpRequest> warpRequests;

    public override void OnSCreate() { }

    public void RequestWarpPlayer(int playerId, Vector3 position) { }
    public void SetAvailable(bool available) { }

    public struct WarpRequest
    {
        public int playerId;
        public Vector3 position;
    }
}

namespace Game;

/// <summary>Moves players to new places at once. While warps are held back, it collects them.</summary>
public class PlayerWarpWorker : Singleton<PlayerWarpWorker>
{
    private readonly List<WarpRequest> warpRequests = new(4);
    private bool available = true;

    public void RequestWarpPlayer(int playerId, Vector3 position)
    {
        if (!available)
        {
            warpRequests.Add(new WarpRequest { playerId = playerId, position = position });
            return;
        }
        Warp(playerId, position);
        var page = InGameTop.current;
        if (page == null || page.cameraController == null || PlayerManager.instance?.selfPlayer?.id != playerId) return;
        // The camera jumps along. Otherwise it would glide across the whole stage.
        page.cameraController.Follow();
        RenderManager.instance.ResetSmoothPosition();
    }

    /// <summary>Waiting warps happen first, in their order.</summary>
    public void SetAvailable(bool available)
    {
        if (available && !this.available)
            while (warpRequests.count > 0)
            {
                var request = warpRequests.PopFront();
                Warp(request.playerId, request.position);
            }
        this.available = available;
    }

    private static void Warp(int playerId, Vector3 position)
    {
        PlayerManager.instance?.WarpPlayerPosition(playerId, position);
    }

    public struct WarpRequest
    {
        public int playerId;
        public Vector3 position;
    }
}

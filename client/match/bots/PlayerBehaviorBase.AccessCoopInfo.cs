namespace Game;

public partial class PlayerBehaviorBase
{
    /// <summary>
    /// What a bot does about a box that opens to several players: it goes to one of its plates, waits there for a while, calls
    /// for help, gives up, and leaves the box alone for some time.
    /// </summary>
    public sealed class AccessCoopInfo
    {
        private float timer, stayTimer;
        private int accessPointIndex = -1;
        private bool isSendStamp;

        /// <summary>The box; 0 for none.</summary>
        public int gimmickID { get; private set; }

        /// <summary>True while the bot is on its way to the plate.</summary>
        public bool isApproach { get; private set; }

        /// <summary>True when the bot has waited and nobody has come.</summary>
        public bool isStayFailed { get; private set; }

        /// <summary>True while the bot waits on the plate.</summary>
        public bool isStay => stayTimer > 0;

        private bool isAccessing => gimmickID != 0 && timer > 0 && accessPointIndex >= 0;

        public void Reset()
        {
            timer = 0;
            stayTimer = 0;
            accessPointIndex = -1;
            gimmickID = 0;
            isSendStamp = isApproach = isStayFailed = false;
        }

        public void Set(int boxId, int accessIndex, float time)
        {
            gimmickID = boxId;
            accessPointIndex = accessIndex;
            timer = time;
            isApproach = accessIndex >= 0 && boxId != 0;
        }

        public void SetFailed(int boxId, float time)
        {
            if (IsFailed(boxId)) return;
            Reset();
            (gimmickID, timer) = (boxId, time);
        }

        public bool IsFailed(int boxId) => gimmickID == boxId && timer > 0 && accessPointIndex < 0;

        /// <summary>The bot has reached the plate.</summary>
        public void Stay(float time)
        {
            if (!isApproach) return;
            isApproach = false;
            stayTimer = time;
        }

        public void Update()
        {
            if (isApproach || isStayFailed) return;
            if (stayTimer > 0)
            {
                stayTimer = float.Max(stayTimer - Time.Delta, 0);
                isStayFailed = stayTimer == 0;
            }
            else if (timer > 0 && (timer -= Time.Delta) <= 0) Reset();
        }

        /// <summary>The plate to which the bot is on its way at this box; -1 for none.</summary>
        public int GetAimedPoint(int boxId) => isApproach && gimmickID == boxId ? accessPointIndex : -1;

        public bool GetAccessPointPos(out Vector3 place)
        {
            place = Vector3.Zero;
            var box = isAccessing ? GimmickManager.instance?.Get(gimmickID) : null;
            if (box is null || box.gimmickObject == null) return false;
            var points = box.gimmickObject.GetAccessPoints();
            if (accessPointIndex >= points.Length) return false;
            place = points[accessPointIndex].transform.Position;
            return true;
        }

        /// <param name="sendTime">The rest of the wait at which the bot calls, once.</param>
        public bool CheckSendStamp(float sendTime) => isAccessing && !isSendStamp && !isApproach && stayTimer > 0 && stayTimer < sendTime;

        public void SendStamp() => isSendStamp = true;
    }
}

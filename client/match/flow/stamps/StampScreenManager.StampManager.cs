/*
 * Keeps the current stamp of each sender and passes changes on to stampEventReceiver, which is the
 * screen with the bubbles. AddStamp goes through RemoveStamp, so a removal is reported before the
 * addition that causes it. A bubble whose time is over ends in RemoveStamp too.
 */
namespace Game;

public partial class StampScreenManager
{
    /// <summary>The stamps on the screen: each sender has one at most.</summary>
    public class StampManager : IStampManager, IStampDictionary
    {
        private readonly IntKeyDictionary<IStamp> stamps = new();
        private bool _enable = true;

        public IStampEventReceiver stampEventReceiver { get; set; }
        public IStampManagerEventReceiver managerEventReceiver { get; set; }

        public bool enable
        {
            get => _enable;
            set
            {
                if (value == _enable) return;
                _enable = value;
                if (value) managerEventReceiver?.OnStampEnabled();
                else managerEventReceiver?.OnStampDisabled();
            }
        }

        /// <summary>Takes the place of what the sender has said before.</summary>
        public bool AddStamp(int senderId, IStamp stamp)
        {
            // The old bubble goes back to the spare ones here, so the new stamp can use it again.
            RemoveStamp(senderId);
            if (!stamps.Add(senderId, stamp)) return false;
            stampEventReceiver?.OnAddStamp(senderId, stamp);
            return true;
        }

        public void RemoveStamp(int senderId)
        {
            // The entry is out before the receiver hears of it. A sender without a stamp causes no
            // event.
            if (stamps.TryGetValue(senderId, out var stamp, withRemove: true)) stampEventReceiver?.OnRemoveStamp(senderId, stamp);
        }

        public IStamp GetStamp(int senderId) => stamps[senderId];
        public bool TryGetStamp(int senderId, out IStamp stamp) => stamps.TryGetValue(senderId, out stamp);

        /// <summary>
        /// Stamps that name nobody have target 0, so without the first test user 0 would match
        /// them.
        /// </summary>
        public bool IsShowNameStamp(int userId) => userId != 0 && stamps.list.Any(static (stamp, userId) => stamp.value.targetId == userId, userId);
    }
}

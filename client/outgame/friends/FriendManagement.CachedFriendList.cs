/*
 * Holds the lists that the friend page draws, so that a row's index can be turned back into a
 * player without asking the server again. Each full answer replaces the three arrays together,
 * while the search results are a list of their own, filtered and shortened in place. The page
 * draws rows and resolves button clicks through the same lookups by tab.
 */
using proto;

namespace Game;

public partial class FriendManagement
{
    /// <summary>The lists of all tabs, as the server has sent them.</summary>
    public class CachedFriendList
    {
        public FriendInfo[] friendList, receiveFriendRequests, sendFriendRequests;
        public readonly List<FriendInfo> friendSearchResults = new();

        public int GetCount(Tab tab) => tab == Tab.SearchFriend ? friendSearchResults.count : GetList(tab)?.Length ?? 0;

        /// <summary>Null beyond the end of the list.</summary>
        public FriendInfo GetFriendInfo(Tab tab, int index)
        {
            // The cast makes a negative index huge, so one comparison rejects both ends: -1
            // becomes 4294967295. A list that is still null counts as 0, so the next line indexes
            // only an existing array.
            if ((uint)index >= (uint)GetCount(tab)) return null;
            return tab == Tab.SearchFriend ? friendSearchResults.datas[index] : GetList(tab)[index];
        }

        public void UpdateFriendList(FriendInfo[] friends, FriendInfo[] received, FriendInfo[] sent)
        {
            friendList = friends;
            receiveFriendRequests = received;
            sendFriendRequests = sent;
        }

        /// <summary>Keeps only strangers: others can't be asked to become friends.</summary>
        public void UpdateSearchResult(FriendInfo[] results)
        {
            // Cleared before the null check, so a null answer leaves no results.
            friendSearchResults.Clear();
            foreach (var player in results ?? [])
                if (player.state == FriendState.None) friendSearchResults.Add(player);
        }

        public void RemoveSearchResultCahceByUserId(int userId)
        {
            for (int i = friendSearchResults.count - 1; i >= 0; i--)
            {
                if (friendSearchResults.datas[i].userid != userId) continue;
                friendSearchResults.RemoveAt(i);
                return;
            }
        }

        private FriendInfo[] GetList(Tab tab) => tab switch
        {
            Tab.FriendList => friendList,
            Tab.ReceiveFriendRequestList => receiveFriendRequests,
            Tab.SendFriendRequestList => sendFriendRequests,
            _ => null,
        };
    }
}

using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

// How players tell others of the game: with pictures that they share
public sealed partial class SocialMethods
{
    /// <summary>Coins for sharing a picture, once a day.</summary>
    private const int SharingReward = 50;

    public PostDoneReceiveData Answer(PostDoneSendData request)
    {
        if (player.Posts.RemoveAll(post => post.postid == request.uniqid) == 0 || request.post_flag == 0) return new() { reward = [] };
        var reward = new RewardCommon { type = RewardType.Money, num = SharingReward };
        player.Give(reward, world.UnixNow);
        return new() { reward = [reward] };
    }

    // Comes with the login bonus.
    private void AskForPosts()
    {
        for (var row = PostContainer.instance.GetTop(); row.isValid; row.Next())
        {
            int id = row.container_key;
            if (!player.Posts.Exists(post => post.postid == id)) player.Posts.Add(new() { postid = id });
        }
    }
}

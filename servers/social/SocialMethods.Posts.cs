using cache;
using proto;
using Servers.Players;

namespace Servers.Social;

// How players tell others of the game: with pictures that they share, and with a review
public sealed partial class SocialMethods
{
    /// <summary>Coins for sharing a picture, once a day.</summary>
    private const int SharingReward = 50;

    private const int ReviewDay = 3; // by then a player knows whether he likes it

    public PostDoneReceiveData Answer(PostDoneSendData request)
    {
        if (player.Posts.RemoveAll(post => post.postid == request.uniqid) == 0 || request.post_flag == 0) return new() { reward = [] };
        RewardCommon[] rewards = PostContainer.instance.Get(request.uniqid).post_type == PostType.Sns ? [new() { type = RewardType.Money, num = SharingReward }] : [];
        player.Give(rewards, world.UnixNow);
        return new() { reward = rewards };
    }

    // Comes with the login bonus.
    private void AskForPosts()
    {
        AskFor(PostType.Sns);
        if (player.BonusDays == ReviewDay) AskFor(PostType.Review);
    }

    private void AskFor(PostType what)
    {
        for (var row = PostContainer.instance.GetTop(); row.isValid; row.Next())
        {
            int id = row.container_key;
            if (row.post_type == what && !player.Posts.Exists(post => post.postid == id)) player.Posts.Add(new() { postid = id });
        }
    }
}

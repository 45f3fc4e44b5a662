using Servers.Players;

namespace Servers.Social;

/// <summary>
/// The methods of the social server for the time of one call: an <c>Answer</c> for each request record, which changes the
/// player and returns the answer's record, or throws a <see cref="Refusal"/>. They are sorted into files by subject.
/// </summary>
public sealed partial class SocialMethods(World world, Player player, Caller caller)
{
    /// <summary>
    /// The day that counts for missions, the ranking and the login bonus. A clock that is behind the last bonus doesn't turn it back, unless
    /// that day lies more than a week ahead: then the clock was wrong at the time.
    /// </summary>
    private DateTime Today => player.BonusDay > world.Now && (world.Now < World.Made || player.BonusDay <= world.Now.AddDays(7)) ? player.BonusDay : world.Today;

    /// <summary>Applies what time alone has changed since the last call, such as a new day's missions.</summary>
    public void CatchUp()
    {
        if (player is null || player.OneTimeKey.Length > 0) return;
        CatchUpMissions();
        CatchUpRenovations();
        CatchUpRanking();
        CatchUpNameLock();
        player.Presents.RemoveAll(present => present.limit_tm != 0 && present.limit_tm <= world.UnixNow);
    }
}

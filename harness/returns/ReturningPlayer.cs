/*
 * Plays the whole game for one player, from the home page to the result, and leaves and re-enters
 * the match whenever it is told to. Play is the loop; ReturnTrial calls the other methods by name
 * through SecondGame, and the static fields carry its orders into the loop. Join has to come
 * first, since Play waits for a room before it enters one.
 */
namespace Harness;

/// <summary>
/// A player whose connection is cut again and again. Each time he restarts the game and returns to the match. He plays in a
/// <see cref="SecondGame"/>.
/// </summary>
public static class ReturningPlayer
{
    private static long room;
    private static bool isPsychopath, isStaged, isCut;
    private static Vector3 stick;

    /// <summary>
    /// ReturnTrial waits until this is no longer 0.
    /// </summary>
    public static int UserId => UserManager.instance == null ? 0 : UserManager.instance.userId;
    public static string TopPage => GameWorld.TopPage;

    /// <summary>True when he is in the match and can play.</summary>
    public static bool IsPlaying { get; private set; }

    public static bool IsGhost => PlayerManager.instance.selfPlayer.controller is SelfController self && self.GetDeadBodyTransform() != null;
    public static string DeadCause => InGameTop.current.txt_DeadCause.Content;

    /// <param name="isStaged">He does only what he is asked to.</param>
    public static void Join(long room, bool isPsychopath, bool isStaged) =>
        (ReturningPlayer.room, ReturningPlayer.isPsychopath, ReturningPlayer.isStaged) = (room, isPsychopath, isStaged);

    /// <summary>
    /// IsPlaying falls at once, not when the loop gets to the cut; otherwise CutAndCompare would
    /// take the old connection for the return.
    /// </summary>
    public static void Cut() => (isCut, IsPlaying) = (true, false);

    public static void Walk(float x, float z) => stick = new(x, 0, z);
    public static void Use(int gimmick) => InGameManager.instance.SendAccessGimmick(UserId, false, gimmick, GimmickAccessType.AccessGimmick, 0);

    public static Dictionary<string, (string, float, float)> Look(int[] except) => MatchSight.Look(except);
    public static Dictionary<string, (string, float, float)> LookAtSelf() => MatchSight.LookAtSelf();
    public static Dictionary<string, (string, float, float)> LookAtHud() => HudSight.Look();

    public static void Play(string[] settings, Action awaitTurn)
    {
        using var game = new GameWorld(settings, awaitTurn) { WaitsForAnswers = true };
        GameWorld.BeginAtHome();
        GameWorld.Until(static () => room != 0, "a room");
        GameWorld.EnterRoom(static info => info.id == room);
        if (isPsychopath) GameWorld.WishPsychopath();
        GameWorld.Take(MultRoom.ReadinessEvent);
        AwaitControls();
        var person = new ScriptedPerson();
        for (int frame = 0; InGameManager.instance.recvResultNotice is null; frame++)
        {
            if (isCut)
            {
                ComeBack();
                person = new ScriptedPerson();
            }
            // The stick is passed on in every frame, so he walks until Walk is called with zeros.
            if (isStaged) PlayerInput.instance.onInputMove(stick);
            else person.Play();
            if (!isStaged && frame % Runtime.FramesPerSecond == 0) UseSkills();
            GameWorld.Frame();
        }
        // The frames go on after the result, but Compare finds him not playing and reports
        // nothing.
        IsPlaying = false;
        while (true) GameWorld.Frame();
    }

    private static void ComeBack()
    {
        // Cleared first, so that a cut ordered during the way back is still carried out
        // afterwards.
        isCut = false;
        GameWorld.LoseConnection();
        GameWorld.Take(HomeTop.RankMatchEvent);
        AwaitControls();
    }

    private static void AwaitControls()
    {
        // The page comes first, because the next line reads InGameManager.instance without a check
        // for null.
        GameWorld.Reach("InGameTop");
        GameWorld.Until(static () => InGameManager.instance.isGameStart, "the battle");
        IsPlaying = true;
    }

    private static void UseSkills()
    {
        if (PlayerManager.instance.selfPlayer is not { } self) return;
        for (int i = 0; i < self.chara.GetSkillList().count; i++) InGameManager.instance.SendUseSkill(self.id, false, i);
    }
}

using static Game.Content.MotionEvents;
using static Game.TZKSoundManager.SOUND_ID;

namespace Game.Content;

/// <summary>
/// The events in the motions of every player: when a swing strikes, how far it reaches and how it sounds, and the face that
/// goes with a motion.
/// </summary>
public sealed class PlayerMotionEvents : ContentPart
{
    public static readonly AnimEventData All = new()
    {
        Name = "player",
        stateInfos =
        [
            Calm("idle"), Calm("walk"), Calm("run"), Calm("wakeup"), Calm("use_item"), Calm("help"),
            On("idle_weakness", Face(PlayerObject.FaceHashs.damage)),
            On("walk_weakness", Face(PlayerObject.FaceHashs.damage)),
            On("damage", Face(PlayerObject.FaceHashs.damage)),
            On("dead", Face(PlayerObject.FaceHashs.eye_close)),
            On("gacha", Face(PlayerObject.FaceHashs.glad)), On("boast", Face(PlayerObject.FaceHashs.glad)),
            On("laid", Face(PlayerObject.FaceHashs.eye_close)), On("gloat", Face(PlayerObject.FaceHashs.hunter)), On("slump", Face(PlayerObject.FaceHashs.sad)), On("last_laugh", Face(PlayerObject.FaceHashs.hunter)),

            // A fist reaches an arm's length, a boxer's a little further. Blades sweep from the right to the left.
            On("Hands.attack", Sound(0.08f, SE_AttackBareHands), Strike(0.18f, Ahead(0.5f), 0.3f), Strike(0.23f, Ahead(0.5f), 0.3f)),
            On("Hands.fighter_attack", Sound(0.04f, SE_AttackBareHands), Strike(0.08f, Ahead(0.5f), 0.3f), Sound(0.2f, SE_AttackBareHands),
                Strike(0.24f, Ahead(0.6f), 0.34f)),
            On("Hands.attack_knife", Sound(0.12f, SE_AttackKnife), Strike(0.18f, Ahead(0.5f, 0.25f), 0.36f), Strike(0.22f, Ahead(0.65f), 0.36f)),
            On("Hands.attack_axe", Sound(0.22f, SE_AttackKnife), Strike(0.3f, Ahead(0.6f, 0.3f), 0.42f), Strike(0.34f, Ahead(0.75f), 0.42f),
                Strike(0.38f, Ahead(0.6f, -0.3f), 0.42f)),
            On("Hands.attack_bow", Sound(0.5f, SE_AttackBow)),
            On("reap", Sound(0.3f, SE_AttackHammer)),
        ],
    };

    public override void Build(Pack pack)
    {
        var manager = new SceneObject("PlayerManager");
        manager.Add<PlayerManager>().animEvent = All;
        pack.Add("xor/one/setting/playermanager", manager);
    }

    private static AnimEventData.StateInfo Calm(string state) => On(state, Face(PlayerObject.FaceHashs.normal));

    private static Vector3 Ahead(float way, float aside = 0) => new(aside, 0.5f, way);
}

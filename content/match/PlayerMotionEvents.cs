using static Game.Content.MotionEvents;
using static Game.SOUND_ID;

namespace Game.Content;

/// <summary>
/// The events in the motions of every player: when a swing strikes, how far it reaches and how it sounds, and the face that
/// goes with a motion.
/// </summary>
public sealed class PlayerMotionEvents : ContentPart
{
    /// <summary>How far from a player's middle his blows reach, whatever he holds. Only a fighter's second fist reaches further.</summary>
    public const float Reach = 1.2f, SecondFist = 1.6f;

    public static readonly AnimEventData All = new()
    {
        Name = "player",
        stateInfos =
        [
            Calm("idle"), Calm("walk"), Calm("run"), Calm("wakeup"), Calm("use_item"),
            On("idle_weakness", Face(PlayerObject.FaceHashs.damage)),
            On("walk_weakness", Face(PlayerObject.FaceHashs.damage)),
            On("damage", Face(PlayerObject.FaceHashs.damage)),
            On("dead", Face(PlayerObject.FaceHashs.eye_close)),
            On("gacha", Face(PlayerObject.FaceHashs.glad)), On("slump", Face(PlayerObject.FaceHashs.sad)),
            On("rest", Face(PlayerObject.FaceHashs.asleep)),

            On("Hands.attack", Sound(0.08f, SE_AttackBareHands), Blow(0.18f)),
            On("Hands.fighter_attack", Sound(0.04f, SE_AttackBareHands), Blow(0.08f), Sound(0.2f, SE_AttackBareHands), Blow(0.24f, SecondFist)),
            On("Hands.attack_knife", Sound(0.12f, SE_AttackKnife), Blow(0.2f)),
            On("Hands.attack_axe", Sound(0.22f, SE_AttackKnife), Blow(0.32f)),
            On("Hands.attack_bow", Sound(0.04f, SE_AttackBow)),
            On("reap", Sound(0.3f, SE_AttackAxe)),
        ],
    };

    public override void Build(Pack pack)
    {
        var manager = new SceneObject("PlayerManager");
        manager.Add<PlayerManager>().animEvent = All;
        pack.Add("xor/one/setting/playermanager", manager);
    }

    private static AnimEventData.StateInfo Calm(string state) => On(state, Face(PlayerObject.FaceHashs.normal));

    /// <summary>Sweeps from one shoulder to the other, and spares who stands beside the player.</summary>
    private static ProceduralEventData.EventInfo Blow(float time, float reach = Reach)
    {
        const float thickness = 0.4f, width = 1.8f;
        return Strike(time, new Vector3(0, 0.5f, reach - thickness), thickness, width, lean: 90);
    }
}

using static Game.BotTaskIds;
using static Game.Content.TreeNode;

namespace Game.Content;

/// <summary>The wishes of bots, the most urgent first.</summary>
public sealed class BotTrees : ContentPart
{
    // After these steps a bot keeps to its choice for a moment.
    private static readonly TreeNode
        helpUp = Sequence(Rescue, Wait(0.3f, 0.3f)),
        flee = Sequence(Escape, Wait(0.4f, 0.7f)),
        goToBox = Sequence(CoopBoxApproach, Wait(0.8f, 1.2f)),
        wander = Sequence(Explore, Wait(0.6f, 1));

    public override void Build(Pack pack)
    {
        pack.Add("xor/one/bot_behavior/drifters", Selector(
            Dead, Weakness,
            PsychopathAttack, // one or two of them; the others flee
            helpUp,
            FinishOperation, // before flight: one attacker must not keep everybody off the raft
            flee,
            CoopBoxStay,
            ReturnHome,
            ItemGet, MaterialAttack, // a thing in reach keeps a bot from going home, so it takes that before it goes to a chest
            goToBox,
            MaterialApproach,
            wander).ToTree("drifters"));

        // Looks like one of them until his time has come.
        pack.Add("xor/one/bot_behavior/psychopath", Selector(
            Dead, Weakness,
            PsychopathSuperMode, PsychopathMode,
            CoopBoxStay, ReturnHome,
            ItemGet, MaterialAttack, goToBox,
            MaterialApproach,
            wander).ToTree("psychopath"));
    }
}

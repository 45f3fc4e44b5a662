using static Game.Content.TreeNode;

namespace Game.Content;

/// <summary>What bots want, the most urgent first.</summary>
public sealed class BotTrees : ContentPart
{
    private static readonly TreeNode
        psychopathAttack = new(2001), dead = new(2002), escape = new(2003), explore = new(2004), itemGet = new(2005),
        materialApproach = new(2007), materialAttack = new(2008), rescue = new(2009), returnHome = new(2010), weakness = new(2011),
        finishOperation = new(2012), battle = new(2013), psychopathMode = new(2014), psychopathSuperMode = new(2015),
        coopBoxApproach = new(2016), coopBoxStay = new(2017);

    // After these steps a bot keeps to its choice for a moment.
    private static readonly TreeNode
        helpUp = Sequence(rescue, Wait(0.3f, 0.3f)),
        goToBox = Sequence(coopBoxApproach, Wait(0.8f, 1.2f)),
        wander = Sequence(explore, Wait(0.6f, 1));

    public override void Build(Pack pack)
    {
        pack.Add("xor/one/bot_behavior/drifters", Selector(
            dead, weakness,
            battle, psychopathAttack,
            helpUp,
            finishOperation, // before flight: one attacker must not keep everybody off the raft
            escape,
            coopBoxStay,
            returnHome,
            goToBox,
            itemGet, materialAttack, materialApproach,
            wander).ToTree("drifters"));

        // Looks like one of them until his time has come.
        pack.Add("xor/one/bot_behavior/psychopath", Selector(
            dead, weakness,
            psychopathSuperMode, psychopathMode,
            helpUp, // only in the first battles of a new player
            coopBoxStay, returnHome, goToBox,
            itemGet, materialAttack, materialApproach,
            wander).ToTree("psychopath"));
    }
}

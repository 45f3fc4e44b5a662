namespace Game;

public partial class TutorialSetup
{
    /// <summary>The steps of the tutorial. Their names are also the keys of their texts.</summary>
    public enum TutorialState
    {
        Init,
        Walk_Tips, Walk,
        Attack_Tips, Attack, GetItem,
        Repair_Tips, Repair,
        Escape_Tips, Escape_PreAttack, Capsule_Tips, Capsule, Escape_Attack, Escape_GetItem,
        PsychopathEnter_Tips, PsychopathEnter, PsychopathAtkToOtherPlayer,
        PsychopathStamp_Tips, PsychopathStamp,
        Rescue_Tips, Rescue,
        PsychopathAttack_Tips, PsychopathAttack,
        Escape2_Tips, Escape,
        End_Tips, End_Tips2, End,
    }

    /// <summary>What one of the stage's objects is, by its name.</summary>
    [Saved]
    public partial class TutorialGimmickData
    {
        public string objName = "";
        public int gimmickID;

        /// <summary>The item it leaves behind; 0 for none.</summary>
        public int dropItemID;

        /// <summary>Shows only when the player is to look for more.</summary>
        public bool isCrate;
    }
}

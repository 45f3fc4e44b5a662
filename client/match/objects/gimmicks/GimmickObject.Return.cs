namespace Game;

// A tree that has fallen is the next one that grows.
public partial class GimmickObject
{
    /// <summary>True for things that are all alike and stay until they are broken.</summary>
    public bool canReturn => gimmick is MaterialDropGimmick && accessPoints.Length == 0 && !destroyTimer.valid;

    /// <summary>Leaves its gimmick and forgets all that has happened to it.</summary>
    public void Renew()
    {
        Activate();
        isValid = false;
        overlapPlayerIDList.Clear();
        SetVisible(true);
        if (InGameManager.isValid) InGameManager.instance.IsShowDamage(Owner.Id, remove: true);
        gimmick.gimmickObject = null;
        gimmick = null;
    }
}

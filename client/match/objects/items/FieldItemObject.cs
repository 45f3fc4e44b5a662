namespace Game;

/// <summary>An item on the ground.</summary>
public partial class FieldItemObject : MotionModelBase
{
    public const float accessDistance = 2;

    public int uniqID { get; private set; }
    public int itemID { get; private set; }
    public AccessIcon icon { get; private set; }

    public void SetUp(int uniqID, int itemID) { }
}

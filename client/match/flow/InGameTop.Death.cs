namespace Game;

// Deaths, and the view of a ghost.
public partial class InGameTop
{
    public void FinishDeadCameraDirection() { }
    public void WarpGhostPosition(int direction) { }
}

namespace Game;

/// <summary>Marks players of the first levels.</summary>
public class BeginnerMark : Component
{
    public void Initialize(int level) => Owner.ActiveSelf = UserManager.instance?.IsShowBeginnerMark(level) == true;
}

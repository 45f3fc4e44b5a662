namespace Quoll;

/// <summary>Moves by itself where its animator's root motion leads.</summary>
public interface IAnimatorMoveTransfer
{
    void OnAnimatorMove();
}

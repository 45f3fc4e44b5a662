namespace Quoll;

/// <summary>A component below the UI's manager that is told when the safe area has changed.</summary>
public interface ISafeAreaHandler
{
    void OnSafeAreaChanged();
}

/*
 * Sorts character models by their pose in monitors.
 */
namespace Game;

public partial class OutGameManager
{
    /// <summary>
    /// Default is left unturned; Stick and Fighter share one pose.
    /// </summary>
    public enum CharaModelType { Default, Farmer, Stick, Fighter }
}

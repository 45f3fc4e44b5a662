namespace Game.Content;

/// <summary>
/// A part of the game's content, such as the facilities or the title screen. Every subclass in this project is found and
/// packed; it needs a constructor without parameters.
/// </summary>
public abstract class ContentPart
{
    /// <summary>
    /// Makes the assets and adds each under the address that the game loads it by. Scene objects made here are templates:
    /// none of their hooks run. Equal code must make equal assets, so no clocks and no unseeded chance.
    /// </summary>
    public abstract void Build(Pack pack);

    /// <summary>Runs after all parts have been built, for work that needs the others.</summary>
    public virtual void Finish(Pack pack) { }
}

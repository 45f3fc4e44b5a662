/*
 * Builds a figure for each entry of Figures.Cast and adds it to the pack under its name, with Make
 * doing the assembly.
 */
namespace Game.Content;

/// <summary>The templates of all characters, by the addresses in the table of characters.</summary>
public sealed class Characters : ContentPart
{
    public override void Build(Pack pack)
    {
        foreach (var (name, job, changes) in Figures.Cast) pack.Add("xor/one/character/" + name, Make(name, job, changes));
    }

    /// <summary>
    /// Every figure shares the one controller in FigureMotions.All, so a change to that reaches all
    /// characters.
    /// </summary>
    public static SceneObject Make(string name, string job, string changes)
    {
        var figure = new Figure(name, job, changes, Figures.Faces);
        figure.Animator.Controller = FigureMotions.All;
        PropTemplate.AddShade(figure.Root, 0.34f);
        var hands = figure.Root.Add<PlayerEquipCtrl>();
        (hands.attach, hands.kiraEfBase) = (figure.Hand, figure.Root.Transform);
        return figure.Root;
    }
}

namespace Game.Content;

/// <summary>The templates of all characters, by the addresses in the table of characters.</summary>
public sealed class Characters : ContentPart
{
    public override void Build(Pack pack)
    {
        foreach (var (name, job, changes) in Figures.Cast)
        {
            var figure = new Figure(name, job, changes, Figures.Faces);
            figure.Animator.Controller = FigureMotions.All;
            PropTemplate.AddShade(figure.Root, 0.34f);
            pack.Add("xor/one/character/" + name, figure.Root);
        }
    }
}

namespace Game;

/// <summary>Stands where the title will be.</summary>
public sealed class TitleStandIn : Page
{
    public override void OnPageStart() => Main.instance.HideSecondSplash();
}

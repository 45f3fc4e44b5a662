namespace Game;

// Builds the match.
public partial class InGameTop
{
    public override IEnumerator OnInitialize(PageEvent ev) => null;

    /// <summary>The opening scene is loaded: the room may begin.</summary>
    public void OnReady() { }

    public override IEnumerator OnQueryFinal(PageEvent ev) => null;
    public override IEnumerator OnFinalize(PageEvent ev) => null;

    public void OnEscapeFadeOut() { }
}

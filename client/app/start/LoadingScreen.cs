namespace Game;

/// <summary>The screen that players see while a match is prepared.</summary>
public sealed partial class LoadingScreen : Component
{
    [Saved] public Text txt_LoadingMessage;
    [Saved] public TweenGroup twn_LoadingImage;

    public void StartLoading() => twn_LoadingImage.PlayTweens();
    public void CompleteLoading() => twn_LoadingImage.StopTweens();

    protected override void OnCreate() => txt_LoadingMessage.Content = TextIds.Loading.text;
}

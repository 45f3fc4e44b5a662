namespace Game.Content;

/// <summary>The screen that players see while a match is prepared.</summary>
public sealed class LoadingScreenContent : ContentPart
{
    public override void Build(Pack pack)
    {
        var page = Area.Screen("LoadingScreen");
        page.Fill(null, UIColors.Ink, takesPointers: true);
        var wheel = page.Icon("refresh", 635, 300, 64, UIColors.Gold);
        var screen = page.Add<LoadingScreen>();
        screen.txt_LoadingMessage = page.Text("", Styles.Name, 267, 388, 800, align: TextAnchor.UpperCenter);
        screen.twn_LoadingImage = Tweens.Group(wheel.Owner, "Spin", Tweens.Spin(2.4f));
        pack.Add("xor/one/ui_prefab/loadingscreen", page.Object);
    }
}

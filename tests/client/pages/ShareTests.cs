/*
 * Checks that sharing a screenshot calls the callbacks before and after it as a pair, whether or
 * not the picture can be written to its folder.
 */
using System.IO;
using System.Threading;

namespace ClientTests.Pages;

public sealed class ShareTests : TestWorld
{
    [Theory]
    [InlineData(true), InlineData(false)]
    public void TheScreenComesBackAfterItsPictureWasTaken(bool canBeSaved)
    {
        // A file in the way of the folder
        string place = Path.Combine(Folder, "private");
        if (!canBeSaved) File.WriteAllText(place, "");
        Files.PrivateFolder = place;
        var page = new SceneObject("page").Add<Page>();
        string told = "";
        page.beforeScreenShotCallback = () => told += "hide ";
        page.afterScreenShotCallback = () => told += "show ";
        for (int turn = 0; turn < 2; turn++)
        {
            // The second call comes before a frame has run and must add nothing: each turn tells
            // one "hide show", so two turns tell two.
            page.ShareSNS(false);
            page.ShareSNS(false);
            for (int i = 0; i < 200; i++) Runtime.Frame();
        }
        Assert.Equal("hide show hide show ", told);
        // The picture is written beside the frames.
        string picture = Path.Combine(place, "result.png");
        if (canBeSaved) Assert.True(SpinWait.SpinUntil(() => File.Exists(picture), 120_000));
        else Assert.False(File.Exists(picture));
    }
}

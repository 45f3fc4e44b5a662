using System;
using System.Linq;
using Engine;
using Game;
using Quoll;
using Xunit;
using static ClientTests.App.GameWorld;

namespace ClientTests.App;

/// <summary>The way of a new player from the title to a name, with every tap on it.</summary>
public sealed class TitleTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerGetsANameThatIsKept()
    {
        Begin();
        Reach("CreateUser");
        var page = PageManager.instance.normalContext.FindPage<CreateUser>();
        Assert.Equal("Castaway", page.input.Text);
        page.input.Text = "";
        Assert.False(page.button.Interactable);

        // Half of the last character would not fit.
        page.input.Text = "Marisol🌴";
        Assert.Equal("Marisol", page.input.Text);

        page.input.Text = "Admin";
        Take("Create");
        Answer("SystemYesNo", "[YES]");
        Until(() => TopPage == "SystemMessage", "the refusal");
        Assert.Contains("don't allow", Message);
        Answer("SystemMessage", "[OK]");
        Reach("CreateUser");

        page.input.Text = "{0}";
        Take("Create");
        Until(() => TopPage == "SystemYesNo", "the question");
        Assert.Contains("{0}", Message);
        Answer("SystemYesNo", "[YES]");
        Reach("TitleTop");
        Assert.Equal("{0}", UserManager.instance.userName);

        game.Start();
        Reach("TitleTop");
        Tap("AutoLogin");
        Until(() => UserManager.instance.userName != "" || TopPage == "SystemMessage", "the player");
        Assert.Equal("", TopPage == "SystemMessage" ? Message + AssetLoadManager.instance.mainManifest : "");
        Assert.Equal("{0}", UserManager.instance.userName);
    }

    /// <summary>From the first start until the content is there.</summary>
    private static void Begin()
    {
        Reach("TitleTop");
        Tap("AutoLogin");
        Until(() => SceneObject.Find("Agreement") != null, "the agreement");
        Tap("AgreeYes");
        Answer("SystemMessage", "[OK]");
    }

    private static string Message => PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Message.Content;

    private static void Take(string sends)
    {
        Until(() => PageSystemManager.isStable, "a quiet moment");
        Tap(sends);
    }

    /// <summary>Taps a button of a dialog, for which other pages may be waiting.</summary>
    private static void Answer(string dialog, string sends)
    {
        Until(() => TopPage == dialog && !PageManager.instance.systemContext.isBusyTotal && !UISystemManager.instance.isSystemBlocking, "the dialog " + dialog);
        Tap(sends);
    }
}

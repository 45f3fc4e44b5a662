/*
 * Checks how a friend gets into a hosted game, and what stops him or a stranger on the way. Each
 * test makes a GameWorld with isHosted and disposes of it at its end. What game.Invite returns is
 * put behind an address and given to Invitation.Accept, which returns settings for the guest's
 * program or throws an InvalidDataException whose message tells the reason. Only the first test
 * starts a second program with those settings; the others play both sides in one process.
 */
using System.IO;
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Servers;
using WebRequest = Engine.WebRequest;

namespace ClientTests.App;

/// <summary>Two whole games play together, each at an address of its own on this machine.</summary>
public sealed class FriendsTests
{
    [Fact]
    public void TwoFriendsPlayTwoMatchesAndLoseEachOtherInBetween()
    {
        using var game = new GameWorld(isHosted: true) { WaitsForAnswers = true };
        game.Rooms.Rules = FriendsProgram.ShortMatch;
        string[] settings = [.. Invitation.Accept("127.0.0.2:" + game.Invite()).Select(static setting => $"--{setting.Key}={setting.Value}")];
        using var friend = new SecondGame(typeof(JoiningFriend), game, settings);
        // Ties the guest's frames to the host's. It has to be set before the first wait, or he
        // would stand still while Until runs.
        game.BeforeFrame = friend.Frame;

        Friends.Host(static _ => { });
        GameWorld.Until(() => Diary().Contains("Match 2"), "the guest's result");
        // The diary is compared as a whole, so the order counts too: he comes back once during
        // match 1 and once to the room before match 2. The empty last line of the literal is the
        // line break that ends the diary.
        Assert.Equal(
            """
            He is in the room at 127.0.0.2.
            He is back in the match.
            Match 1 is over: Failure.
            He is in the room at 127.0.0.2.
            He is back in the room.
            Match 2 is over: Failure.

            """, Diary(), ignoreLineEndingDifferences: true);
        Assert.All(game.World.Players.All, static player => Assert.Equal(2, player.Wins.Count));

        string Diary() => (string)friend.Ask(nameof(JoiningFriend.Diary));
    }

    /// <summary>His program knows the certificate of his own game before he logs in.</summary>
    [Fact]
    public void AHostCanReadThePrivacyPolicyOnTheTitle()
    {
        using var game = new GameWorld(isHosted: true) { WaitsForAnswers = true };
        TrustedServers.KnownHash = ""; // another test may have logged in
        GameWorld.Reach("TitleTop");
        GameWorld.Take(TitleTop.ShowPrivacyPolicyEvent);
        GameWorld.Reach("WebView");
        var texts = new List<Text>();
        SceneObject.Find("web view").GetAllInChildren(texts);
        Assert.Contains(texts, static text => text.Content.StartsWith("What we know"));
    }

    [Fact]
    public void WhoHasAnotherVersionThanTheHostReadsWhoNeedsTheNewOne()
    {
        using var game = new GameWorld(isHosted: true);
        Build("1798700366\n");
        // The host's date is settled from here on, and each later Build changes only what the
        // guest compares with it: against the host's ...366 a guest with ...367 is told that the
        // host's version is older, one with ...365 that it is newer.
        string invitation = "127.0.0.1:" + game.Invite();
        Build("1798700366\r\n"); // the same commit, on Windows
        Invitation.Accept(invitation);
        Build(""); // without git
        Invitation.Accept(invitation);
        Build("1798700367\n");
        Assert.Contains("older one than yours", Assert.Throws<InvalidDataException>(() => Invitation.Accept(invitation)).Message);
        Build("1798700365\n");
        Assert.Contains("newer one than yours", Assert.Throws<InvalidDataException>(() => Invitation.Accept(invitation)).Message);

        // CreateDirectory also returns a folder that exists already, so repeated calls just
        // overwrite the date.
        void Build(string date)
        {
            Engine.Files.ServedFolder = Directory.CreateDirectory(Path.Combine(game.Folder, "built")).FullName;
            File.WriteAllText(Path.Combine(Engine.Files.ServedFolder, "date"), date);
        }
    }

    /// <summary>He can pass on what the host sends, but has a certificate of his own.</summary>
    [Fact]
    public void WhoeverStandsInBetweenHearsNothing()
    {
        using var game = new GameWorld(isHosted: true);
        game.Invite();
        using var key = ECDsa.Create();
        // It is valid from 1970 to the last date that .NET knows, so its age can't be the cause of
        // the refusal.
        using var certificate = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256).CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.MaxValue);
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, 0, line => line.UseHttps(certificate)));
        using var between = builder.Build();
        // Counts the requests that reach the handler, which a client that breaks off the TLS
        // handshake doesn't do.
        int heard = 0;
        between.Run(async http =>
        {
            heard++;
            await http.Response.Body.WriteAsync(game.World.Invitation);
        });
        between.Start();

        // Port 0 lets the system choose, so the address is known only after Start.
        string address = new Uri(between.Urls.First()).Authority;
        Assert.StartsWith("Somebody between you", Assert.Throws<InvalidDataException>(() => Invitation.Accept($"{address}/{Settings.JoinCode}")).Message);

        // He comes only after the friend has joined.
        Settings.LoginAddress = $"https://{address}/login/";
        GameWorld.Begin();
        GameWorld.Reach("SystemMessage");
        using var request = new WebRequest(Settings.LoginAddress);
        GameWorld.Until(() => request.IsDone, "the end of the request");
        Assert.NotEqual("", request.Error);
        // The one request was for the invitation. Neither the game's log-in nor the request above
        // got as far as the handler.
        Assert.Equal(1, heard);
    }
}

/*
 * Logs the client in against the servers of ServerWorld and checks who the player is, what he is
 * told and whether he gets in after a failure. Faults.Spoil receives the name of a server method
 * and returns a fault that replaces its answer, or null to leave it alone. Messages to the player
 * reach `told` through UserManager.OpenErrorMessage, and log lines reach `log` through
 * Log.Written. Tests that wait for a message after RestartClient set OpenErrorMessage again.
 */
using System.Text;
using Kyv;
using Microsoft.AspNetCore.Http;
using proto;

namespace ClientTests.Net;

public class LoginTests : IDisposable
{
    private readonly ServerWorld servers = new();
    private readonly List<string> log = [];
    private List<string> told = [];

    // What can go wrong with an answer. With all but the first, no valid answer arrives.
    private static readonly (string Name, Faults.Fault Spoil)[] troubles =
    [
        ("refused", (http, _) => http.Response.WriteAsync("""{"res_code":-1,"res_str":"No."}""")),
        ("refused by status", Status(403, """{"err_no":-1,"err_str":"No."}""")),
        ("refused without a code", Status(403, "{}")),
        ("forbidden", Status(405, """{"err_no":-5,"err_str":"No."}""")),
        ("forbidden without a word", Status(403, "")),
        ("broken", Status(500, "<h1>Oops</h1>")),
        ("empty", (_, _) => System.Threading.Tasks.Task.CompletedTask),
        ("a page", Faults.Foreign),
        ("wrong kinds", (http, _) => http.Response.WriteAsync("""{"res_code":"none","sess_key":[],"hand_shake":5}""")),
        ("cut", Faults.Cut),
        ("short", Faults.Short),
        ("late", Faults.Stall),
    ];

    public LoginTests()
    {
        Log.Written += Keep;
        UserManager.OpenErrorMessage = Tell;
    }

    public void Dispose()
    {
        // Log.Written belongs to the type and outlives this test, so a handler left on it would go
        // on collecting lines from later tests.
        Log.Written -= Keep;
        servers.Dispose();
    }

    [Fact]
    public void APlayerIsTheSameAfterARestartOfBothSides()
    {
        servers.LogIn();
        int id = servers.User.userInfo.userid;
        Assert.Equal(id, servers.User.userId);

        servers.RestartServers();
        servers.RestartClient();
        servers.LogIn();
        Assert.Equal(id, servers.User.userInfo.userid);
    }

    /// <summary>A cloud may bring the file later. The old player is there again then, even if a new one was begun in between.</summary>
    [Fact]
    public void WhoseFileIsMissingIsToldBeforeHeBeginsAnew()
    {
        servers.LogIn();
        int id = servers.User.userInfo.userid;
        string players = System.IO.Path.Combine(servers.Folder, "players");
        // The files are moved, not deleted, because the test brings them back later.
        System.IO.Directory.Move(players, players + " away");
        servers.RestartServers();
        servers.RestartClient();
        UserManager.OpenErrorMessage = Tell;
        servers.User.Login(null, null);
        ServerWorld.Until(() => told.Count > 0);
        Assert.Equal("There is no file of this player.", told[^1]);
        // The failed login must not have created a new player yet; that happens at the next login.
        Assert.Empty(Files.List(players));

        servers.RestartClient();
        servers.LogIn();
        Assert.NotEqual(id, servers.User.userInfo.userid);
        // File.Move throws if the target exists, so this also relies on the new player's file
        // having another name than the old one. Both lie side by side afterwards, and the old id
        // must win.
        foreach (string file in Files.List(players + " away")) System.IO.File.Move(file, System.IO.Path.Combine(players, System.IO.Path.GetFileName(file)));
        servers.RestartServers();
        servers.RestartClient();
        servers.LogIn();
        Assert.Equal(id, servers.User.userInfo.userid);
    }

    [Fact]
    public void MaintenanceLeadsBackToTheTitleAndEveryOtherRefusalToAReset()
    {
        Action close = null;
        // Keeps the callback of the latest message in `close`, so that the test decides when the
        // player closes it.
        UserManager.OpenErrorMessage = (text, closed, isMaintenance) => (close, told) = (closed, [.. told, $"{text} {isMaintenance}"]);
        servers.Servers.Login.Maintenance = "Back at noon.";
        bool isBack = false;
        servers.User.Login(null, _ => isBack = true);
        ServerWorld.Until(() => close != null);
        // The way back to the title opens when the message is closed, not when it appears.
        Assert.False(isBack);
        close();
        Assert.True(isBack);
        servers.Servers.Login.Maintenance = null;
        servers.LogIn();

        // The six negative codes yield one message each, from "Paused." for -107 to "Something
        // went wrong." for -2. The codes 0 and 1 yield none.
        foreach (int code in new[] { -107, -106, -105, -104, -101, -2, 0, 1 }) servers.User.OnLoginError(code, "?", null);
        servers.User.OnLoginError((int)SvErr.LoginClVer, "?", null);
        // Closing the message about an outdated client opens the store page.
        close();
        Assert.StartsWith("market:", Browser.LastAddress);
        // Without the table of texts the message falls back to the text that came with the error.
        // With it, -2 gave "Something went wrong." and not the "?".
        StringContainer.instance = null;
        servers.User.OnLoginError(-2, "The server's own words.", null);
        Assert.Equal(
        [
            "Back at noon. True", "Paused. False", "Too old. False", "Not you. False", "Banned. False", "Not you. False",
            "Something went wrong. False", "Too old. False", "The server's own words. False",
        ], told);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void AfterARefusedLoginAnotherAccountCanStillBeTakenOver(bool wasIn)
    {
        if (wasIn) servers.LogIn();
        // Closes the message at once, as the callback that leads back runs on closing.
        UserManager.OpenErrorMessage = (_, closed, _) => closed();
        servers.Faults.Spoil = method => method == "login" ? Status(200, """{"res_code":-10,"res_str":"Back at noon."}""") : null;
        bool isBack = false;
        servers.User.Login(null, _ => isBack = true);
        ServerWorld.Until(() => isBack);

        var results = new List<int>();
        // The spoiled login is still in force but touches no other method. The refusal of the
        // wrong code is a real answer, which proves that the request got through.
        Assert.True(NetworkManager.ilogin.SendInheritCodeEnter2("new device", "WRONGCODE1", (code, _) => results.Add(code)));
        ServerWorld.Until(() => results.Count > 0);
        Assert.Equal([(int)SvErr.InheritCodeNotExist], results);
    }

    [Theory]
    [InlineData("gatein", 1), InlineData("login", 1), InlineData("login", 2)]
    [InlineData("CreateAccount", 1), InlineData("Connect", 1), InlineData("GetOnceDiffResultAll", 1)]
    public void WhateverGoesWrongAtAStepThePlayerIsToldAndGetsInNextTime(string step, int time)
    {
        foreach (var (name, trouble) in troubles)
        {
            // Begins each trouble as a new player on a fresh client, so one round can't lean on
            // the login of the round before.
            PlayerPrefsWrapper.DeleteGame();
            servers.RestartClient();
            UserManager.OpenErrorMessage = Tell;
            Action<long, string> fail = (_, text) => told.Add(text);
            // Some failures are reported through these events and not as a message, so both ways
            // lead into `told`.
            LoginsvProtoGen.onErrorRecvCall += fail;
            SocialsvProtoGen.onErrorRecvCall += fail;
            int left = time;
            var http = HttpClient.instance;
            servers.Faults.Spoil = method =>
            {
                // The count drops only when the method matches. With time 2 the first "login"
                // makes it 1 and passes, the second makes it 0 and is spoiled, and later ones go
                // below 0 and pass, so the final login is not disturbed.
                if (method != step || --left != 0) return null;
                // The timeout is cut only when the stalled step is reached; earlier requests keep
                // their usual time.
                if (name == "late") http.timeoutTime = 0;
                return trouble;
            };

            told.Clear();
            // "in" is noted once the player's data has arrived too, so its absence shows that the
            // login did not complete.
            servers.User.Login(_ => servers.User.SendEnableDiff(() => told.Add("in")), null);
            ServerWorld.Until(() => told.Count > 0, $"the end of {step} ({name})");
            Assert.DoesNotContain("in", told);
            Assert.False(servers.User.isBusy, name);

            // These events belong to their types, so handlers left on them would pile up from
            // round to round.
            LoginsvProtoGen.onErrorRecvCall -= fail;
            SocialsvProtoGen.onErrorRecvCall -= fail;
            http.timeoutTime = 30;
            servers.LogIn();
            Assert.Equal(servers.User.userId, servers.User.userInfo.userid);
            // The log has grown over all rounds so far and holds lines of every level, so a secret
            // written during any failure is found here.
            foreach (string secret in new[] { AuthCode.Get(), PlayerPrefsWrapper.GetUuid(), NetworkManager.isoc.sessKey, Settings.CipherKey })
                Assert.DoesNotContain(log, line => line.Contains(secret));
        }
    }

    [Fact]
    public void WhoGetsNoDataOfHisOwnIsNotLoggedIn()
    {
        // The answer reports success with code 0, but its data holds nothing of the player
        // himself. That must end in a message and not in a login.
        servers.Faults.Spoil = static method => method != "GetOnceDiffResultAll" ? null
            : static (http, _) => http.Response.WriteAsync("k{\"res_code\":0}\n\n{\"user_title\":[]}");
        servers.User.Login(_ => servers.User.SendEnableDiff(() => told.Add("in")), null);
        ServerWorld.Until(() => told.Count > 0);
        Assert.Equal(["Something went wrong."], told);
    }

    private void Tell(string text, Action closed, bool isMaintenance) => told.Add(text);

    private void Keep(LogLevel level, string text) => log.Add(text);

    private static Faults.Fault Status(int status, string text) => (http, _) =>
    {
        http.Response.StatusCode = status;
        return http.Response.Body.WriteAsync(Encoding.UTF8.GetBytes(text)).AsTask();
    };
}

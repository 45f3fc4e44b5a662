/*
 * Takes the disk, the files or the whole server process away from the PlayerStore and checks what
 * is still there afterwards. Changes become lasting in steps: Commit accepts them in memory,
 * Written completes when the writing has been tried, and a new PlayerStore on the same folder
 * shows what has reached the disk. The last test does this from outside, with a real process that
 * is killed while a client keeps sending comments.
 */
using System.Diagnostics;
using System.IO;
using System.Threading.Tasks;
using Game.Content;
using proto;
using Servers;
using Servers.Players;

namespace ServerTests.Players;

public class CrashTests
{
    [Fact]
    public async Task WhatAFullDiskRefusesIsSavedWhenThereIsRoom()
    {
        using var world = new TestWorld();
        var players = new PlayerStore(world.Folder);
        int id = players.Add().Id;
        players.Commit();
        await players.Written;

        // A folder with the name of the temporary file keeps the store from writing it, much as a
        // full disk would.
        string inTheWay = Path.Combine(world.Folder, id + ".json.part");
        Directory.CreateDirectory(inTheWay);
        players[id].User.money = 5;
        players.Commit();
        await players.Written;
        players[id].User.money = 7;
        players.Rollback();
        // Rollback goes back to the 5 that was committed and not to the 0 on the disk. A failed
        // write must not undo what callers were told is done.
        Assert.Equal((5, 0), (players.Look(id).User.money, new PlayerStore(world.Folder).Look(id).User.money));

        Directory.Delete(inTheWay);
        // Nothing has changed since, so this Commit has to write what the earlier one could not.
        players.Commit();
        await players.Written;
        Assert.Equal(5, new PlayerStore(world.Folder).Look(id).User.money);
    }

    [Theory]
    [InlineData("")] // as a power cut can leave it
    [InlineData("{\"User\":{\"userid\":10")]
    [InlineData("{}")]
    [InlineData("{\"User\":{\"userid\":1000},\"Missions\":null}")]
    [InlineData(null)]
    public async Task APlayerOutlivesTheLossOfHisFile(string left)
    {
        using var world = new TestWorld();
        var players = new PlayerStore(world.Folder);
        int id = players.Add().Id;
        players[id].User.money = 5;
        players.Commit();
        await players.Written;

        string path = Path.Combine(world.Folder, id + ".json");
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
        // null stands for a file that is gone altogether.
        if (left is null) File.Delete(path);
        else File.WriteAllText(path, left);
        // His own file is useless now, so the store has to get the 5 from elsewhere in the folder.
        players = new PlayerStore(world.Folder);
        Assert.Equal(5, players.Look(id).User.money);
    }

    /// <summary>Somebody may still mend it.</summary>
    [Fact]
    public async Task AFileThatCannotBeReadIsLeftAlone()
    {
        using var world = new TestWorld();
        var players = new PlayerStore(world.Folder);
        int id = players.Add().Id;
        players.Commit();
        await players.Written;
        // Here each file in the folder is spoilt, so no other copy can help.
        foreach (string path in Directory.GetFiles(world.Folder)) File.WriteAllText(path, "{}");
        players = new PlayerStore(world.Folder);
        Assert.Contains("left alone", LoggedErrors.TakeOne());
        Assert.False(players.Has(id));
        // The new player must not be given the id of the lost one, or his file would overwrite it.
        players.Add();
        players.Commit();
        await players.Written;
        Assert.Equal("{}", File.ReadAllText(Path.Combine(world.Folder, id + ".json")));
    }

    [Fact]
    public void WhatWasAnsweredOutlivesACrashOfTheServers()
    {
        using var client = new ServerWorld();
        string content = Path.Combine(client.Folder, "content");
        Packer.Run([new MasterData()], content, static _ => false);
        using var servers = new ServerProcess($"--content={content}/{FileServer.FolderName}");
        string found = servers.Found.ToString();
        int sent = 0, answered = 0, id = 0;
        for (int crash = 0; crash < 3; crash++)
        {
            if (crash > 0) servers.Start();
            Assert.Equal(found, servers.Found.ToString()); // who is playing finds them where they were
            client.Address = servers.Found.GetProperty("login").GetString();
            client.RestartClient();
            client.LogIn();

            // The comment in flight at the crash may or may not have been saved. With 7 answered
            // and 8 sent, both 7 and 8 are right, but 6 would be a lost answer.
            if (crash == 0) id = client.User.userId;
            else Assert.InRange(int.Parse(client.User.userInfo.comment), answered, sent);
            Assert.Equal(id, client.User.userId);

            // Each comment leaves when the one before has been answered, so the crash comes at any moment of the work.
            Send();
            int before = answered;
            var life = Stopwatch.StartNew();
            // Waits for at least two more answers and for 50, 67 or 84 milliseconds, so that the
            // three crashes come at different moments.
            ServerWorld.Until(() => answered > before + 1 && life.ElapsedMilliseconds > 50 + crash * 17);
            servers.Kill();

            void Send()
            {
                int number = ++sent;
                SocialsvProtoGen.Send(new UpdateCommentSendData { comment = number.ToString() }, _ =>
                {
                    answered = number;
                    Send();
                });
            }
        }
        Assert.True(answered > 3);
    }
}

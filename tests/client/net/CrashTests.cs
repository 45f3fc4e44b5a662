/*
 * Kills the server process in the middle of its work and checks that it has kept what it had
 * confirmed. In each of three rounds the client logs in and sends a rising number as its comment,
 * the next one as soon as the last is answered, until the kill. From the second round on, the
 * stored comment is compared with the numbers answered and sent before. The content has to be
 * packed before the servers start, as they are given its folder.
 */
using System.Diagnostics;
using Game.Content;
using proto;
using Servers;

namespace ClientTests.Net;

public class CrashTests
{
    [Fact]
    public void What_was_answered_outlives_a_crash_of_the_servers()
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

            if (crash == 0) id = client.User.userId;
            else Assert.InRange(int.Parse(client.User.userInfo.comment), answered, sent);
            Assert.Equal(id, client.User.userId);

            // Each comment leaves when the one before has been answered, so the crash comes at any moment of the work.
            Send();
            int before = answered;
            var life = Stopwatch.StartNew();
            // At least two answers in this life, and a different length for each round: more than
            // 50, 67 and 84 ms.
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

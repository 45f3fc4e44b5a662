/*
 * Checks that file access, folder locks, preferences and web requests report trouble through their
 * results instead of throwing. Runtime.Reset before and after a test clears the engine's global
 * state; the preferences test also calls it midway to act as a new start of the program. Requests
 * are run against files or small servers on the loopback address, and Done polls them until they
 * end. They need no frames, so no test here calls Runtime.Frame.
 */
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using WebRequest = Engine.WebRequest;

namespace EngineTests;

public sealed class FilesTests : IDisposable
{
    public FilesTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    [Fact]
    public void FilesReportFailure()
    {
        string folder = Files.PrivateFolder, file = Path.Combine(folder, "a/b/one.bin"), other = Path.Combine(folder, "a/b/two.bin");
        Assert.Null(Files.Read(file));
        // Folder a/b doesn't exist yet: Write has to make the folders on the way.
        Assert.True(Files.Write(other, [1, 2, 3]));
        Assert.Equal([1, 2, 3], Files.Read(other));
        Assert.True(Files.Write(file, "x"));
        // one.bin was written last but is listed first, so the order is by name and not by time.
        Assert.Equal([file, other], Files.List(folder, subfolders: true));
        // The second argument is the beginning of the file name, not a pattern.
        Assert.Equal([other], Files.List(Path.Combine(folder, "a/b"), "tw"));
        Assert.Empty(Files.List(Path.Combine(folder, "none")));
        Assert.False(Files.Write(folder, "a folder is in the way"));
        Assert.False(Files.Write(file + "/below a file", "x"));
        Assert.False(Files.Write("bad\0name", "x"));
        Assert.True(Files.Delete(file));
        // Deleting asks for the file to be gone, so a second call succeeds too. DeleteFolder
        // follows the same rule.
        Assert.True(Files.Delete(file));
        Assert.False(Files.Exists(file));
        Assert.True(Files.FreeSpace(folder) > 0);
        Assert.True(Files.DeleteFolder(folder));
        Assert.True(Files.DeleteFolder(folder));
    }

    [Fact]
    public void AnUnusableHomeLeavesAPlaceForThisRun()
    {
        if (!OperatingSystem.IsLinux()) return;
        string? before = Environment.GetEnvironmentVariable("XDG_DATA_HOME");
        try
        {
            // Nothing can be created below /proc, so PrivateFolder has to lead somewhere else for
            // the write to succeed. This must be set before PrivateFolder is read.
            Environment.SetEnvironmentVariable("XDG_DATA_HOME", "/proc/none");
            AppInfo.Name = "Test";
            Assert.True(Files.Write(Path.Combine(Files.PrivateFolder, "a"), "x"));
        }
        finally
        {
            // Both values belong to the whole process and would reach later tests if an assertion
            // failed without this block.
            AppInfo.Name = "";
            Environment.SetEnvironmentVariable("XDG_DATA_HOME", before);
        }
    }

    /// <summary>Also where nothing can be written any more, as on a disk with errors.</summary>
    [Fact]
    public void AFolderBelongsToOneProgramAtATime()
    {
        string folder = Files.PrivateFolder;
        // The first round leaves the lock file read-only, and the lock is let go at the end of the
        // round. The second round must take the folder all the same, then makes the file writable
        // again.
        foreach (var next in new[] { FileAttributes.ReadOnly, FileAttributes.Normal })
        {
            using var taken = FolderLock.TryTake(folder);
            Assert.NotNull(taken);
            Assert.Null(FolderLock.TryTake(folder));
            File.SetAttributes(Path.Combine(folder, "in-use"), next);
        }
    }

    [Fact]
    public void PreferencesOutliveTheProgram()
    {
        string folder = Path.Combine(Path.GetTempPath(), "preferences-" + Guid.NewGuid());
        Files.PrivateFolder = folder;
        Preferences.Set("a/+=", "ä\n");
        Preferences.Set("gone", "x");
        Preferences.Delete("gone");
        // End writes the preferences to disk. Reset then forgets the values and the folder, so the
        // next Get finds nothing.
        Runtime.End();
        Runtime.Reset();
        Assert.Equal("", Preferences.Get("a/+="));

        // That Get has already read preferences for another folder; they must be forgotten before
        // the folder is changed.
        Runtime.Reset();
        Files.PrivateFolder = folder;
        Assert.Equal("ä\n", Preferences.Get("a/+="));
        Assert.Equal("", Preferences.Get("gone"));

        string file = Path.Combine(folder, "preferences.json");
        // With the main file cut off in the middle, the value has to come from a second copy
        // beside it.
        Files.Write(file, "{ \"cut");
        Runtime.Reset();
        Files.PrivateFolder = folder;
        Assert.Equal("ä\n", Preferences.Get("a/+="));
        // List matches beginnings, so this ruins the copy along with the main file and leaves
        // nothing to read.
        foreach (string path in Files.List(folder, "preferences.json")) Files.Write(path, "{ \"cut");
        Runtime.Reset();
        Files.PrivateFolder = folder;
        Assert.Equal("", Preferences.Get("a/+="));
        Assert.Contains("start empty", LoggedErrors.TakeOne());
        Preferences.Set("new", "1");
        Assert.False(Preferences.Save()); // somebody may mend them
        // Save refuses to overwrite damaged files until the caller clears this flag.
        Preferences.AreDamaged = false;
        Assert.True(Preferences.Save());
        Files.DeleteFolder(folder);
    }

    [Fact]
    public void RequestsReadLocalFiles()
    {
        // The signs %, # and ? have a meaning in addresses. A plain path must be taken literally,
        // while the file address carries them escaped, as in %23 for #.
        string path = Path.Combine(Files.PrivateFolder, "50% of #1?.bin");
        var bytes = new byte[200_000];
        new Random(1).NextBytes(bytes);
        Files.Write(path, bytes);
        foreach (string address in new[] { path, new Uri(path).AbsoluteUri })
        {
            var request = Done(new WebRequest(address));
            Assert.Equal("", request.Error);
            Assert.Equal(bytes, request.Bytes);
            Assert.Equal((200_000, 1f), (request.ReceivedBytes, request.Progress));
        }
    }

    /// <summary>
    /// None of these may throw from the constructor or wait for ever: an address that is missing,
    /// relative, without a host, of another scheme or without anyone answering ends as an error
    /// with no bytes.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData(null)]
    [InlineData("bare-name.bin")]
    [InlineData("http://")]
    [InlineData("ftp://127.0.0.1/x")]
    [InlineData("/no/such/file")]
    [InlineData("http://127.0.0.1:1/nobody")]
    public void BadAddressesEndAsErrors(string? address)
    {
        var request = Done(new WebRequest(address!));
        Assert.NotEqual("", request.Error);
        Assert.Empty(request.Bytes);
    }

    /// <summary>
    /// A null error stands for any message. An answer without a length ends when the connection
    /// closes; a 404 keeps its body; one that promises 9 bytes and brings 5 loses its text but
    /// keeps its status; without a status line the status is 0.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello", "", "hello", 200)]
    [InlineData("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\nhello", "", "hello", 200)]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", "404 Not Found", "gone", 404)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhello", null, "", 200)]
    [InlineData("rubbish", null, "", 0)]
    public void AnswersOfServers(string answer, string? error, string text, int status)
    {
        // Port 0 lets the system choose a free one, which LocalEndpoint then names.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Task.Run(async () =>
        {
            // Leaving the task closes the connection, which is what ends or cuts the answer.
            using var client = await server.AcceptTcpClientAsync();
            await client.GetStream().ReadAtLeastAsync(new byte[4096], 1);
            await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(answer));
        });
        var request = Done(new WebRequest($"http://{server.LocalEndpoint}/"));
        if (error is null) Assert.NotEqual("", request.Error);
        else Assert.Equal(error, request.Error);
        Assert.Equal((text, status), (request.Text, request.Status));
    }

    [Fact]
    public void ProgressMovesUntilTheRequestIsCut()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var request = new WebRequest($"http://{server.LocalEndpoint}/");
        // Accepting returns only once the request has connected, so the constructor alone must
        // start it.
        using var client = server.AcceptTcpClient();
        client.GetStream().ReadExactly(new byte[4]);
        // Four of the eight promised bytes hold Progress at 0.5, and the open connection keeps the
        // request unfinished.
        client.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\nhalf"u8);
        Assert.True(SpinWait.SpinUntil(() => request.Progress == 0.5f, 120_000));
        Assert.False(request.IsDone);
        request.Dispose();
        // A disposed request still comes to its end, and disposing it again must do no harm.
        Done(request);
        Assert.Equal("Cancelled", request.Error);
        request.Dispose();
    }

    private static WebRequest Done(WebRequest request)
    {
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 120_000), "The request never ended.");
        return request;
    }
}

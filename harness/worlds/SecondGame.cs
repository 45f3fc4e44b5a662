using System.Reflection;
using System.Runtime.ExceptionServices;
using System.Runtime.Loader;
using System.Threading;

namespace Harness;

/// <summary>
/// A second whole game in the same process, with static state of its own: another player beside the first one. It works only
/// while the first game waits for it, a frame at a time.
/// </summary>
public sealed class SecondGame : IDisposable
{
    private readonly SemaphoreSlim turn = new(0), done = new(0);
    private readonly Thread thread;
    private readonly Type player;
    private Exception failure;
    private bool isEnding;

    /// <param name="player">Plays it: its method Play(settings, what to call before each frame) runs until the end.</param>
    /// <param name="settings">By which it finds the servers; by default as the first game does.</param>
    public SecondGame(Type player, GameWorld first, string[] settings = null)
    {
        this.player = new OwnAssemblies().LoadFromAssemblyPath(player.Assembly.Location).GetType(player.FullName!)!;
        settings ??= ["--login-address=" + first.Servers.Address, "--login-salt=" + Settings.LoginSalt];
        thread = new Thread(() => Run(settings)) { IsBackground = true, Name = nameof(SecondGame) };
        thread.Start();
        done.Wait();
    }

    /// <summary>One frame of the second game.</summary>
    public void Frame()
    {
        turn.Release();
        done.Wait();
        if (failure != null) ExceptionDispatchInfo.Throw(failure);
    }

    /// <summary>Calls a static method or property of its player, between two frames. Both games know the types of .NET, and no others.</summary>
    public object Ask(string member, params object[] arguments) => (player.GetMethod(member) ?? player.GetProperty(member).GetMethod).Invoke(null, arguments);

    public void Dispose()
    {
        isEnding = true;
        turn.Release();
        thread.Join();
    }

    private void Run(string[] settings)
    {
        try
        {
            player.GetMethod("Play").Invoke(null, BindingFlags.DoNotWrapExceptions, null, [settings, (Action)AwaitTurn], null);
        }
        catch (OperationCanceledException) when (isEnding) { }
        catch (Exception exception)
        {
            failure = exception;
        }
        done.Release();
    }

    private void AwaitTurn()
    {
        done.Release();
        turn.Wait();
        if (isEnding) throw new OperationCanceledException();
    }

    /// <summary>Loads the game again; libraries and .NET are shared.</summary>
    private sealed class OwnAssemblies() : AssemblyLoadContext(nameof(SecondGame))
    {
        private static readonly string[] names = ["Engine", "Framework", "Shared", "Client", "Content", "Servers", "Harness"];

        protected override Assembly Load(AssemblyName name) =>
            names.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll")) : null;
    }
}

/*
 * Feeds the packer content that the game could not load and checks that packing stops with a
 * message that leads to the culprit. The cases go through Refuses, which packs in a fresh world
 * and expects an InvalidOperationException that begins with the address and contains the reason.
 */
using Game.Content;

namespace FrameworkTests.Assets;

public class PackerTests
{
    [Fact]
    public void ContentThatTheGameCouldNotReadIsRefusedByItsAddress()
    {
        // The prefix has 13 characters, so 60 more make the 73 of the message.
        Refuses("xor/one/lamp/" + new string('x', 60), "73 characters", pack => pack.Add("xor/one/lamp/" + new string('x', 60), new Lamp()));
        Refuses("xor/one/lamp/größe", "ASCII", pack => pack.Add("xor/one/lamp/größe", new Lamp()));
        // First an unknown folder, then one level too many.
        Refuses("xor/two/lamp/a", "addresses read", pack => pack.Add("xor/two/lamp/a", new Lamp()));
        Refuses("xor/one/lamp/a/b", "addresses read", pack => pack.Add("xor/one/lamp/a/b", new Lamp()));
        Refuses("xor/one/M_saved/a", "there is no asset", pack => pack.Add("xor/one/M_saved/a", null));
        Refuses("xor/all/lamp/a", "two of the name", pack =>
        {
            pack.Add("xor/all/lamp/a", new Lamp());
            pack.Add("xor/all/lamp/a", new Lamp());
        });
        Refuses("xor/one/lamp/b", "also \"a\" in xor/one/lamp/a", pack =>
        {
            // One object under two addresses: the second is refused, and the message names the
            // first.
            var lamp = new Lamp();
            pack.Add("xor/one/lamp/a", lamp);
            pack.Add("xor/one/lamp/b", lamp);
        });
        Refuses("xor/one/lamp/a", "xor/one/lamp/a → xor/one/lamp/b → xor/one/lamp/c → xor/one/lamp/a", pack =>
        {
            // Builds the ring a → b → c → a. The message spells it out and ends where it began.
            var a = new Lamp();
            var b = a.Next = new Lamp();
            b.Next = new Lamp { Next = a };
            pack.Add("xor/one/lamp/a", a);
            pack.Add("xor/one/lamp/b", b);
            pack.Add("xor/one/lamp/c", b.Next);
        });
        Refuses("\"a\" in bundle \"xor/one/lamp/a\"", "Lantern.Unsaved is set but not marked", pack => pack.Add("xor/one/lamp/a", new Lantern { Unsaved = 1 }));
    }

    private static void Refuses(string address, string reason, Action<Pack> build)
    {
        using var world = new AssetWorld();
        string message = Assert.Throws<InvalidOperationException>(() => world.Pack(build)).Message;
        Assert.StartsWith(address, message);
        Assert.Contains(reason, message);
    }

    public class Lantern : DataAsset
    {
        /// <summary>
        /// Must stay unmarked: the last case above relies on a field that is set but would not be
        /// saved.
        /// </summary>
        public int Unsaved;
    }
}

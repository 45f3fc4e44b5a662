/*
 * Feeds the client raw bytes through a Peer and checks what it makes of them: whole messages,
 * pieces, many at once, broken ones and enciphered ones. On the wire a message is a length of four
 * bytes followed by that many bytes of MessagePack, enciphered if a cryptographer is set. Handling
 * shows in two ways, as a pong sets the server's clock and a ping makes the client send an answer.
 * Errors and closing show in the events of the peer.
 */
using Kyv;

namespace ClientTests.Net;

/// <summary>Messages on the wire, whole and broken.</summary>
public sealed class FramingTests : IDisposable
{
    private const string Key = "0123456789abcdef";
    private const string PongMessage = "92 93 0B0000 91CB40934A0000000000";

    private readonly Peer peer = new();

    public void Dispose() => peer.Dispose();

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
    /// <summary>
    /// The length counts the body without its own four bytes.
    /// </summary>
    private static byte[] Frame(string hex) => [.. BitConverter.GetBytes(Bytes(hex).Length), .. Bytes(hex)];

    // A pong that has been handled shows in the server's clock.
    private bool HasPong()
    {
        peer.Client.Poll();
        bool has = SVTime.GetNowTime() == 1234.5;
        // Has to be reset, or the next call would take this pong for a new one.
        SVTime.ResetSvTime();
        return has;
    }

    [Theory]
    [InlineData(null, "0B000000 92930A000091CA41F00000")]
    [InlineData(Key, "10000000 36761272FCD56CC76DD39990 33ACBC19")]
    public void PingIsSentAndReadInOneMessage(string key, string frame)
    {
        peer.Client.cryptographer = AesCryptographer.Create(CryptoType.Aes, key);
        peer.Client.CommonHandler.SendPing(30);
        Assert.Equal(frame.Replace(" ", ""), peer.Receive(Bytes(frame).Length));

        // The client answers the same ping.
        peer.Send(Bytes(frame));
        peer.Client.Poll();
        // Only the start is compared, as the rest of the answer depends on the clock. The plain
        // pong has 15 bytes, 19 with its length. Enciphered it fills a block of 16, so 20 bytes
        // arrive.
        Assert.StartsWith(key == null ? "0F00000092930B0000" : "10000000", peer.Receive(key == null ? 19 : 20));
    }

    [Fact]
    public void MessageMayComeInPieces()
    {
        var frame = Frame(PongMessage);
        // Tries all places for a cut, also those within the length. The connection stays the same,
        // so a byte left over or lost would spoil the next round.
        for (int cut = 1; cut < frame.Length; cut++)
        {
            peer.Send(frame.AsSpan(..cut));
            Assert.False(HasPong());
            peer.Send(frame.AsSpan(cut..));
            Assert.True(HasPong());
        }
        foreach (byte one in frame) peer.Send([one]);
        Assert.True(HasPong());
        Assert.Equal("", peer.TakeEvents());
    }

    [Fact]
    public void ManyMessagesMayComeAtOnce()
    {
        int pings = 0;
        peer.Client.onSend = () => pings++;
        var ping = Frame("92930A000091CA41F00000");
        var all = Enumerable.Repeat(ping, 300).SelectMany(bytes => bytes).ToArray();
        // Ends with 5 bytes of ping 301: its length and one byte of the body. They must wait in
        // the buffer while the 300 before them are answered.
        peer.Send([.. all, .. ping.AsSpan(..5)]);
        peer.Client.Poll();
        Assert.Equal(300, pings);
        peer.Send(ping.AsSpan(5..));
        peer.Client.Poll();
        Assert.Equal(301, pings);
    }

    /// <summary>
    /// Rows with null leave the text of the error open, but there must still be exactly one before
    /// "closed".
    /// </summary>
    [Theory]
    [InlineData("92 93 CD01910000 90", "MsgPack parse failed.")] // an index that nobody knows
    [InlineData("92 93 0B0000 91 A178", "MsgPack parse failed.")] // a text for a number
    [InlineData("92 93 0B0000 90", "MsgPack parse failed.")] // a field too few
    [InlineData("92 93 0BCE8000000000 91CB40934A0000000000", "MsgPack parse failed.")] // a number too large
    [InlineData("2A", "MsgPack parse failed.")]
    [InlineData("C1", null)] // no MessagePack
    [InlineData("92 93 0B0000 91CB40", null)] // cut, though as long as announced
    [InlineData("92 93 650000 95 9200A0 00 00 DD7FFFFFFF 90", null)] // a list longer than the message
    [InlineData("", null)]
    public void BrokenMessageEndsTheConnectionWithItsErrorAndNothingElse(string message, string error)
    {
        // The good pong arrives together with the broken message and must not be handled after it.
        peer.Send([.. Frame(message), .. Frame(PongMessage)]);
        Assert.Equal(2, peer.Events.Count);
        if (error != null) Assert.Equal(error, peer.Events[0]);
        Assert.Equal("closed", peer.Events[1]);
        Assert.False(peer.Client.connected);
        Assert.False(HasPong());

        // A new connection must start with an empty buffer, without the rest of the old one.
        peer.Connect();
        peer.Send(Frame(PongMessage));
        Assert.True(HasPong());
    }

    [Fact]
    public void FieldsOfANewerServerAreLeftOut()
    {
        // Two fields are announced where the client knows one. Too many are ignored, while too few
        // break the message.
        peer.Send(Frame("92 93 0B0000 92CB40934A0000000000 A178"));
        Assert.True(HasPong());
    }

    [Fact]
    public void AbsurdLengthEndsTheConnectionAtOnce()
    {
        peer.Send(Bytes("FFFFFFFF 00"));
        // Five bytes were sent, so the client judges by the length alone and does not wait for the
        // rest. The length is read as unsigned; otherwise it would be -1.
        Assert.Equal(["A message of 4294967295 bytes was announced.", "closed"], peer.Events);
    }

    [Fact]
    public void DeeplyNestedMessageIsJustABrokenOne()
    {
        // A reader that calls itself for each level could overflow the stack here, which .NET
        // can't catch: the whole test process would end.
        peer.Send(Frame(string.Concat(Enumerable.Repeat("91", 500_000)) + "00"));
        Assert.Equal("MsgPack parse failed., closed", peer.TakeEvents());
    }

    [Fact]
    public void WhatWasEncipheredWithAnotherKeyIsSkipped()
    {
        peer.Client.cryptographer = AesCryptographer.Create(CryptoType.Aes, "another key text");
        peer.Send(Bytes("10000000 36761272FCD56CC76DD3999033ACBC19"));
        // Four bytes are no whole block of 16, so this can't be deciphered with any key. Neither
        // message may close the connection, as the right key is tried on the same one below.
        peer.Send(Frame("00112233"));
        Assert.Equal("", peer.TakeEvents());

        peer.Client.cryptographer = AesCryptographer.Create(CryptoType.Aes, Key);
        peer.Send(Bytes("10000000 36761272FCD56CC76DD3999033ACBC19"));
        peer.Client.Poll();
        Assert.StartsWith("10000000", peer.Receive(20));
    }

    /// <summary>
    /// Create gives null instead of throwing, and a client without a cryptographer sends and reads
    /// plain messages. The last key is one character short of the 16 that the other tests use.
    /// </summary>
    [Theory]
    [InlineData(CryptoType.None, Key)]
    [InlineData(CryptoType.Aes, null)]
    [InlineData(CryptoType.Aes, "fifteen letters")]
    public void RoomWithoutAUsableKeyStaysPlain(CryptoType type, string key) => Assert.Null(AesCryptographer.Create(type, key));
}

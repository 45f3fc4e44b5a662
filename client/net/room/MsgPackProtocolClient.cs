using System.Buffers;
using System.Buffers.Binary;
using System.IO;
using System.Runtime.InteropServices;
using MessagePack;

namespace Kyv;

/// <summary>
/// Cuts the byte stream into messages: four bytes of length, lowest first, then the message, enciphered as a whole when
/// the connection has a cipher.
/// </summary>
public abstract class MsgPackProtocolClient : TcpByteStreamClient
{
    /// <summary>The longest message that is believed; a longer one is garbage and ends the connection.</summary>
    public const int MaxLength = 1 << 20;

    /// <summary>Null leaves the messages plain. To be set when a connection has opened; it ends with it.</summary>
    public AesCryptographer cryptographer;

    private const int PrefixSize = 4;

    private readonly ArrayBufferWriter<byte> sendStream = new(256);

    /// <summary>Reads one message and passes it on; false when it is none.</summary>
    protected abstract bool Unpack(ref MessagePackReader reader);

    protected void Send(CommonMsgPackGen.Header header, IPacketData data)
    {
        sendStream.ResetWrittenCount();
        Skip(PrefixSize);
        var packer = new MessagePackWriter(sendStream) { OldSpec = true }; // the rooms know no text with a length of one byte
        packer.WriteArrayHeader(2);
        header.index = data.Index;
        header.PackToMessage(ref packer);
        data.PackToMessage(ref packer);
        packer.Flush();

        int length = sendStream.WrittenCount - PrefixSize;
        if (cryptographer != null) Skip(AesCryptographer.BlockSize); // room for the padding
        var frame = MemoryMarshal.AsMemory(sendStream.WrittenMemory).Span;
        if (cryptographer != null && !cryptographer.Encrypt(frame[PrefixSize..], ref length)) return;
        BinaryPrimitives.WriteInt32LittleEndian(frame, length);
        Send(frame[..(PrefixSize + length)]);

        void Skip(int bytes)
        {
            sendStream.GetSpan(bytes);
            sendStream.Advance(bytes);
        }
    }

    protected override int OnReceiveStream(byte[] buffer, int size)
    {
        int offset = 0;
        while (size - offset >= PrefixSize)
        {
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(buffer.AsSpan(offset));
            if (length > MaxLength)
            {
                CatchException(new InvalidDataException($"A message of {length} bytes was announced."));
                return size;
            }
            if (size - offset - PrefixSize < length) break;

            var message = buffer.AsMemory(offset + PrefixSize, (int)length);
            offset += PrefixSize + message.Length;
            if (cryptographer != null && !cryptographer.Decrypt(ref message)) continue;
            if (TryUnpack(message) || WhyNot(message) is not { } error) continue;
            CatchException(error);
            return size;
        }
        return offset;
    }

    protected override void OnCloseReady()
    {
        cryptographer?.Dispose();
        cryptographer = null;
    }

    private bool TryUnpack(Memory<byte> message)
    {
        var reader = new MessagePackReader(message);
        try
        {
            return Unpack(ref reader);
        }
        catch (Exception exception) when (exception is MessagePackSerializationException or EndOfStreamException or OverflowException)
        {
            return false;
        }
    }

    // Reads the message again, as just any object. What was enciphered with another key may end early: that is let pass.
    private Exception WhyNot(Memory<byte> message)
    {
        var reader = new MessagePackReader(message);
        try
        {
            // Not reader.Skip() for all of it: it calls itself for each level, and a message can be a million levels deep.
            for (long items = 1; items > 0; items--)
            {
                if (reader.NextMessagePackType == MessagePackType.Array) items += reader.ReadArrayHeader();
                else if (reader.NextMessagePackType == MessagePackType.Map) items += 2L * reader.ReadMapHeader();
                else reader.Skip();
            }
            return new InvalidCastException("MsgPack parse failed.");
        }
        catch (EndOfStreamException) when (cryptographer != null)
        {
            return null;
        }
        catch (Exception exception)
        {
            return exception;
        }
    }
}

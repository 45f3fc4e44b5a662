using System.Buffers.Binary;
using System.IO;
using MessagePack;

namespace Kyv;

/// <summary>
/// Cuts a stream of bytes into the messages that <see cref="PacketWriter"/> wrote at the other end, and hands them on.
/// A message longer than <paramref name="maxLength"/> bytes is an error.
/// </summary>
public sealed class PacketReader(PacketReader.Unpacker unpack, int maxLength = 1 << 20)
{
    /// <summary>Reads one message. False if the bytes are none that it knows.</summary>
    public delegate bool Unpacker(ref MessagePackReader reader);

    /// <summary>
    /// Tells how many of the bytes are used up; the others must come again with the next ones. After an error the rest of the
    /// stream means nothing.
    /// </summary>
    public int Read(byte[] bytes, int size, AesCryptographer cipher, out Exception error)
    {
        error = null;
        int offset = 0;
        while (size - offset >= PacketWriter.PrefixSize)
        {
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(offset));
            if (length > maxLength)
            {
                error = new InvalidDataException($"A message of {length} bytes was announced.");
                return size;
            }
            if (size - offset - PacketWriter.PrefixSize < length) break;

            var message = bytes.AsMemory(offset + PacketWriter.PrefixSize, (int)length);
            offset += PacketWriter.PrefixSize + message.Length;
            if (cipher != null && !cipher.Decrypt(ref message)) continue;
            if (TryUnpack(message)) continue;
            error = FindFault(message, cipher != null);
            if (error != null) return size;
        }
        return offset;
    }

    private bool TryUnpack(Memory<byte> message)
    {
        var reader = new MessagePackReader(message);
        try
        {
            return unpack(ref reader);
        }
        catch (Exception exception) when (exception is MessagePackSerializationException or EndOfStreamException or OverflowException)
        {
            return false;
        }
    }

    // Reads the message again, as any object. A message enciphered with another key may end early, which is no fault.
    private static Exception FindFault(Memory<byte> message, bool isEnciphered)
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
        catch (EndOfStreamException) when (isEnciphered)
        {
            return null;
        }
        catch (Exception exception)
        {
            return exception;
        }
    }
}

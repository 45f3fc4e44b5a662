using System.Buffers;
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using MessagePack;

namespace Kyv;

/// <summary>
/// Writes packets as they travel: four bytes of length, lowest first, then header and data, enciphered as a whole when there
/// is a cipher.
/// </summary>
public sealed class PacketWriter
{
    public const int PrefixSize = 4;

    private readonly ArrayBufferWriter<byte> stream = new(256);
    private readonly CommonMsgPackGen.Header header = new();

    /// <summary>The bytes, which stay until the next packet is written.</summary>
    public ReadOnlySpan<byte> Write(PacketOwnerType ownerType, int ownerId, IPacketData data, AesCryptographer cipher)
    {
        stream.ResetWrittenCount();
        Skip(PrefixSize);
        var packer = new MessagePackWriter(stream) { OldSpec = true }; // the rooms know no text with a length of one byte
        packer.WriteArrayHeader(2);
        header.index = data.Index;
        header.owner_type = ownerType;
        header.owner_id = ownerId;
        header.PackToMessage(ref packer);
        data.PackToMessage(ref packer);
        packer.Flush();

        int length = stream.WrittenCount - PrefixSize;
        if (cipher != null) Skip(AesCryptographer.BlockSize); // room for the padding
        var frame = MemoryMarshal.AsMemory(stream.WrittenMemory).Span;
        cipher?.Encrypt(frame[PrefixSize..], ref length);
        BinaryPrimitives.WriteInt32LittleEndian(frame, length);
        return frame[..(PrefixSize + length)];
    }

    private void Skip(int bytes)
    {
        stream.GetSpan(bytes);
        stream.Advance(bytes);
    }
}

using System.Security.Cryptography;

namespace Kyv;

/// <summary>The cipher of a room: AES-128 in CBC mode, each message a chain of its own. The key is also the first block.</summary>
public sealed class AesCryptographer : IDisposable
{
    public const int BlockSize = 16;

    private readonly Chain encryption, decryption;
    private byte[] work = new byte[1024];

    private AesCryptographer(byte[] key)
    {
        using var rijndael = Aes.Create();
        rijndael.Padding = PaddingMode.None;
        encryption = new Chain(rijndael.CreateEncryptor(key, key), key);
        decryption = new Chain(rijndael.CreateDecryptor(key, key), key);
    }

    /// <summary>The cipher that a room asks for; null when it asks for none, or with a key that can't be one.</summary>
    public static AesCryptographer Create(CryptoType type, string key) =>
        type == CryptoType.Aes && key != null && Encoding.UTF8.GetByteCount(key) == BlockSize
            ? new AesCryptographer(Encoding.UTF8.GetBytes(key))
            : null;

    /// <summary>Enciphers the first <paramref name="size"/> bytes in place, which makes them up to a block more.</summary>
    public void Encrypt(Span<byte> bytes, ref int size)
    {
        int padding = BlockSize - size % BlockSize;
        bytes.Slice(size, padding).Fill((byte)padding);
        size += padding;
        bytes = bytes[..size];
        encryption.Restart(bytes);
        Transform(encryption, bytes);
        encryption.End(bytes);
    }

    /// <summary>Deciphers in place; false when the bytes were not written with this key.</summary>
    public bool Decrypt(ref Memory<byte> bytes)
    {
        var span = bytes.Span;
        if (span.Length == 0 || span.Length % BlockSize != 0) return false;
        Span<byte> last = stackalloc byte[BlockSize];
        span[^BlockSize..].CopyTo(last);
        Transform(decryption, span);
        decryption.Restart(span);
        decryption.End(last);

        int padding = span[^1];
        if (padding is 0 or > BlockSize || span[^padding..].ContainsAnyExcept((byte)padding)) return false;
        bytes = bytes[..^padding];
        return true;
    }

    public void Dispose()
    {
        encryption.Cipher.Dispose();
        decryption.Cipher.Dispose();
    }

    private void Transform(Chain chain, Span<byte> bytes)
    {
        if (work.Length < bytes.Length) work = new byte[int.Max(work.Length * 2, bytes.Length)];
        bytes.CopyTo(work);
        chain.Cipher.TransformBlock(work, 0, bytes.Length, work, 0);
        work.AsSpan(0, bytes.Length).CopyTo(bytes);
    }

    // The library starts a new chain only by making objects. So the old chain goes on with each message, and its last block is taken out
    // of the first block of the next one.
    private sealed class Chain(ICryptoTransform cipher, byte[] iv)
    {
        public readonly ICryptoTransform Cipher = cipher;

        private readonly byte[] last = [.. iv];

        public void Restart(Span<byte> firstBlock)
        {
            for (int i = 0; i < BlockSize; i++) firstBlock[i] ^= (byte)(last[i] ^ iv[i]);
        }

        public void End(Span<byte> enciphered) => enciphered[^BlockSize..].CopyTo(last);
    }
}

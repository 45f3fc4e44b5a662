using System.Security.Cryptography;
using System.Text;

namespace Kyv;

/// <summary>The cipher of a room: AES-128 in CBC mode, each message a chain of its own. The key is also the first block.</summary>
public sealed class AesCryptographer : IDisposable
{
    public const int BlockSize = 16;

    private readonly Aes rijndael = Aes.Create();
    private readonly byte[] iv;

    private AesCryptographer(byte[] key) => rijndael.Key = iv = key;

    /// <summary>The cipher that a room asks for; null when it asks for none, or with a key that can't be one.</summary>
    public static AesCryptographer Create(CryptoType type, string key) =>
        type == CryptoType.Aes && key != null && Encoding.UTF8.GetByteCount(key) == BlockSize
            ? new AesCryptographer(Encoding.UTF8.GetBytes(key))
            : null;

    /// <summary>Enciphers the first <paramref name="size"/> bytes in place, which makes them up to a block more.</summary>
    public bool Encrypt(Span<byte> bytes, ref int size)
    {
        bool isDone = rijndael.TryEncryptCbc(bytes[..size], iv, bytes, out int written);
        size = written;
        return isDone;
    }

    /// <summary>Deciphers in place; false when the bytes were not written with this key.</summary>
    public bool Decrypt(ref Memory<byte> bytes)
    {
        try
        {
            bytes = bytes[..rijndael.DecryptCbc(bytes.Span, iv, bytes.Span)];
            return true;
        }
        catch (CryptographicException)
        {
            return false;
        }
    }

    public void Dispose() => rijndael.Dispose();
}

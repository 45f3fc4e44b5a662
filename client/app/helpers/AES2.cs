using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Modes;
using Org.BouncyCastle.Crypto.Parameters;

namespace Game;

/// <summary>
/// Encrypts texts to Base64: Rijndael with 256-bit blocks and keys, CBC, zero padding. Equal texts
/// give equal ciphers, so that an enciphered name can be looked up.
/// </summary>
public static class AES2
{
    private const int BlockSize = 32;

    public static string EncryptRJ256(string plain) => EncryptRJ256(Settings.CipherKey, Settings.CipherIv, plain);
    public static string DecryptRJ256(string cipher) => DecryptRJ256(Settings.CipherKey, Settings.CipherIv, cipher);

    public static string EncryptRJ256(string key, string iv, string plain)
    {
        var bytes = Encoding.UTF8.GetBytes(plain);
        Array.Resize(ref bytes, (bytes.Length + BlockSize - 1) / BlockSize * BlockSize);
        return Convert.ToBase64String(Process(true, key, iv, bytes));
    }

    /// <summary>Empty when the text can't be decrypted.</summary>
    public static string DecryptRJ256(string key, string iv, string cipher)
    {
        var bytes = new byte[cipher.Length];
        if (!Convert.TryFromBase64String(cipher, bytes, out int length) || length % BlockSize != 0) return "";
        return Encoding.UTF8.GetString(Process(false, key, iv, bytes[..length])).Replace("\0", "");
    }

    private static byte[] Process(bool encipher, string key, string iv, byte[] bytes)
    {
        var chain = new CbcBlockCipher(new RijndaelEngine(BlockSize * 8));
        chain.Init(encipher, new ParametersWithIV(new KeyParameter(Encoding.UTF8.GetBytes(key)), Encoding.UTF8.GetBytes(iv)));
        var result = new byte[bytes.Length];
        for (int at = 0; at < bytes.Length; at += BlockSize) chain.ProcessBlock(bytes, at, result, at);
        return result;
    }
}

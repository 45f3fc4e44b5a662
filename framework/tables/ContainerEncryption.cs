/*
 * Applies a key to single cells by exclusive or, which undoes itself when repeated, so each
 * encryption method simply forwards to its decryption twin. Integer cells change only in their
 * lowest byte, because the key is widened with zeros. Tables already stored depend on this exact
 * scheme.
 */
namespace Quoll;

/// <summary>Combines stored cells with the one-byte key of their table. Encryption and decryption are the same.</summary>
public static class ContainerEncryption
{
    /// <summary>
    /// A stored cell equal to the key is false: with key 5, 5 gives false and 4 gives true.
    /// </summary>
    public static bool xorDecryptionToBoolean(int value, byte key) => (value ^ key) != 0;
    public static byte xorDecryptionToByte(byte value, byte key) => (byte)(value ^ key);
    /// <summary>
    /// The cast drops the widened sign bits, so negative cells survive: -2 with key 1 gives -1.
    /// </summary>
    public static short xorDecryptionToInt16(short value, byte key) => (short)(value ^ key);
    public static ushort xorDecryptionToUInt16(ushort value, byte key) => (ushort)(value ^ key);
    public static int xorDecryptionToInt32(int value, byte key) => value ^ key;
    public static uint xorDecryptionToUInt32(uint value, byte key) => value ^ key;
    /// <summary>
    /// With key 3, 256 becomes 259.
    /// </summary>
    public static long xorDecryptionToInt64(long value, byte key) => value ^ key;
    public static ulong xorDecryptionToUInt64(ulong value, byte key) => value ^ key;

    /// <summary>Floats are combined in each of their four bytes.</summary>
    public static float xorDecryptionToSingle(float value, byte key) =>
        BitConverter.Int32BitsToSingle(BitConverter.SingleToInt32Bits(value) ^ key * 0x01010101);

    public static byte xorEncryptionToByte(byte value, byte key) => xorDecryptionToByte(value, key);
    public static short xorEncryptionToInt16(short value, byte key) => xorDecryptionToInt16(value, key);
    public static ushort xorEncryptionToUInt16(ushort value, byte key) => xorDecryptionToUInt16(value, key);
    public static int xorEncryptionToInt32(int value, byte key) => xorDecryptionToInt32(value, key);
    public static uint xorEncryptionToUInt32(uint value, byte key) => xorDecryptionToUInt32(value, key);
    public static long xorEncryptionToInt64(long value, byte key) => xorDecryptionToInt64(value, key);
    public static ulong xorEncryptionToUInt64(ulong value, byte key) => xorDecryptionToUInt64(value, key);
    /// <summary>
    /// The key is repeated in all four bytes first, so 2 acts as 0x02020202.
    /// </summary>
    public static float xorEncryptionToSingle(float value, byte key) => xorDecryptionToSingle(value, key);
}

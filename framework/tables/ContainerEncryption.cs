namespace Quoll;

/// <summary>Combines stored cells with the one-byte key of their table. Each operation is its own inverse.</summary>
public static class ContainerEncryption
{
    public static bool xorDecryptionToBoolean(int value, byte key) => (value ^ key) != 0;
    public static short xorDecryptionToInt16(short value, byte key) => (short)(value ^ key);
    public static int xorDecryptionToInt32(int value, byte key) => value ^ key;
    public static long xorDecryptionToInt64(long value, byte key) => value ^ key;

    /// <summary>Floats are combined in each of their four bytes.</summary>
    public static float xorDecryptionToSingle(float value, byte key) =>
        BitConverter.Int32BitsToSingle(BitConverter.SingleToInt32Bits(value) ^ key * 0x01010101);
}

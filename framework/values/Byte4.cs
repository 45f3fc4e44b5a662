/*
 * Keeps 32 bits in the one field Int and derives each other view from it by shifts, masks or
 * reinterpretation, so writing through one view changes what the others read.
 */
namespace Quoll;

/// <summary>Four bytes that can be read and written as one number or two as well; the lowest byte comes first.</summary>
public struct Byte4
{
    public int Int;

    /// <summary>
    /// The bytes 1, 2, 3, 4 give 0x04030201. A w of 128 or more sets the sign bit and makes Int
    /// negative.
    /// </summary>
    public Byte4(byte x, byte y, byte z, byte w) => Int = x | y << 8 | z << 16 | w << 24;
    public Byte4(int v) => Int = v;
    public Byte4(uint v) => UInt = v;
    public Byte4(float v) => Float = v;

    public byte x { readonly get => (byte)Int; set => Int = Int & ~0xff | value; }
    public byte y { readonly get => (byte)(Int >> 8); set => Int = Int & ~0xff00 | value << 8; }
    public byte z { readonly get => (byte)(Int >> 16); set => Int = Int & ~0xff0000 | value << 16; }
    public byte w { readonly get => (byte)(Int >> 24); set => Int = Int & 0xffffff | value << 24; }
    /// <summary>
    /// Without the cast to ushort, a negative value would be sign-extended and overwrite the upper
    /// half, which belongs to short1.
    /// </summary>
    public short short0 { readonly get => (short)Int; set => Int = Int & ~0xffff | (ushort)value; }
    public short short1 { readonly get => (short)(Int >> 16); set => Int = Int & 0xffff | value << 16; }
    public uint UInt { readonly get => (uint)Int; set => Int = (int)value; }
    public float Float { readonly get => BitConverter.Int32BitsToSingle(Int); set => Int = BitConverter.SingleToInt32Bits(value); }

    public readonly Color32 ToColor32() => new(x, y, z, w);

    public void FromColor32(Color32 color) => this = new Byte4(color.R, color.G, color.B, color.A);
}

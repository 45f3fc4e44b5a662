namespace Quoll;

/// <summary>Reads fixed-point numbers straight from where a text lies.</summary>
public static class FpExtention
{
    public static Fp ToFp(this VariousCodeReader reader, int index, int length) => FpUtility.ToFp(reader, index, length);

    public static Fp ToFp(this ref AsciiString text, int index, int length, int encryption_key) => FpUtility.ToFp(ref text, index, length, encryption_key);
}

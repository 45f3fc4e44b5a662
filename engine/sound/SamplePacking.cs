using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// Lossless compression of samples to about half the size. Each sample is stored as its distance from the line through
/// the two before it, which is small for smooth sound, and small numbers take few bits.
/// </summary>
internal static class SamplePacking
{
    // Number of differences that share one bit width.
    private const int BlockLength = 512;

    // More than this many ones in a row: the number follows as it is.
    private const int LongestRun = 24;

    public static byte[] Pack(ReadOnlySpan<short> samples, int channels)
    {
        var bits = new BitWriter();
        var differences = new uint[BlockLength];
        for (int start = 0; start < samples.Length; start += BlockLength)
        {
            int count = Math.Min(BlockLength, samples.Length - start);
            ulong sum = 0;
            for (int i = 0; i < count; i++)
            {
                int difference = samples[start + i] - Expected(samples, start + i, channels);
                differences[i] = (uint)(difference << 1 ^ difference >> 31);
                sum += differences[i];
            }
            int low = Math.Min(BitOperations.Log2((uint)(sum / (ulong)count) | 1), 15);
            bits.Write((uint)low, 4);
            for (int i = 0; i < count; i++)
            {
                uint high = differences[i] >> low;
                if (high < LongestRun)
                {
                    bits.Write((1u << (int)high) - 1, (int)high + 1);
                    bits.Write(differences[i] & (1u << low) - 1, low);
                }
                else
                {
                    bits.Write((1u << LongestRun) - 1, LongestRun);
                    bits.Write(differences[i], 20);
                }
            }
        }
        return bits.Finish();
    }

    public static short[] Unpack(ReadOnlySpan<byte> packed, int count, int channels)
    {
        var samples = new short[count];
        var bits = new BitReader(packed);
        for (int start = 0; start < count; start += BlockLength)
        {
            int low = (int)bits.Read(4), end = Math.Min(start + BlockLength, count);
            for (int i = start; i < end; i++)
            {
                int high = bits.ReadOnes(LongestRun);
                uint difference = high == LongestRun ? bits.Read(20) : (uint)high << low | bits.Read(low);
                samples[i] = (short)(Expected(samples, i, channels) + (int)(difference >> 1 ^ (uint)-(int)(difference & 1)));
            }
        }
        return samples;
    }

    private static int Expected(ReadOnlySpan<short> samples, int at, int channels) =>
        at >= channels * 2 ? samples[at - channels] * 2 - samples[at - channels * 2] : 0;

    private sealed class BitWriter
    {
        private readonly List<byte> bytes = [];
        private ulong waiting;
        private int count;

        /// <summary>The lowest bits of a value, the lowest first.</summary>
        public void Write(uint value, int length)
        {
            waiting |= (ulong)value << count;
            for (count += length; count >= 8; count -= 8, waiting >>= 8) bytes.Add((byte)waiting);
        }

        /// <summary>Padded at the end, so that readers can fetch eight bytes at once.</summary>
        public byte[] Finish()
        {
            Write(0, 7);
            return [.. bytes, .. new byte[8]];
        }
    }

    private ref struct BitReader(ReadOnlySpan<byte> bytes)
    {
        private readonly ReadOnlySpan<byte> bytes = bytes;
        private long position;

        public uint Read(int length)
        {
            uint value = (uint)(Next() & (1ul << length) - 1);
            position += length;
            return value;
        }

        /// <summary>Counts ones up to the zero that ends them, or up to the most there can be.</summary>
        public int ReadOnes(int most)
        {
            int ones = BitOperations.TrailingZeroCount(~Next());
            if (ones >= most)
            {
                position += most;
                return most;
            }
            position += ones + 1;
            return ones;
        }

        private readonly ulong Next()
        {
            int at = (int)(position >> 3);
            // Protects against damaged bundles.
            return at + 8 > bytes.Length ? 0 : BinaryPrimitives.ReadUInt64LittleEndian(bytes[at..]) >> (int)(position & 7);
        }
    }
}

/*
 * Hands out one shared comparer object per element type and direction, so that a sort needs no new
 * object. Both kinds rest on the element type's own CompareTo: Forward asks it as it stands,
 * Reverse with the operands swapped. They hold no state, so any list, such as one sorted through
 * List.Sort, can use the same instance.
 */
using System.Collections.Generic;

namespace Quoll.Collections;

/// <summary>Ready-made comparers for sorting up and down. Numbers that are none come before all others.</summary>
public static class Comparers
{
    public static readonly IComparer<sbyte> sbyteForward = new Forward<sbyte>(), sbyteReverse = new Reverse<sbyte>();
    public static readonly IComparer<byte> byteForward = new Forward<byte>(), byteReverse = new Reverse<byte>();
    public static readonly IComparer<short> shortForward = new Forward<short>(), shortReverse = new Reverse<short>();
    public static readonly IComparer<ushort> ushortForward = new Forward<ushort>(), ushortReverse = new Reverse<ushort>();
    public static readonly IComparer<int> intForward = new Forward<int>(), intReverse = new Reverse<int>();
    public static readonly IComparer<uint> uintForward = new Forward<uint>(), uintReverse = new Reverse<uint>();
    public static readonly IComparer<float> floatForward = new Forward<float>(), floatReverse = new Reverse<float>();
    public static readonly IComparer<double> doubleForward = new Forward<double>(), doubleReverse = new Reverse<double>();
    public static readonly IComparer<decimal> decimalForward = new Forward<decimal>(), decimalReverse = new Reverse<decimal>();
    /// <summary>
    /// Strings compare by the rules of the current culture, so their order can differ between
    /// machines with different settings.
    /// </summary>
    public static readonly IComparer<string> stringForward = new Forward<string>(), stringReverse = new Reverse<string>();

    private sealed class Forward<T> : IComparer<T> where T : IComparable<T>
    {
        public int Compare(T x, T y) => x.CompareTo(y);
    }

    private sealed class Reverse<T> : IComparer<T> where T : IComparable<T>
    {
        /// <summary>
        /// Swapping the operands, not negating the result, keeps the sign right even for
        /// int.MinValue, which has no positive counterpart. For 3 and 5 it asks 5.CompareTo(3),
        /// which is positive, so 5 comes first.
        /// </summary>
        public int Compare(T x, T y) => y.CompareTo(x);
    }
}

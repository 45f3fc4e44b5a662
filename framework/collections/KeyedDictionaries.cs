/*
 * Binds the sorted-list dictionary to fixed key types by overriding its key comparison. The base
 * finds the run of entries with the key's hash, then calls KeyEquals on them until one matches.
 */
namespace Quoll.Collections;

// Dictionaries whose keys are values: they compare them directly.

/// <summary>Holds its entries in key order.</summary>
public class IntKeyDictionary<TValue> : Dictionary<int, TValue>
{
    public IntKeyDictionary() { }
    public IntKeyDictionary(int listCapacity) : base(listCapacity) { }
    /// <summary>
    /// An int is its own hash, so the first entry with an equal hash already matches.
    /// </summary>
    protected override bool KeyEquals(in int a, in int b) => a == b;
}

/// <summary>Holds the keys from 2147483648 on before the others.</summary>
public class UIntKeyDictionary<TValue> : Dictionary<uint, TValue>
{
    public UIntKeyDictionary() { }
    public UIntKeyDictionary(int listCapacity) : base(listCapacity) { }
    protected override bool KeyEquals(in uint a, in uint b) => a == b;
}

/// <summary>
/// The hash folds the upper half into the lower by exclusive or, so the list isn't in key order,
/// and different keys can share a hash: 0 and -1 both give 0.
/// </summary>
public class LongKeyDictionary<TValue> : Dictionary<long, TValue>
{
    public LongKeyDictionary() { }
    public LongKeyDictionary(int listCapacity) : base(listCapacity) { }
    protected override bool KeyEquals(in long a, in long b) => a == b;
}

public class ULongKeyDictionary<TValue> : Dictionary<ulong, TValue>
{
    public ULongKeyDictionary() { }
    public ULongKeyDictionary(int listCapacity) : base(listCapacity) { }
    protected override bool KeyEquals(in ulong a, in ulong b) => a == b;
}

public class AsciiStringKeyDictionary<TValue> : Dictionary<AsciiString, TValue>
{
    public AsciiStringKeyDictionary() { }
    public AsciiStringKeyDictionary(int listCapacity) : base(listCapacity) { }
    protected override bool KeyEquals(in AsciiString a, in AsciiString b) => a.Equals(in b);
}

namespace Quoll.Collections;

/// <summary>A list of ids or other plain values, found by the equality of their own type.</summary>
public class EquatableValueList<T> : List<T> where T : IEquatable<T>
{
    public EquatableValueList() { }
    public EquatableValueList(int capacity) : base(capacity) { }
    public EquatableValueList(T[] array) : base(array) { }

    protected override int FindIndex(in T v, int idx, int len) => datas.AsSpan(idx, len).IndexOf(v) is >= 0 and var at ? idx + at : -1;
}

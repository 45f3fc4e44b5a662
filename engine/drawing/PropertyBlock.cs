namespace Engine;

/// <summary>One value of a shader property: up to four numbers, an array of numbers, or a texture.</summary>
public partial record struct ShaderValue
{
    [Saved] public int Id;
    [Saved] public Vector4 Number;
    [Saved] public float[]? Numbers; // none or empty unless the property is an array
    [Saved] public Texture? Texture;
}

/// <summary>Values of shader properties: those of a material, or those that one renderer shows instead.</summary>
public sealed partial class PropertyBlock
{
    [Saved] internal ShaderValue[] Values = [];
    [Saved] internal int Count;

    public bool IsEmpty => Count == 0;

    public void Set(int id, float value) => At(id).Number = new Vector4(value, 0, 0, 0);
    public void Set(int id, Vector4 value) => At(id).Number = value;
    public void Set(int id, Color value) => At(id).Number = value.ToVector();
    public void Set(int id, Texture? value) => At(id).Texture = value;
    /// <summary>For an array in the shader: one, two, three or four numbers an element, as declared there.</summary>
    public void Set(int id, float[] values) => At(id).Numbers = values;

    public void Set(string name, Color value) => Set(PropertyId.Of(name), value);

    public bool TryGet(int id, out ShaderValue value)
    {
        int index = Find(id);
        value = index < 0 ? default : Values[index];
        return index >= 0;
    }

    public void Clear()
    {
        Array.Clear(Values, 0, Count);
        Count = 0;
    }

    public void CopyFrom(PropertyBlock other)
    {
        if (ReferenceEquals(this, other)) return;
        Clear();
        if (Values.Length < other.Count) Values = new ShaderValue[other.Values.Length];
        Array.Copy(other.Values, Values, other.Count);
        Count = other.Count;
    }

    internal int Find(int id)
    {
        for (int i = 0; i < Count; i++)
            if (Values[i].Id == id) return i;
        return -1;
    }

    private ref ShaderValue At(int id)
    {
        int index = Find(id);
        if (index < 0)
        {
            if (Count == Values.Length) Array.Resize(ref Values, Math.Max(4, Count * 2));
            index = Count++;
            Values[index] = new ShaderValue { Id = id };
        }
        return ref Values[index];
    }
}

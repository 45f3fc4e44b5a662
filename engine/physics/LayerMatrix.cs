namespace Engine;

/// <summary>Which layers interact. Other pairs neither collide nor trigger each other. Ray casts ignore this table.</summary>
public sealed class LayerMatrix
{
    private readonly uint[] masks = new uint[32];

    internal LayerMatrix() => Array.Fill(masks, uint.MaxValue);

    public bool this[int a, int b]
    {
        get => (masks[a & 31] >> (b & 31) & 1) != 0;
        set
        {
            uint bitA = 1u << (a & 31), bitB = 1u << (b & 31);
            masks[a & 31] = value ? masks[a & 31] | bitB : masks[a & 31] & ~bitB;
            masks[b & 31] = value ? masks[b & 31] | bitA : masks[b & 31] & ~bitA;
        }
    }
}

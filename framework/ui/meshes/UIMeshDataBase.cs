namespace Quoll;

/// <summary>The shape of a UI element as an asset. Its computed values are kept until something changes.</summary>
public abstract partial class UIMeshDataBase : DataAsset, IMeshDrawer
{
    /// <summary>The authored data must be read again.</summary>
    protected bool isDirty = true;

    protected Color lastColor;

    public System.Collections.Generic.List<UIVertex> verts { get; set; }
    public System.Collections.Generic.List<int> indices { get; set; }

    /// <summary>To be called when the authored data has changed.</summary>
    public void Dirty() => isDirty = true;

    public virtual void Clear() => Clean();

    /// <summary>Forgets all that was worked out.</summary>
    public virtual void Clean()
    {
        isDirty = false;
        lastColor = Color.Clear;
        (verts, indices) = (null, null);
    }

    public abstract bool IsValid();
    public abstract void Draw(UIMeshBuilder toFill, Color color, UITransform rectTransform);

    protected override void OnEnabled() => Dirty();

    protected void AddVertices(List<UIVertex> from, Color color)
    {
        for (int i = 0; i < from.count; i++)
        {
            var vertex = from.datas[i];
            var own = vertex.Color;
            if (color != Color.White) vertex.Color = new Color32((byte)(own.R * color.R), (byte)(own.G * color.G), (byte)(own.B * color.B), (byte)(own.A * color.A));
            verts.Add(vertex);
        }
    }

    protected void Append(UIMeshBuilder toFill)
    {
        if (verts is not null && indices is not null) toFill.Add(verts, indices);
    }
}

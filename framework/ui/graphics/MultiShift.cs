namespace Quoll;

/// <summary>Draws copies of a graphic under it, each moved and in a colour of its own: shadows in several layers.</summary>
public partial class MultiShift : MeshEffect
{
    /// <summary>From the lowest to the highest.</summary>
    [Saved] public Data[] shifts;

    [Saved] private Vector2 m_OffsetScale = Vector2.One;
    [Saved] private Color32 m_BaseColor = new(0, 0, 0);
    [Saved] private bool m_UseGraphicAlpha = true;

    /// <summary>The combined alpha of all groups above; -1 while it is unknown.</summary>
    private float canvasGroupAlpha = -1;

    [Saved]
    public partial struct Data
    {
        public Vector2 offset;
        public Color32 color;
    }

    public Vector2 offsetScale { get => m_OffsetScale; set => Set(ref m_OffsetScale, value); }

    /// <summary>Multiplied with the colour of each copy.</summary>
    public Color32 baseColor { get => m_BaseColor; set => Set(ref m_BaseColor, value); }

    public bool useGraphicAlpha { get => m_UseGraphicAlpha; set => Set(ref m_UseGraphicAlpha, value); }

    public override void ModifyMesh(UIMeshBuilder mesh)
    {
        if (!ActiveAndEnabled || shifts is not { Length: > 0 } || canvasGroupAlpha == 0) return;
        var all = Temporary.uiVertexStandardList;
        all.EnsureCapacity(mesh.IndexCount * (shifts.Length + 1));
        int alpha = GetAlpha();
        foreach (var shift in shifts)
        {
            var offset = (shift.offset * m_OffsetScale).ToVector3();
            var color = Multiply(m_BaseColor with { A = (byte)alpha }, shift.color);
            foreach (int index in mesh.Indices)
            {
                var vertex = mesh[index];
                vertex.Position += offset;
                vertex.Color = color;
                all.Add(vertex);
            }
        }
        foreach (int index in mesh.Indices) all.Add(mesh[index]);
        mesh.SetTriangles(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(all));
        all.Clear();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        canvasGroupAlpha = -1;
    }

    protected override void OnCanvasGroupChanged()
    {
        base.OnCanvasGroupChanged();
        float alpha = 1;
        for (var at = Transform; at != null; at = at.Parent)
        {
            var group = at.Owner.Get<CanvasGroup>();
            if (group == null || !group.Enabled) continue;
            alpha *= group.Alpha;
            if (group.IgnoresParents) break;
        }
        Set(ref canvasGroupAlpha, alpha);
    }

    // While the whole fades, copies show through each other. The more copies there are, the faster they fade.
    private int GetAlpha()
    {
        float alpha = m_BaseColor.A, fade = canvasGroupAlpha;
        if (fade is >= 0 and < 1) alpha = (int)((fade * 0.075f + MathF.Pow(fade, 0.5f * shifts.Length) * 0.925f) * alpha);
        return m_UseGraphicAlpha ? (int)alpha * (byte)(Graphic.Color.A * 255) / 255 : (int)alpha;
    }

    private static Color32 Multiply(Color32 a, Color32 b) =>
        new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));

    private void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        SetDirty();
    }
}

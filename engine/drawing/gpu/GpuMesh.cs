using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The graphics card's copy of a mesh or of a canvas's picture.</summary>
internal sealed unsafe class GpuMesh
{
    private readonly uint vertexArray = Gpu.GL.GenVertexArray(), vertices = Gpu.GL.GenBuffer(), indices = Gpu.GL.GenBuffer();
    private uint skin;
    private bool laidOut;

    /// <summary>Before it is first drawn. Gives about how many bytes it has.</summary>
    public static int Upload(Mesh mesh)
    {
        Bind(mesh);
        return mesh.Vertices.Length * sizeof(MeshVertex) + mesh.Indices.Length * sizeof(int);
    }

    /// <summary>Brings the copy up to date and makes it the one that is drawn.</summary>
    public static void Bind(Mesh mesh)
    {
        var copy = mesh.Gpu ??= new GpuMesh();
        Gpu.BindVertexArray(copy.vertexArray);
        if (mesh.VerticesChanged)
        {
            // A mesh that has changed once will probably change again.
            copy.Upload(copy.vertices, mesh.Vertices, copy.laidOut);
            if (!copy.laidOut) VertexLayout.OfMesh();
            copy.laidOut = true;
            if (mesh.Skin.Length > 0)
            {
                if (copy.skin == 0) copy.skin = Gpu.GL.GenBuffer();
                copy.Upload(copy.skin, mesh.Skin, false);
                VertexLayout.OfSkin();
            }
            mesh.VerticesChanged = false;
        }
        if (mesh.IndicesChanged)
        {
            copy.UploadIndices(mesh.Indices);
            mesh.IndicesChanged = false;
        }
    }

    public static void Bind(CanvasDrawing canvas)
    {
        var copy = canvas.Gpu ??= new GpuMesh();
        Gpu.BindVertexArray(copy.vertexArray);
        if (!canvas.IsChanged) return;
        copy.Upload(copy.vertices, canvas.Vertices.AsSpan(0, canvas.VertexCount), true);
        if (!copy.laidOut) VertexLayout.OfCanvas();
        copy.laidOut = true;
        copy.UploadIndices(canvas.Indices.AsSpan(0, canvas.IndexCount));
        canvas.IsChanged = false;
    }

    /// <summary>Uploads and binds new triangles, for meshes that change every frame.</summary>
    public void Fill(ReadOnlySpan<MeshVertex> corners, ReadOnlySpan<int> triangles)
    {
        Gpu.BindVertexArray(vertexArray);
        Upload(vertices, corners, often: true);
        if (!laidOut) VertexLayout.OfMesh();
        laidOut = true;
        UploadIndices(triangles);
    }

    public void Delete()
    {
        if (!Gpu.IsOpen) return;
        Gpu.BindVertexArray(0);
        Gpu.GL.DeleteVertexArray(vertexArray);
        Gpu.GL.DeleteBuffer(vertices);
        Gpu.GL.DeleteBuffer(indices);
        if (skin != 0) Gpu.GL.DeleteBuffer(skin);
    }

    private void Upload<T>(uint buffer, ReadOnlySpan<T> data, bool often) where T : unmanaged
    {
        Gpu.GL.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        Gpu.GL.BufferData(BufferTargetARB.ArrayBuffer, data, often ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw);
    }

    private void UploadIndices(ReadOnlySpan<int> data)
    {
        Gpu.GL.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Gpu.GL.BufferData(BufferTargetARB.ElementArrayBuffer, data, BufferUsageARB.StaticDraw);
    }
}

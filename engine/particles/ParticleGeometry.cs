/*
 * Writes the live particles of a ParticleSystem into one mesh in world space, and estimates their
 * bounds. The system's Shape calls Build with the camera last given to Prepare: Build has MakeRoom
 * fit the mesh, writes a square or a copy of ParticleMesh for each particle, then all indices.
 * Corners are already in the world, which is why the system's Placement is the identity. The mesh
 * comes from SpareMeshes and is held until Release.
 */
namespace Engine;

/// <summary>Makes the triangles of a system's particles for one camera.</summary>
internal sealed class ParticleGeometry
{
    private static readonly int[] squareIndices = [0, 1, 2, 2, 3, 0];

    private Mesh? filled;

    /// <summary>The particles as they were last built; null when there are none.</summary>
    public Mesh? Mesh => filled;

    /// <summary>Returns the mesh to the pool.</summary>
    public void Release() => SpareMeshes.Return(ref filled);

    public Bounds BoundsOf(ParticleSystem system)
    {
        var particles = system.Particles;
        if (particles.Length == 0) return new Bounds(system.Transform.Position, default);
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        float size = 0;
        foreach (ref readonly var particle in particles)
        {
            min = Vector3.Min(min, particle.Position);
            max = Vector3.Max(max, particle.Position);
            size = Math.Max(size, particle.Size);
        }
        var bounds = Bounds.FromCorners(min, max);
        // Particles that follow their object have local places, so the box and the size are
        // brought to the world before the margin is added.
        if (!system.InWorld)
        {
            bounds = bounds.Transformed(system.Transform.LocalToWorld);
            size *= ScaleOf(system);
        }
        // How far a particle of size 1 reaches from its place. Half the diagonal of a square is
        // about 0.71; a mesh counts with the offset of its bounds.
        float margin = system.ParticleMesh is { } mesh && mesh != null ? mesh.Bounds.Center.Length() + mesh.Bounds.Extents.Length() : 0.75f;
        return bounds with { Extents = bounds.Extents + new Vector3(size * Math.Max(margin, system.Length)) };
    }

    public void Build(ParticleSystem system, Camera camera)
    {
        // Whatever compares equal to null becomes a real null here, since the `is null` tests
        // below bypass any == operator.
        var mesh = system.ParticleMesh == null ? null : system.ParticleMesh;
        var particles = system.Particles;
        int corners = mesh is null ? 4 : mesh.Vertices.Length;
        var triangles = mesh is null ? squareIndices : mesh.Indices;
        MakeRoom(system);
        var vertices = filled.RefillVertices(particles.Length * corners);

        var toWorld = system.InWorld ? Matrix4x4.Identity : system.Transform.LocalToWorld;
        float scale = system.InWorld ? 1 : ScaleOf(system);
        var view = camera.Transform;
        Vector3 right = view.Right, up = view.Up, back = -view.Forward;
        for (int i = 0; i < particles.Length; i++)
        {
            ref readonly var particle = ref particles[i];
            // 0 at birth and near 1 at the end: with 1.5 of 5 seconds left it is 0.7.
            float age = 1 - particle.Remaining / particle.Lifetime;
            float size = particle.Size * scale * (system.SizeOverLife?.At(age) ?? 1);
            Color32 color = system.ColorOverLife is { } colors ? particle.Color * colors.At(age) : particle.Color;
            var place = Vector3.Transform(particle.Position, toWorld);
            var into = vertices.Slice(i * corners, corners);
            if (mesh is not null)
            {
                Turn(system, particle, out var x, out var y, out var z);
                PutMesh(into, mesh.Vertices, place, x * size, y * size, z * size, color);
                continue;
            }
            switch (system.Facing)
            {
                case ParticleFacing.Camera:
                    // Turns the edges within the camera's plane: at 90 degrees the right edge
                    // points up and the up edge left.
                    var (sin, cos) = MathF.SinCos(particle.Rotation.Z * (MathF.PI / 180));
                    PutSquare(into, place, (right * cos + up * sin) * size, (up * cos - right * sin) * size, back, color);
                    break;
                case ParticleFacing.Velocity:
                    var along = Vectors.Normalize(Vector3.TransformNormal(particle.Velocity, toWorld));
                    if (along == Vector3.Zero) along = up;
                    // At right angles to both the way and the line of sight, so the square turns
                    // about its way toward the camera.
                    var across = Vectors.Normalize(Vector3.Cross(along, view.Position - place));
                    PutSquare(into, place, across * size, along * (size * system.Length), back, color);
                    break;
                default:
                    Turn(system, particle, out var side, out var top, out var front);
                    PutSquare(into, place, side * size, top * size, -front, color);
                    break;
            }
        }
        var indices = filled.RefillTriangles(particles.Length * triangles.Length);
        // Shifts the indices past the corners of earlier particles: the third square, i = 2, gets
        // 8, 9, 10, 10, 11, 8.
        for (int i = 0, at = 0; i < particles.Length; i++)
            foreach (int index in triangles) indices[at++] = index + i * corners;
    }

    /// <summary>Takes a mesh for all particles that the system will have. One that grew with them would leave its arrays as garbage.</summary>
    [MemberNotNull(nameof(filled))]
    public void MakeRoom(ParticleSystem system)
    {
        var mesh = system.ParticleMesh;
        int count = Math.Max(system.Particles.Length, system.UsualMost);
        if (mesh == null) SpareMeshes.Fit(ref filled, count * 4, count * squareIndices.Length);
        else SpareMeshes.Fit(ref filled, count * mesh.Vertices.Length, count * mesh.Indices.Length);
    }

    /// <summary>
    /// Size is a single number, so the largest axis stands for all: a scale of (1, -3, 2) gives 3.
    /// </summary>
    private static float ScaleOf(ParticleSystem system)
    {
        var scale = Vector3.Abs(system.Transform.WorldScale);
        return Math.Max(scale.X, Math.Max(scale.Y, scale.Z));
    }

    /// <summary>
    /// Meshes come here whatever their facing. Only Object adds the object's rotation, so with
    /// Camera or Velocity a mesh turns as with World.
    /// </summary>
    private static void Turn(ParticleSystem system, in Particle particle, out Vector3 x, out Vector3 y, out Vector3 z)
    {
        var turn = Rotation3.Euler(particle.Rotation);
        if (system.Facing == ParticleFacing.Object) turn = system.Transform.Rotation * turn;
        x = Vector3.Transform(Vector3.UnitX, turn);
        y = Vector3.Transform(Vector3.UnitY, turn);
        z = Vector3.Transform(Vector3.UnitZ, turn);
    }

    /// <summary>
    /// Takes whole edges and halves them, so a size of 2 reaches 1 to each side. The corners go
    /// round in the order that squareIndices expects.
    /// </summary>
    private static void PutSquare(Span<MeshVertex> into, Vector3 center, Vector3 right, Vector3 up, Vector3 normal, Color32 color)
    {
        right *= 0.5f;
        up *= 0.5f;
        into[0] = new MeshVertex(center - right - up, normal, color, new Vector2(0, 0));
        into[1] = new MeshVertex(center - right + up, normal, color, new Vector2(0, 1));
        into[2] = new MeshVertex(center + right + up, normal, color, new Vector2(1, 1));
        into[3] = new MeshVertex(center + right - up, normal, color, new Vector2(1, 0));
    }

    private static void PutMesh(Span<MeshVertex> into, ReadOnlySpan<MeshVertex> from, Vector3 place, Vector3 x, Vector3 y, Vector3 z, Color32 color)
    {
        Color tint = color;
        for (int i = 0; i < into.Length; i++)
        {
            ref readonly var corner = ref from[i];
            var (p, n) = (corner.Position, corner.Normal);
            // The axes carry the particle's size, which a corner's place needs but its normal must
            // lose again.
            into[i] = new MeshVertex(place + x * p.X + y * p.Y + z * p.Z, Vectors.Normalize(x * n.X + y * n.Y + z * n.Z),
                (Color)corner.Color * tint, corner.UV);
        }
    }
}

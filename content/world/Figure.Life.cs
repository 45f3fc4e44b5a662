namespace Game.Content;

// Parts that move by themselves
public sealed partial class Figure
{
    /// <summary>Lets hair, scarves and tails swing.</summary>
    private void AddSwingers()
    {
        var used = new HashSet<int>();
        foreach (var weights in Body.Mesh.Skin) used.Add(weights.Bone0);
        for (int i = 0; i < bones.Length; i++)
        {
            var bone = Skeleton.Bones[i];
            if (!bone.Swings || Skeleton.Bones[bone.Parent].Swings || !used.Contains(i + 1)) continue;
            var swinger = bones[i].Add<SwingerRoot>();
            // The chains are too short for gravity. Tails get a force of their own.
            (swinger.enableGravity, swinger.force) = (false, bone.Name == "tail1" ? Vector3.Zero : new Vector3(0, -0.1f, 0));
            swinger.stiffness = 0.16f;
            swinger.drag = 0.24f;
            swinger.radius = 0.02f;
            swinger.colliders = [Round(bones[bone.Parent])];
        }
    }

    /// <summary>A collider for hair and scarves: the head, or the back.</summary>
    private static SwingerSphereCollider Round(Transform bone)
    {
        var collider = bone.Owner.Get<SwingerSphereCollider>();
        if (collider != null) return collider;
        var (radius, middle) = bone.Name switch { "head" => (0.18f, 0.19f), "spine" => (0.1f, 0.12f), _ => (0.07f, 0) };
        collider = bone.Add<SwingerSphereCollider>();
        collider.datas = [new() { transform = bone, radius = radius, offsets = [new Vector3(0, middle, 0)] }];
        return collider;
    }

    /// <summary>The calm face, whose eyes close for a moment every few seconds; nobody blinks in time with another.</summary>
    private SceneObject AddBlinking(string name, Model face)
    {
        var head = AddTo(Bone("head"), "face_calm");
        var renderer = head.Add<SkinnedMeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (WorldMeshes.From(face, "face_calm"), WorldMaterials.Figure);
        renderer.Shapes = [Closed(renderer.Mesh)];
        head.Add<BlinkScript>().blinkPause = 2.6f + ModelBuilder.Seed(name) % 100 / 50f;
        return head;
    }

    /// <summary>Closes the eyes: flattens all their parts at the height where the lids meet.</summary>
    private static BlendShape Closed(Mesh face)
    {
        const float lids = 0.155f, lowest = 0.12f, highest = 0.212f;
        var corners = new List<int>();
        var moves = new List<Vector3>();
        for (int i = 0; i < face.Vertices.Length; i++)
        {
            var place = face.Vertices[i].Position;
            if (MathF.Abs(place.X) is < 0.055f or > 0.122f || place.Y is < lowest or > highest) continue;
            corners.Add(i);
            moves.Add(new Vector3(0, (lids - place.Y) * 0.86f, 0));
        }
        return new BlendShape { Corners = [.. corners], Moves = [.. moves] };
    }
}

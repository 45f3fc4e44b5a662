/*
 * Draws a camera's sorted DrawList into a render target, then the canvases that lie over
 * everything, and compiles shader forms ahead of use. Draw runs the shadow pass first, then
 * uploads the camera's frame values, walks the list and runs the camera's command lists after the
 * opaque items and at the end. Nearly all of this goes through Prepare, which skips the setup when
 * material, block and skinning equal those of the last draw. That memory is only right while
 * nothing else changes the card's state, so code that does so calls Forget. Command lists may
 * leave another target and view behind, which Return undoes.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Turns what a camera sees into calls to the graphics card.</summary>
internal sealed class CameraRenderer
{
    private readonly ShadowMap shadows = new();
    private readonly SmallMeshes small = new();
    private readonly PropertyBlock canvasValues = new();
    private readonly TemporaryTextures temporaries = new();
    private readonly List<CanvasDrawing> overlays = [];
    private readonly Mesh square = Square(), squareWithBones = Square();
    /// <summary>
    /// The values of the camera being drawn. Other views and shadow settings are uploaded from
    /// changed copies, so uploading this again restores the camera's view.
    /// </summary>
    private FrameValues frame;
    /// <summary>
    /// True while the uploaded view is one set by Upload instead of the camera's. It tells Return
    /// whether binding the target is enough.
    /// </summary>
    private bool flat;

    // The state of the last draw. The next draw with the same state only needs its transform.
    private GpuProgram? program;
    /// <summary>
    /// These are compared by reference in Prepare; null here means that the next draw must set
    /// everything.
    /// </summary>
    private Material? material;
    private PropertyBlock? block;
    private bool skinned;

    public CameraRenderer()
    {
        // One entry for each of the square's four corners, so that WarmUp can draw with the
        // skinned form of a shader.
        squareWithBones.SetSkin(new BoneWeights[4]);
        // Drivers recompile a shader when it gets its first shadow map, so one is bound from the start.
        shadows.Begin(Matrix4x4.Identity, 16);
        shadows.End();
    }

    public void Draw(Camera camera, DrawList list, RenderTexture target)
    {
        // The shadow pass comes before the target is bound and before the frame values are made,
        // because it draws elsewhere and FrameValues.Of takes the matrix it leaves. A light whose
        // layer the camera's mask leaves out casts no shadows here.
        if (list.ReadsShadows && Light.Main is { ShadowSize: > 0 } light && (camera.CullingMask & 1 << light.Owner.Layer) != 0)
            shadows.Draw(light, camera.CullingMask, list, this);
        else shadows.Skip();

        GpuTarget.Of(target).Bind();
        switch (camera.ClearMode)
        {
            case ClearMode.Sky or ClearMode.Color: Gpu.Clear(camera.Background); break;
            case ClearMode.Depth: Gpu.Clear(null); break;
        }
        frame = FrameValues.Of(camera, shadows.Matrix);
        frame.Upload();
        flat = false;
        Forget();

        bool opaqueDone = false;
        for (int i = 0; i < list.Count; i++)
        {
            ref readonly var item = ref list[i];
            // The list is sorted by render queue only within a sorting layer and order, so an
            // opaque item can still follow. The flag makes the commands run once, before the first
            // item past the opaque queues.
            if (!opaqueDone && item.Material.RenderQueue > RenderQueue.LastOpaque)
            {
                opaqueDone = true;
                Run(camera, CameraEvent.AfterOpaque, target);
                // The commands may have bound another target or uploaded another view.
                Return(target);
            }
            if (item.Canvas is { } canvas) Draw(canvas, item.Batch, item.Material);
            else if (SmallMeshes.CountFrom(list, i) is > 1 and var count)
            {
                // The whole run is drawn with this one material and without a block. Its placement
                // is the identity, as one draw call has no room for a transform per mesh.
                Prepare(item.Material, null, false);
                program!.SetPlacement(Matrix4x4.Identity);
                Gpu.Draw(0, small.Bind(list, i, count));
                // The loop adds the last step itself: a run of 3 that starts at item 5 moves i to
                // 7, and the next item is 8.
                i += count - 1;
            }
            else if (item.Renderer is { } renderer) Draw(renderer, item);
            else Draw(square, item.Material, Matrix4x4.Identity, null);
        }
        // A list without transparent items never reached the switch in the loop, yet the commands
        // for this moment must still run.
        if (!opaqueDone) Run(camera, CameraEvent.AfterOpaque, target);
        Run(camera, CameraEvent.AfterEverything, target);
    }

    /// <summary>Makes a target black, where no camera clears it: else each frame would be drawn over the last.</summary>
    public static void Clear(RenderTexture target)
    {
        GpuTarget.Of(target).Bind();
        Gpu.Clear(Color.Black);
    }

    /// <summary>Canvases that lie over everything, in pixels of the screen.</summary>
    public void DrawOverlays(List<CanvasDrawing> canvases, RenderTexture target)
    {
        GpuTarget.Of(target).Bind();
        var pixels = Camera.Orthographics(target.Width, target.Height, -1000, 1000);
        // Moves the origin to the lower left corner. With a width of 1920, x = 0 becomes -960 and
        // then -1 in clip space, and x = 1920 becomes 1.
        Upload(Matrix4x4.CreateTranslation(-target.Width / 2f, -target.Height / 2f, 0) * pixels, target);
        overlays.Clear();
        foreach (var canvas in canvases)
        {
            if (!canvas.Overlay) continue;
            // Insertion from the end, past strictly greater entries only, so canvases with equal
            // layer and order keep the order in which they came.
            int place = overlays.Count;
            while (place > 0 && (overlays[place - 1].SortingLayer, overlays[place - 1].SortingOrder).CompareTo((canvas.SortingLayer, canvas.SortingOrder)) > 0) place--;
            overlays.Insert(place, canvas);
        }
        foreach (var canvas in overlays)
            for (int i = 0; i < canvas.Batches.Count; i++)
                if (canvas.Batches[i].Material is { } m && m != null) Draw(canvas, i, m);
    }

    public void DrawShadow(Renderer renderer)
    {
        if (renderer.Shape is not { } mesh) return;
        // The first material alone decides: if its shader writes no depth, the renderer casts no
        // shadow, whatever its other materials are.
        if (renderer.DrawnMaterials is [{ } first, ..] && first != null && ShaderOf(first).DepthWrite)
            DrawShadow(mesh, first, renderer.Bones, renderer.Placement);
    }

    private static void DrawShadow(Mesh mesh, Material m, ReadOnlySpan<Matrix4x4> bones, in Matrix4x4 placement)
    {
        // Bypasses Prepare and leaves the remembered state untouched, so Forget must be called
        // before the next normal draw.
        var shadow = GpuProgram.Of(ShaderOf(m), m.KeywordBits, bones.Length > 0, shadow: true);
        shadow.Use();
        shadow.SetValues(null, m.Values);
        if (bones.Length > 0) shadow.SetBones(bones);
        else shadow.SetPlacement(placement);
        GpuMesh.Bind(mesh);
        Gpu.Draw(0, mesh.Indices.Length);
    }

    /// <summary>
    /// Compiles one form of a material's shader and draws with it once, unseen: the first real use would hold up the
    /// frame. False when all are ready that the material may need.
    /// </summary>
    public bool WarmUp(Material fresh, RenderTexture target)
    {
        if (fresh.Shader is not { } shader || shader == null) return false;
        // A lit material may belong to a character with bones, and may cast shadows.
        bool isSolid = shader.ReadsShadows && fresh.RenderQueue <= RenderQueue.LastOpaque;
        // Bit 0 of the form is shadow and the higher one bones: 0 plain, 1 shadow, 2 bones, 3
        // bones with shadow. Each call compiles at most one and returns true, so the caller
        // repeats until false.
        for (int form = 0; form < (isSolid ? 4 : 1); form++)
        {
            bool withBones = form > 1, shadow = form % 2 == 1;
            if (GpuProgram.IsKnown(shader, fresh.KeywordBits, withBones, shadow)) continue;
            Gpu.GL.Enable(EnableCap.ScissorTest);
            // An empty scissor rectangle rejects every pixel, so the draw uses the program without
            // changing the picture.
            Gpu.GL.Scissor(0, 0, 0, 0);
            if (shadow) shadows.Begin(Matrix4x4.Identity, Light.Main is { } light ? light.ShadowResolution : shadows.Resolution);
            else GpuTarget.Of(target).Bind();
            Forget();
            var mesh = withBones ? squareWithBones : square;
            if (shadow) DrawShadow(mesh, fresh, withBones ? [Matrix4x4.Identity] : default, Matrix4x4.Identity);
            else
            {
                Prepare(fresh, null, withBones);
                GpuMesh.Bind(mesh);
                Gpu.Draw(0, 6);
            }
            if (shadow) shadows.End();
            Gpu.GL.Disable(EnableCap.ScissorTest);
            return true;
        }
        return false;
    }

    private void Draw(Renderer renderer, in DrawItem item)
    {
        // An empty block counts as none, so that neighbours with the same material still match in
        // Prepare.
        var own = renderer.Block is { IsEmpty: false } set ? set : null;
        // Turns shadows off for this renderer alone; the camera's own values are uploaded again
        // after the draw.
        if (!renderer.ReceivesShadow && shadows.Matrix != ShadowMap.Nowhere) (frame with { Shadow = ShadowMap.Nowhere }).Upload();
        var bones = renderer.Bones;
        Prepare(item.Material, own, bones.Length > 0);
        if (bones.Length > 0) program!.SetBones(bones);
        else program!.SetPlacement(renderer.Placement);
        GpuMesh.Bind(item.Mesh!);
        Gpu.Draw(0, item.Mesh!.Indices.Length);
        if (!renderer.ReceivesShadow && shadows.Matrix != ShadowMap.Nowhere) frame.Upload();
    }

    private void Draw(Mesh mesh, Material with, in Matrix4x4 placement, PropertyBlock? own)
    {
        Prepare(with, own, false);
        program!.SetPlacement(placement);
        GpuMesh.Bind(mesh);
        Gpu.Draw(0, mesh.Indices.Length);
    }

    private void Draw(CanvasDrawing canvas, int index, Material with)
    {
        var batch = canvas.Batches[index];
        canvasValues.Set(PropertyId.MainTexture, batch.Texture);
        canvasValues.Set(PropertyId.AlphaTexture, batch.AlphaTexture);
        // The same block object is refilled for every batch, so Prepare would take it for
        // unchanged and keep the last batch's textures.
        Forget();
        Prepare(with, canvasValues, false, canvas);
        program!.SetPlacement(canvas.Placement);
        GpuMesh.Bind(canvas);
        Gpu.Draw(batch.First, batch.Count);
    }

    private void Prepare(Material with, PropertyBlock? own, bool withBones, CanvasDrawing? canvas = null)
    {
        // Only references are compared. Values changed inside the same block or material go
        // unnoticed until Forget, and so does a different canvas.
        if (ReferenceEquals(material, with) && ReferenceEquals(block, own) && skinned == withBones) return;
        material = with;
        block = own;
        skinned = withBones;
        var shader = ShaderOf(with);
        program = GpuProgram.Of(shader, with.KeywordBits, withBones, shadow: false);
        program.Use();
        program.SetValues(own, with.Values);
        // Screen canvases are sorted by order alone, because they may lie exactly on the near or far plane.
        bool onScreen = canvas is { Overlay: true } or { Camera: not null };
        // Only canvases in the world swap Alpha for AlphaOut; other blends and all other draws
        // keep the shader's own.
        var blend = canvas is not null && !onScreen && shader.Blend == Blend.Alpha ? Blend.AlphaOut : shader.Blend;
        Gpu.SetState(blend, shader.Cull, shader.DepthTest && !onScreen && canvas is not { ShowsThrough: true }, shader.DepthWrite);
    }

    /// <summary>
    /// The skinned flag can stay, since a null material already matches nothing in Prepare.
    /// </summary>
    private void Forget()
    {
        program = null;
        material = null;
        block = null;
    }

    private static Shader ShaderOf(Material material) =>
        material.Shader is { } shader && shader != null ? shader : Shader.Find(BuiltInShaders.Plain)!;

    private void Upload(in Matrix4x4 worldToClip, RenderTexture target)
    {
        var values = frame;
        values.WorldToClip = worldToClip;
        values.View = new Vector2(target.Width, target.Height);
        values.Upload();
        flat = true;
        Forget();
    }

    private void Run(Camera camera, CameraEvent when, RenderTexture target)
    {
        foreach (var (at, list) in camera.Commands)
        {
            if (at != when) continue;
            // Read by reference to spare copying the large structs; the list must not gain or lose
            // commands meanwhile.
            foreach (ref readonly var command in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list.Commands))
            {
                switch (command.Kind)
                {
                    case CommandList.Kind.Draw:
                        if (command.Mesh == null || command.Material == null) break;
                        // A copy earlier in the list may have left its own target bound.
                        Return(target);
                        Draw(command.Mesh, command.Material, command.Placement, command.Block);
                        break;
                    case CommandList.Kind.Temporary: temporaries.Add(command.TemporaryId, command.Width, command.Height); break;
                    case CommandList.Kind.Copy: Copy(command); break;
                }
            }
            temporaries.Release();
        }
    }

    private void Copy(in CommandList.Command command)
    {
        var from = command.Source ?? temporaries.Find(command.SourceId);
        var to = command.Target ?? temporaries.Find(command.TargetId);
        // A temporary id that was not requested earlier in the same list has no texture, and the
        // copy is skipped. Temporaries are released after each list, so a later list can't read
        // them.
        if (from == null || to == null) return;
        if (command.Material == null) GpuTarget.Of(from).CopyTo(GpuTarget.Of(to));
        else
        {
            canvasValues.Set(PropertyId.MainTexture, from);
            GpuTarget.Of(to).BindPlain();
            // With the identity as view, the square's corners at -1 and 1 are clip space already
            // and fill the target. Upload also forgets the last draw, which the refilled
            // canvasValues needs.
            Upload(Matrix4x4.Identity, to);
            Draw(square, command.Material, Matrix4x4.Identity, canvasValues);
        }
    }

    // Back to the camera's own target and view after pictures were copied.
    private void Return(RenderTexture target)
    {
        GpuTarget.Of(target).Bind();
        if (!flat) return;
        flat = false;
        frame.Upload();
        Forget();
    }

    // Covers the whole view when drawn without a transform.
    private static Mesh Square()
    {
        var mesh = new Mesh();
        mesh.SetVertices([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)]);
        mesh.SetTriangles([0, 1, 2, 2, 3, 0]);
        return mesh;

        // Halving and adding 0.5 turns positions into texture coordinates: -1 gives 0 and 1 gives
        // 1.
        static MeshVertex Corner(float x, float y) =>
            new(new Vector3(x, y, 0), -Vector3.UnitZ, Color32.White, new Vector2(x, y) / 2 + new Vector2(0.5f));
    }
}

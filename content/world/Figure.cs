namespace Game.Content;

/// <summary>
/// A character that can move: its bones are objects with one skin over them, its faces hang at the head to be switched,
/// and the right hand holds a place for tools. Hair and scarves swing.
/// </summary>
public sealed partial class Figure
{
    public const string Streak = "streak";

    public readonly SceneObject Root;
    public readonly Animator Animator;
    public readonly SkinnedMeshRenderer Body;

    /// <summary>The node that holds tools, with the grip at its place and the edge forward.</summary>
    public readonly Transform Hand;

    private readonly Transform[] bones;

    /// <param name="changes">Colours that replace those of the job, such as "shirt=teal".</param>
    /// <param name="faces">The first one is shown.</param>
    public Figure(string name, string job, string changes, params string[] faces)
    {
        Root = new SceneObject(name);
        Animator = Root.Add<Animator>();
        Body = AddTo(Root.Transform, "body").Add<SkinnedMeshRenderer>();
        bones = Array.ConvertAll(Skeleton.Bones, static bone => new SceneObject(bone.Name).Transform);
        for (int i = 0; i < bones.Length; i++)
        {
            bones[i].SetParent(i == 0 ? Root.Transform : bones[Skeleton.Bones[i].Parent], keepWorld: false);
            bones[i].LocalPosition = Skeleton.Bones[i].Place;
        }
        Body.Mesh = WorldMeshes.From(Figures.Body(job, changes), "body_" + name, skinned: true);
        Body.SharedMaterial = WorldMaterials.Figure;
        Body.SetBones(bones);
        AddSwingers();

        foreach (string face in faces)
        {
            var model = Figures.Face(face, job, changes);
            var place = Matrix4x4.CreateTranslation(-Skeleton.RestPlaces[Skeleton.Index("head")]);
            var shown = face == "calm" ? AddBlinking(name, model.Moved(place)) : AddModel(Bone("head"), "face_" + face, WorldMeshes.From(model.Moved(place), "face_" + face)).Owner;
            shown.ActiveSelf = face == faces[0];
        }

        Hand = AddTo(Bone("handR"), "hand").Transform;
        Hand.LocalPosition = new Vector3(0, -0.025f, 0);
        Hand.LocalEuler = new Vector3(90, 0, 0);
        AddStreak(faces[0] == "hunter" ? Palette.Get("ember") : Palette.Get("cream"));
    }

    public Transform Bone(string name) => bones[Skeleton.Index(name)];

    /// <summary>Puts a model of the world into the hand.</summary>
    public void Hold(string tool) => AddModel(Hand, tool, WorldMeshes.Get(tool));

    /// <summary>Hangs a model at the spine, to be carried with both arms.</summary>
    public void Carry(string model, float size, float turn)
    {
        var load = AddModel(Bone("spine"), model, WorldMeshes.Get(model)).Transform;
        load.LocalPosition = new Vector3(0, 0, 0.31f);
        load.LocalEuler = new Vector3(0, turn, 0);
        load.LocalScale = new Vector3(size);
    }

    /// <summary>Shows a player's colour.</summary>
    public void Tint(Color color)
    {
        var block = new PropertyBlock();
        block.Set("_Tint", color);
        Body.Block = block;
    }

    /// <summary>What a swinging blade leaves in the air. The motions switch it on.</summary>
    private void AddStreak(Color color)
    {
        var renderer = AddTo(Hand, Streak).Add<MeshRenderer>();
        renderer.CastsShadow = false;
        renderer.Owner.Tag = MotionModelBase.ignoreTag;
        renderer.Owner.ActiveSelf = false;
        var streak = renderer.Add<Trail>();
        streak.material = WorldMaterials.Disc;
        streak.axis = Vector3.UnitY;
        streak.offset = 0.2f;
        streak.width = 0.3f;
        streak.life = 0.16f;
        streak.minVertexDistance = 0.03f;
        streak.complementDivisionMax = 5;
        // Narrower toward its end
        streak.startPointAnim = Curve.Line(0, 0, 1, 0.7f);
        streak.color = new Gradient(new ColorKey(0, color.WithAlpha(0.75f)), new ColorKey(1, color.WithAlpha(0)));
    }

    private static MeshRenderer AddModel(Transform parent, string name, Mesh mesh)
    {
        var renderer = AddTo(parent, name).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, WorldMaterials.Figure);
        return renderer;
    }

    private static SceneObject AddTo(Transform parent, string name)
    {
        var made = new SceneObject(name);
        made.Transform.SetParent(parent, keepWorld: false);
        return made;
    }
}

/*
 * Sends the engine's own assets and components through a bundle and through a copy and checks that
 * their settings survive. EveryClassKeepsItsSettings finds the classes by reflection, so a new one
 * is covered without a test of its own. It changes their members with Other, stores and copies
 * them, then compares through MembersOf. The second test checks the contents of textures, meshes,
 * materials and sprites, along with the references between them.
 */
using System.Reflection;

namespace EngineTests;

/// <summary>The engine's own assets and components, through a bundle and back.</summary>
public sealed class StoredAssetsTests : IDisposable
{
    public StoredAssetsTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// Writes one asset to memory and reads it back. What the asset refers to is not added by hand,
    /// so the writer has to bring it along.
    /// </summary>
    private static T ThroughBundle<T>(T asset) where T : EngineObject
    {
        var writer = new BundleWriter("test");
        writer.Add("asset", asset);
        return Bundle.Open(writer.Write())!.Load<T>("asset")!;
    }

    // The values of public fields and properties are kept in bundles and in copies.
    [Fact]
    public void EveryClassKeepsItsSettings()
    {
        var types = typeof(Component).Assembly.GetExportedTypes()
            .Where(t => t.IsSubclassOf(typeof(EngineObject)) && !t.IsAbstract && t.GetConstructor([]) is not null);
        var lost = new List<string>();
        foreach (var type in types)
        {
            EngineObject asset, original;
            SceneObject.MakeTemplates = true;
            if (type.IsSubclassOf(typeof(Component)))
            {
                var template = new SceneObject("template");
                (asset, original) = (template, template.Get(type) ?? template.Add(type));
            }
            else asset = original = (EngineObject)Activator.CreateInstance(type)!;
            SceneObject.MakeTemplates = false;

            // Defaults would come back even if nothing were stored, so values are moved away from
            // them first.
            Change(original);
            Compare("stored " + type.Name, original, PartOf(ThroughBundle(asset)));
            Compare("copied " + type.Name, original, PartOf(EngineObject.Copy(asset)));

            // Finds the component again in a returned template; other assets are compared as they
            // are.
            EngineObject PartOf(EngineObject made) => made is SceneObject template ? template.Get(type)! : made;
        }
        // Losses are gathered over all classes first, so one run names them together.
        Assert.True(lost.Count == 0, string.Join("\n", lost));

        static void Change(object target)
        {
            foreach (var (_, get, set) in MembersOf(target))
            {
                // A nested record is changed in place, member by member. A value for which Other
                // knows no replacement is left alone, and Compare skips it by the same test.
                if (IsRecord(get())) Change(get()!);
                else if (Other(get()) is { } other) set(other);
            }
        }

        void Compare(string path, object original, object made)
        {
            // Both objects have the same type, so their members come in the same order and can be
            // paired. Values are read from the original only now, so a setter that limits its
            // input does no harm.
            foreach (var ((name, was, _), (_, now, _)) in MembersOf(original).Zip(MembersOf(made)))
            {
                if (IsRecord(was()) && now() is { } record) Compare(path + "." + name, was()!, record);
                else if (Other(was()) is not null && !Equals(was(), now())) lost.Add($"{path}.{name} was {was()}, is {now()}");
            }
        }
    }

    /// <summary>
    /// Yields a name with a getter and a setter, which read and write at the time they are called.
    /// Change and Compare share it, so they agree on what counts as a setting.
    /// </summary>
    private static IEnumerable<(string Name, Func<object?> Get, Action<object?> Set)> MembersOf(object target)
    {
        foreach (var member in target.GetType().GetMembers(BindingFlags.Instance | BindingFlags.Public))
        {
            if (member.IsDefined(typeof(NotSavedAttribute)) || member.Name == nameof(Transform.SiblingIndex)) continue;
            if (member is FieldInfo { IsInitOnly: false } field) yield return (field.Name, () => field.GetValue(target), value => field.SetValue(target, value));
            // Indexers need arguments and by-ref-like types such as spans cannot be boxed, so both
            // are left out. A property without a public setter counts only if it holds a record,
            // whose members can still be changed.
            if (member is PropertyInfo property && property.GetIndexParameters().Length == 0 && !property.PropertyType.IsByRefLike
                && (property.SetMethod is { IsPublic: true } || IsRecord(property.GetValue(target))))
                yield return (property.Name, () => property.GetValue(target), value => property.SetValue(target, value));
        }
    }

    /// <summary>
    /// Value types are excluded because reflection hands out a boxed copy, and changes to its
    /// members would not reach the owner.
    /// </summary>
    private static bool IsRecord(object? value) => value is not null && !value.GetType().IsValueType
        && value.GetType().GetInterfaces().Any(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(ISavedRecord<>));

    private static object? Other(object? value) => value switch
    {
        bool b => !b,
        int i => i + 1,
        float f => f * 0.5f + 0.25f,
        string => "other",
        Enum e => Enum.GetValues(e.GetType()).Cast<object>().FirstOrDefault(v => !v.Equals(e)),
        Vector2 v => v * 0.5f + new Vector2(0.25f),
        Vector3 v => v * 0.5f + new Vector3(0.25f),
        Vector4 v => v * 0.5f + new Vector4(0.25f),
        Color c => c * 0.5f,
        _ => null,
    };

    [Fact]
    public void PicturesMeshesAndMaterialsComeBack()
    {
        var texture = new Texture2D(3, 2) { Name = "planks" };
        texture.SetPixels([Color32.White, new(1, 2, 3), new(4, 5, 6, 0), new(7, 8, 9, 10), default, default]);
        var material = new Material(Shader.Find(BuiltInShaders.Plain)) { Color = new Color(1, 0, 0), MainTexture = texture };
        var mesh = new Mesh { Name = "hull" };
        mesh.SetVertices([new MeshVertex { Position = Vector3.UnitX }, new MeshVertex { Position = Vector3.UnitY }, default]);
        mesh.SetTriangles([0, 1, 2]);
        var bounds = mesh.Bounds;
        SceneObject.MakeTemplates = true;
        var ship = new SceneObject("ship");
        SceneObject.MakeTemplates = false;
        var renderer = ship.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, material);

        // Only the ship is handed to the bundle; mesh, material and texture must follow through
        // the renderer's references.
        renderer = ThroughBundle(ship).Get<MeshRenderer>()!;
        Assert.Equal((3, bounds), (renderer.Mesh!.Vertices.Length, renderer.Mesh.Bounds));
        Assert.Equal(new Color(1, 0, 0), renderer.SharedMaterial!.Color);
        // A built-in shader is found again as the same instance and not loaded as a second one.
        Assert.Same(Shader.Find(BuiltInShaders.Plain), renderer.SharedMaterial.Shader);
        var planks = (Texture2D)renderer.SharedMaterial.MainTexture!;
        // Pixels run row by row: in a texture 3 wide, column 0 of row 1 is index 3, the colour 7,
        // 8, 9, 10.
        Assert.Equal(("planks", new Color32(7, 8, 9, 10)), (planks.Name, planks.GetPixel(0, 1)));

        var sprite = ThroughBundle(new Sprite(texture, new Rect(1, 0, 2, 2), new Vector4(1, 0, 0, 1)));
        // The sprite shows an area 2 wide but keeps its whole texture, 3 wide.
        Assert.Equal((new Rect(1, 0, 2, 2), 3), (sprite.Rect, sprite.Texture!.Width));
    }
}

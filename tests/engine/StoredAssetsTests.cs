using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Engine;
using Xunit;

namespace EngineTests;

/// <summary>The engine's own assets and components, through a bundle and back.</summary>
public sealed class StoredAssetsTests : IDisposable
{
    public StoredAssetsTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    private static T ThroughBundle<T>(T asset) where T : EngineObject
    {
        var writer = new BundleWriter("test");
        writer.Add("asset", asset);
        return Bundle.Open(writer.Write())!.Load<T>("asset")!;
    }

    // What a component's public properties are set to must not get lost on the way through a bundle.
    [Fact]
    public void EveryComponentKeepsItsSettings()
    {
        var types = typeof(Component).Assembly.GetExportedTypes().Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract);
        var lost = new List<string>();
        foreach (var type in types)
        {
            SceneObject.MakeTemplates = true;
            var template = new SceneObject(type.Name);
            var component = template.Get(type) ?? template.Add(type);
            SceneObject.MakeTemplates = false;
            foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            {
                if (property.SetMethod is not { IsPublic: true } || property.GetIndexParameters().Length > 0 || property.IsDefined(typeof(NotSavedAttribute))) continue;
                var before = property.GetValue(component);
                if (Other(before) is not { } other) continue;
                property.SetValue(component, other);
                var set = property.GetValue(component);
                var loaded = property.GetValue(ThroughBundle(template).Get(type));
                if (!Equals(set, loaded)) lost.Add($"{type.Name}.{property.Name} was {set}, is {loaded}");
            }
        }
        Assert.True(lost.Count == 0, string.Join("\n", lost));

        static object? Other(object? value) => value switch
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
    }

    [Fact]
    public void PicturesMeshesAndMaterialsComeBack()
    {
        var texture = new Texture2D(3, 2) { Name = "planks", Wrap = TextureWrap.Repeat };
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

        renderer = ThroughBundle(ship).Get<MeshRenderer>()!;
        Assert.Equal((3, bounds), (renderer.Mesh!.Vertices.Length, renderer.Mesh.Bounds));
        Assert.Equal(new Color(1, 0, 0), renderer.SharedMaterial!.Color);
        Assert.Same(Shader.Find(BuiltInShaders.Plain), renderer.SharedMaterial.Shader);
        var planks = (Texture2D)renderer.SharedMaterial.MainTexture!;
        Assert.Equal(("planks", TextureWrap.Repeat, new Color32(7, 8, 9, 10)), (planks.Name, planks.Wrap, planks.GetPixel(0, 1)));

        var sprite = ThroughBundle(new Sprite(texture, new Rect(1, 0, 2, 2), new Vector4(1, 0, 0, 1)));
        Assert.Equal((new Rect(1, 0, 2, 2), 3), (sprite.Rect, sprite.Texture!.Width));
    }
}

using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Makes the objects of an open bundle from its data, and gives those out again that still exist.</summary>
internal sealed partial class BundleLoader
{
    private readonly BundleData data;
    private readonly SavedReader reader;
    private readonly Type?[] entryTypes;

    // For each entry its asset, or the numbered parts of its template. Null for unknown classes.
    private readonly EngineObject?[]?[] made;

    // Objects are made when something refers to them and filled in turn, so that a long chain needs no deep stack.
    private readonly Queue<Unfilled> unfilled = [];
    private readonly List<int> opened = [];
    private EngineObject?[]? filling;

    // Set while the garbage collector looks for unused objects.
    private WeakReference?[]?[]? loose;

    /// <summary>If set, all bundles add the assets that they make.</summary>
    public static List<EngineObject>? Fresh;

    private sealed record Unfilled(EngineObject?[] Parts, List<string?> ClassNames, int Position);

    public BundleLoader(BundleData data)
    {
        this.data = data;
        var layouts = new Dictionary<string, SavedLayout>();
        foreach (var layout in data.Layouts) layouts[layout.Name] = layout;
        reader = new SavedReader(data.File, layouts, Resolve);
        entryTypes = [.. data.Entries.Select(static entry => entry.IsScene ? null : ClassRegister.Find(entry.ClassName))];
        made = new EngineObject?[]?[data.Entries.Count];
    }

    /// <summary>The class of an asset; null for scenes and for classes that this version of the game doesn't have.</summary>
    public Type? TypeOf(int entry) => entryTypes[entry];

    /// <summary>The asset or template, with all that it refers to; the same one as long as it exists.</summary>
    public EngineObject? Load(int entry)
    {
        var parts = Parts(entry);
        Fill();
        return parts[0];
    }

    /// <summary>New objects at each call.</summary>
    public List<SceneObject> LoadScene(int entry)
    {
        var parts = Parts(entry);
        Fill();
        made[entry] = null;
        return [.. parts.OfType<SceneObject>().Where(static part => part.Transform.Parent is null)];
    }

    /// <summary>Everything made so far that still exists.</summary>
    public IEnumerable<EngineObject> Living() => made.Where(static parts => parts is { Length: > 0 } && parts[0] != null).Select(static parts => parts![0]!);

    /// <summary>The numbered part of an asset that another bundle refers to.</summary>
    public EngineObject? Find(BundleLink link)
    {
        int entry = data.Entries.FindIndex(e => e.Name == link.Asset && e.ClassName == link.ClassName);
        return entry < 0 ? null : Part(entry, link.Part);
    }

    /// <summary>Holds the objects so that the collector may take them, until <see cref="Tighten"/>.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Loosen()
    {
        loose = Array.ConvertAll(made, static parts => parts is null ? null : Array.ConvertAll(parts, static part => part is null ? null : new WeakReference(part)));
        Array.Clear(made);
    }

    public void Tighten()
    {
        // A reference to a part of a template also keeps its root.
        for (int i = 0; i < made.Length; i++)
            if (loose![i] is { } parts && parts[0] is { IsAlive: true }) made[i] = Array.ConvertAll(parts, static part => (EngineObject?)part?.Target);
        loose = null;
    }

    private EngineObject? Part(int entry, int part)
    {
        var parts = Parts(entry);
        Fill();
        return part < parts.Length ? parts[part] : throw SavedReader.Bad("refers to a part that isn't there");
    }

    private EngineObject?[] Parts(int entry)
    {
        if ((uint)entry >= made.Length) throw SavedReader.Bad("refers to an asset it doesn't hold");
        if (made[entry] is { } known && known[0] != null) return known;

        int back = reader.Position;
        var (assetName, className, position) = data.Entries[entry];
        reader.Position = data.Start + position;
        var parts = new List<EngineObject?>();
        var classNames = new List<string?>();
        if (data.Entries[entry].IsScene || className == typeof(SceneObject).FullName)
        {
            bool before = SceneObject.MakeTemplates;
            SceneObject.MakeTemplates = true;
            try
            {
                for (int roots = reader.Count(); roots > 0; roots--) MakeTree(parts, classNames, null, 0);
            }
            finally
            {
                SceneObject.MakeTemplates = before;
            }
        }
        else
        {
            string objectName = reader.Text() ?? "";
            var asset = ClassRegister.Create<EngineObject>(className);
            if (asset is null) Log.Error($"There is no class {className} for \"{assetName ?? objectName}\".");
            else asset.Name = objectName;
            parts.Add(asset);
            classNames.Add(className);
        }
        EngineObject?[] all = [.. parts];
        unfilled.Enqueue(new Unfilled(all, classNames, reader.Position));
        reader.Position = back;
        opened.Add(entry);
        return made[entry] = all;
    }

    /// <summary>The most levels that a hierarchy of objects may have.</summary>
    public const int MaxLevels = 200;

    private void MakeTree(List<EngineObject?> parts, List<string?> classNames, Transform? parent, int depth)
    {
        if (depth > MaxLevels) throw SavedReader.Bad("nests too deep");
        string name = reader.Text() ?? "", tag = reader.Text() ?? "";
        int layer = reader.Count(), switches = reader.Count(), components = reader.Count();
        if (components == 0) throw SavedReader.Bad("has an object without a transform");

        classNames.Add(null);
        // A plain transform stands in for one whose class this version doesn't have.
        var transform = MakeComponent(name, classNames) as Transform ?? new Transform();
        var at = new SceneObject(name, transform) { Tag = tag, Layer = layer, ActiveSelf = (switches & 1) != 0, SurvivesLoads = (switches & 2) != 0 };
        parts.Add(at);
        parts.Add(transform);
        for (int i = 1; i < components; i++)
        {
            var component = MakeComponent(name, classNames);
            parts.Add(component);
            if (component is Transform) throw SavedReader.Bad("has an object with two transforms");
            if (component is not null) at.Attach(component);
        }
        if (parent is not null) transform.JoinWhileCopying(parent);
        for (int children = reader.Count(); children > 0; children--) MakeTree(parts, classNames, transform, depth + 1);
    }

    private Component? MakeComponent(string owner, List<string?> classNames)
    {
        int number = reader.Count();
        if (number / 2 >= data.Layouts.Count) throw SavedReader.Bad("refers to a class it doesn't hold");
        string className = data.Layouts[number / 2].Name;
        classNames.Add(className);
        var component = ClassRegister.Create<Component>(className);
        if (component is null) Log.Error($"There is no component class {className} for \"{owner}\".");
        else component.EnabledFlag = number % 2 == 1;
        return component;
    }

    private void Fill()
    {
        if (filling is not null) return;
        try
        {
            while (unfilled.TryDequeue(out var next))
            {
                filling = next.Parts;
                reader.StartAt(next.Position);
                for (int part = 0; part < filling.Length; part++)
                {
                    if (next.ClassNames[part] is not { } className) continue;
                    var outer = reader.Enter(className);
                    filling[part]?.ReadSaved(reader);
                    reader.Leave(outer);
                }
            }
        }
        catch
        {
            // Forgets the objects that are only half filled, so that no later load returns them.
            foreach (int entry in opened) made[entry] = null;
            opened.Clear();
            throw;
        }
        finally
        {
            unfilled.Clear();
            filling = null;
        }
        var woken = opened.ToArray();
        opened.Clear();
        foreach (int entry in woken)
        {
            if (made[entry] is not [{ } asset, ..] || asset is SceneObject) continue;
            Fresh?.Add(asset);
            (asset as DataAsset)?.Wake();
        }
    }

    private EngineObject? Resolve(int reference)
    {
        if (reference == 0) return null;
        if (reference % 2 == 1) return reference / 2 < filling!.Length ? filling[reference / 2] : throw SavedReader.Bad("refers to a part that isn't there");
        if (reference / 2 > data.Links.Count) throw SavedReader.Bad("refers to an asset that isn't there");
        var link = data.Links[reference / 2 - 1];
        if (link.Bundle is null) return Part(link.Entry, link.Part);
        var found = link.Bundle.Length == 0 ? BuiltIn.Find(link) : Bundle.Find(link);
        if (found is null) Log.Error($"\"{data.Name}\" refers to \"{link.Asset}\" in \"{link.Bundle}\", which is not there.");
        return found;
    }
}

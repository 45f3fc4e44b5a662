using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Makes the objects of an open bundle from its data, and gives those out again that still exist.</summary>
internal sealed class BundleLoader
{
    private readonly BundleData data;
    private readonly SavedReader reader;
    private readonly Type?[] classes;

    // Of each entry its asset, or all parts of its template in the order of their numbers. Null for unknown classes.
    private readonly EngineObject?[]?[] made;

    // Objects are made when something refers to them and filled in turn, so that a long chain needs no deep stack.
    private readonly Queue<Unfilled> unfilled = [];
    private readonly List<int> opened = [];
    private EngineObject?[]? filling;

    // While the collector looks for unused objects.
    private WeakReference?[]?[]? loose;

    /// <summary>While set, every asset that any bundle makes is added.</summary>
    public static List<EngineObject>? Fresh;

    private sealed record Unfilled(EngineObject?[] Parts, List<string?> ClassNames, int Position);

    public BundleLoader(BundleData data)
    {
        this.data = data;
        var layouts = new Dictionary<string, SavedLayout>();
        foreach (var layout in data.Layouts) layouts[layout.Name] = layout;
        reader = new SavedReader(data.File, layouts, Resolve);
        classes = data.Layouts.ConvertAll(static layout => ClassRegister.Find(layout.Name)).ToArray();
        made = new EngineObject?[]?[data.Entries.Count];
    }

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

    /// <summary>Of a template either all parts live on or none, as they refer to each other.</summary>
    public void Tighten()
    {
        for (int i = 0; i < made.Length; i++)
            if (loose![i] is { } parts && parts.All(static part => part is null || part.IsAlive)) made[i] = Array.ConvertAll(parts, static part => (EngineObject?)part?.Target);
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

    private void MakeTree(List<EngineObject?> parts, List<string?> classNames, Transform? parent, int depth)
    {
        if (depth > 200) throw SavedReader.Bad("nests too deep");
        string name = reader.Text() ?? "", tag = reader.Text() ?? "";
        int layer = reader.Count(), switches = reader.Count(), components = reader.Count();
        SceneObject? made = null;
        int at = parts.Count;
        parts.Add(null);
        classNames.Add(null);
        for (int i = 0; i < components; i++)
        {
            int number = reader.Count();
            if (number / 2 >= classes.Length) throw SavedReader.Bad("refers to a class it doesn't hold");
            var component = New(number / 2, name);
            if (component is not null) component.EnabledFlag = number % 2 == 1;
            parts.Add(component);
            classNames.Add(data.Layouts[number / 2].Name);
            if (i == 0) made = new SceneObject(name, component as Transform) { Tag = tag, Layer = layer, SurvivesLoads = (switches & 2) != 0 };
            else if (component is not null) made!.Attach(component);
        }
        if (made is null) throw SavedReader.Bad("has an object without a transform");
        parts[at] = made;
        made.ActiveSelf = (switches & 1) != 0;
        if (parent is not null) made.Transform.JoinWhileCopying(parent);
        for (int children = reader.Count(); children > 0; children--) MakeTree(parts, classNames, made.Transform, depth + 1);
    }

    private Component? New(int number, string owner)
    {
        var type = classes[number];
        if (type is not null && type.IsSubclassOf(typeof(Component))) return (Component)Activator.CreateInstance(type)!;
        Log.Error($"There is no component class {data.Layouts[number].Name} for \"{owner}\".");
        return null;
    }

    private void Fill()
    {
        if (filling is not null) return;
        try
        {
            while (unfilled.TryDequeue(out var next))
            {
                filling = next.Parts;
                reader.Position = next.Position;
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
            // Nothing half filled is given out later.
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
            if (made[entry]?[0] is not { } asset || asset is SceneObject) continue;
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

namespace Engine;

/// <summary>
/// Packs assets, templates and scenes into a bundle. What they refer to comes along, unless it belongs to another
/// bundle. Equal content gives equal bytes.
/// </summary>
/// <param name="name">By which other bundles refer to this one.</param>
/// <param name="elsewhere">Tells of an asset or template that another bundle holds: that bundle's name and the asset's name in it.</param>
public sealed class BundleWriter(string name, Func<EngineObject, (string Bundle, string Asset)?>? elsewhere = null)
{
    private readonly record struct Item(string? Name, EngineObject[] Roots, bool IsScene);

    private readonly List<Item> items = [];
    private readonly Dictionary<EngineObject, int> itemOf = [], partOf = [];
    private readonly Dictionary<BundleLink, int> links = [];
    private readonly SortedSet<string> dependencies = new(StringComparer.Ordinal);

    /// <summary>The other bundles that must be open while this one's assets are loaded; known after <see cref="Write"/>.</summary>
    public IReadOnlyCollection<string> Dependencies => dependencies;

    /// <summary>Loaded by this name; several assets may share one when their classes differ.</summary>
    public void Add(string assetName, EngineObject asset)
    {
        if (asset is Component) throw new ArgumentException($"{asset} is a component: add its scene object.");
        itemOf.Add(asset, items.Count);
        items.Add(new Item(assetName, [asset], false));
    }

    /// <summary>A scene that can be loaded by its name while the bundle is open.</summary>
    public void AddScene(string sceneName, params SceneObject[] roots) => items.Add(new Item(sceneName, roots, true));

    public byte[] Write()
    {
        var writer = new SavedWriter(NumberOf);
        var data = new BundleData { Name = name, Layouts = writer.Layouts };
        // Objects found on the way join the end of the list.
        for (int i = 0; i < items.Count; i++)
        {
            var (itemName, roots, isScene) = items[i];
            string className = isScene ? BundleEntry.SceneClass : roots[0].GetType().FullName!;
            data.Entries.Add(new BundleEntry(itemName, className, writer.Position));
            var parts = BundleParts.Of(roots);
            partOf.Clear();
            for (int part = 0; part < parts.Count; part++) partOf[parts[part]] = part;
            if (isScene || roots[0] is SceneObject) WriteTrees(writer, roots);
            else writer.Text(roots[0].Name);
            foreach (var part in parts)
                if (part is not SceneObject) WriteFields(writer, part, itemName ?? roots[0].Name);
        }
        data.Links.AddRange(links.OrderBy(static link => link.Value).Select(static link => link.Key));
        return data.ToFile(writer.Written);
    }

    private void WriteFields(SavedWriter writer, EngineObject part, string itemName)
    {
        try
        {
            part.BeforeSave();
            using (writer.Object(part)) part.WriteSaved(writer);
        }
        catch (InvalidOperationException exception)
        {
            throw new InvalidOperationException($"\"{itemName}\" in bundle \"{name}\", {PathOf(part)}: {exception.Message}", exception);
        }
    }

    private static void WriteTrees(SavedWriter writer, EngineObject[] roots)
    {
        writer.Count(roots.Length);
        foreach (var root in roots) WriteTree(writer, (SceneObject)root, 0);
    }

    private static void WriteTree(SavedWriter writer, SceneObject at, int level)
    {
        if (level > BundleLoader.MaxLevels)
            throw new InvalidOperationException($"{at.Transform.Root.Name} has more than {BundleLoader.MaxLevels} levels of objects below it.");
        writer.Text(at.Name);
        writer.Text(at.Tag);
        writer.Count(at.Layer);
        writer.Count((at.ActiveSelf ? 1 : 0) + (at.SurvivesLoads ? 2 : 0));
        writer.Count(at.Components.Count(static c => !c.Doomed));
        foreach (var component in at.Components)
            if (!component.Doomed) writer.Count(writer.LayoutOf(component.GetType()) * 2 + (component.EnabledFlag ? 1 : 0));
        writer.Count(at.Transform.ChildCount);
        for (int i = 0; i < at.Transform.ChildCount; i++) WriteTree(writer, at.Transform.Child(i).Owner, level + 1);
    }

    // Odd: a part of the same item. Even: a link, counted from 1.
    private int NumberOf(object target)
    {
        if (target is not EngineObject part) throw new InvalidOperationException($"A {target.GetType().Name} is referred to, which is no engine object.");
        if (partOf.TryGetValue(part, out int own)) return own * 2 + 1;

        var root = part switch
        {
            SceneObject at => at.Transform.Root.Owner,
            Component component => component.Transform.Root.Owner,
            _ => part,
        };
        var link = LinkTo(root, BundleParts.Of(root).IndexOf(part));
        if (!links.TryGetValue(link, out int index)) links[link] = index = links.Count;
        return (index + 1) * 2;
    }

    private BundleLink LinkTo(EngineObject root, int part)
    {
        if (root.IsBuiltIn) return new BundleLink(0, part, "", root.Name, root.GetType().FullName!);
        if (!itemOf.ContainsKey(root) && elsewhere?.Invoke(root) is { } place && place.Bundle != name)
        {
            dependencies.Add(place.Bundle);
            return new BundleLink(0, part, place.Bundle, place.Asset, root.GetType().FullName!);
        }
        if (!itemOf.TryGetValue(root, out int item))
        {
            itemOf[root] = item = items.Count;
            items.Add(new Item(null, [root], false));
        }
        return new BundleLink(item, part);
    }

    private static string PathOf(EngineObject part)
    {
        if (part is not Component component) return part.ToString();
        string path = part.ToString();
        for (var at = component.Transform.Parent; at is not null; at = at.Parent) path = at.Name + "/" + path;
        return path;
    }
}

/*
 * Generates both ends of the path by which server changes reach the store. In SocialsvProtoGen,
 * onDiffResultRecvCall hands each field of the diff record to Deliver; in the store, AddReceivers
 * registers one receiving method per field, which applies the change and then calls the matching
 * OnDiff hook. A category with a del array becomes a keyed list, one without it a single record.
 * CreateLists has to run before the first change arrives, since the list fields start out null.
 */
namespace Generators;

/// <summary>
/// Writes the store of the player's data from the fields of the diff record: the records of each category, how a
/// change gets in, and the hooks around it.
/// </summary>
[Generator]
public sealed class StoreGenerator : IIncrementalGenerator
{
    /// <summary>One field of the diff record: an array of DiffX, whose modify holds the records and del their keys.</summary>
    private sealed class Category(IFieldSymbol field)
    {
        public readonly string Field = field.Name;
        public readonly INamedTypeSymbol Diff = Element(field)!;

        /// <summary>
        /// DiffItem gives Item. The prefix is cut by length, so the type name must start with Diff.
        /// </summary>
        public string Name => Diff.Name.Substring("Diff".Length);
        /// <summary>
        /// modify is required, because its element type is the record; without it this throws.
        /// </summary>
        public INamedTypeSymbol Record => Element(Member("modify")!)!;
        public IFieldSymbol? Deleted => Member("del");
        /// <summary>
        /// Declaration order becomes the order of the parts in a tuple key. A category with del
        /// needs at least one key field.
        /// </summary>
        public List<IFieldSymbol> Keys => Record.GetMembers().OfType<IFieldSymbol>().Where(static f => f.HasAttribute("proto.KeyAttribute")).ToList();

        private IFieldSymbol? Member(string name) => Diff.GetMembers(name).OfType<IFieldSymbol>().FirstOrDefault();
        private static INamedTypeSymbol? Element(IFieldSymbol array) => ((IArrayTypeSymbol)array.Type).ElementType as INamedTypeSymbol;
    }

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var stores = context.SyntaxProvider.ForAttributeWithMetadataName("proto.StoreOfAttribute", static (_, _) => true, static (found, _) =>
        {
            var diff = (INamedTypeSymbol)found.Attributes[0].ConstructorArguments[0].Value!;
            return (found.TargetSymbol.Name, Source: Source((INamedTypeSymbol)found.TargetSymbol, diff));
        });
        context.RegisterSourceOutput(stores, static (output, store) => output.AddSource(store.Name + ".g.cs", store.Source));
    }

    private static string Source(INamedTypeSymbol store, INamedTypeSymbol diff)
    {
        var categories = diff.GetMembers().OfType<IFieldSymbol>().Select(static f => new Category(f)).ToList();
        var code = new CodeWriter();
        using (code.TypeScope(store))
        {
            foreach (var category in categories)
            {
                if (category.Deleted is null) Single(code, category);
                else List(code, category);
            }
            // A null line leaves the category out, as a single record needs no list.
            Each("private void CreateLists()", static c => c.Deleted is null ? null : $"{c.Field} = _create{c.Record.Name}List();");
            Each("private void AddReceivers()", static c => $"SocialsvProtoGen.AddDiffResultReceiver<{c.Diff.Name}>(_Diff{c.Name}Receive);");
            // Names the same methods as AddReceivers. Called on the same store object, the
            // delegates compare equal, so the registered ones can be found again.
            Each("private void RemoveReceivers()", static c => $"SocialsvProtoGen.RemoveDiffResultReceiver<{c.Diff.Name}>(_Diff{c.Name}Receive);");
        }
        using (code.Block("namespace proto"))
        using (code.Block("partial class SocialsvProtoGen"))
            Each($"private static void onDiffResultRecvCall({diff.Name} data)", static c => $"Deliver(data.{c.Field});");
        return code.ToString();

        void Each(string head, Func<Category, string?> line)
        {
            using (code.Block(head))
                foreach (var category in categories)
                    if (line(category) is { } text) code.Line(text);
        }
    }

    private static void Single(CodeWriter code, Category category)
    {
        string name = category.Name, record = category.Record.Name;
        code.Line($"/// <summary>Null until the servers have sent it.</summary>");
        code.Line($"public {record} {category.Field};");
        code.Line($"protected virtual void _OnModify{name}({record} info) => {category.Field} = info;");
        code.Line($"protected virtual void OnDiff{name}Receive({category.Diff.Name} diff) {{ }}");
        using (code.Block($"private void _Diff{name}Receive({category.Diff.Name} diff)"))
        {
            // The pattern needs an array whose first entry is not null; further entries are
            // ignored. When it fails, the field keeps its earlier value, yet the hook still runs.
            code.Line($"if (diff.modify is [{{ }} info, ..]) _OnModify{name}(info);");
            code.Line($"OnDiff{name}Receive(diff);");
        }
    }

    private static void List(CodeWriter code, Category category)
    {
        string name = category.Name, record = category.Record.Name, list = record + "List";
        var keys = category.Keys;
        // A single int field gives int; two fields give a named tuple such as (int type, int id).
        string keyType = Tuple(keys, static k => $"{k.Type.ToDisplayString(Names.Full)} {k.Name}", keys[0].Type.ToDisplayString(Names.Full));
        string deleted = ((IArrayTypeSymbol)category.Deleted!.Type).ToDisplayString(Names.Full);
        // Keys of several fields come as records with fields of the same names.
        string deletedKeys = keys.Count == 1 ? "del" : $"System.Array.ConvertAll(del, static d => {Tuple(keys, static k => "d." + k.Name, "")})";

        // A single string key that is null becomes an empty string, so KeyOf does not return null
        // for it.
        string singleKey = $"info.{keys[0].Name}{(keyType == "string" ? " ?? \"\"" : "")}";
        using (code.Block($"public class {list} : KeyedList<{record}, {keyType}>"))
            code.Line($"protected override {keyType} KeyOf({record} info) => {Tuple(keys, static k => "info." + k.Name, singleKey)};");
        code.Line($"public {list} {category.Field};");
        // Virtual, so a derived store can supply its own subclass of the list when CreateLists
        // runs.
        code.Line($"protected virtual {list} _create{list}() => new();");
        code.Line($"protected virtual void OnDiff{name}Receive({category.Diff.Name} diff) {{ }}");
        code.Line($"public void _Modify{name}({record}[] modify) => {category.Field}.SetList(modify);");
        code.Line($"public void _Delete{name}({deleted} del) => {category.Field}.RemoveList({deletedKeys});");
        using (code.Block($"private void _Diff{name}Receive({category.Diff.Name} diff)"))
        {
            // Null and empty arrays are skipped. Changes go in before deletions, so a key found in
            // both is handed to RemoveList last; the hook follows and sees the list after both
            // steps.
            code.Line($"if (diff.modify is {{ Length: > 0 }}) _Modify{name}(diff.modify);");
            code.Line($"if (diff.del is {{ Length: > 0 }}) _Delete{name}(diff.del);");
            code.Line($"OnDiff{name}Receive(diff);");
        }
    }

    /// <summary>
    /// C# has no syntax for a tuple of one element, so a lone key uses the text in single. Keys
    /// type and id with a part that prefixes "d." give (d.type, d.id).
    /// </summary>
    private static string Tuple(List<IFieldSymbol> keys, Func<IFieldSymbol, string> part, string single) =>
        keys.Count == 1 ? single : $"({string.Join(", ", keys.Select(part))})";
}

/*
 * Gives each partial type with saved members the methods CopySaved, WriteSaved and ReadSaved.
 * IsMarked picks candidates by syntax alone, and Write turns one declaration into a source text,
 * or into null when there is nothing to add. An engine object overrides the methods of its base,
 * while another type implements ISavedRecord for itself. The three methods go over one list of
 * Field, so names and forms agree between writing and reading.
 */
namespace Generators;

/// <summary>Writes the copier, writer and reader of every partial type that has saved fields.</summary>
[Generator]
public sealed class SavedGenerator : IIncrementalGenerator
{
    /// <summary>
    /// Records compare by value, so an edit that leaves file name and text the same causes no new
    /// output.
    /// </summary>
    private sealed record Output(string File, string Text);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var outputs = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is TypeDeclarationSyntax type && IsMarked(type),
            static (syntax, stop) => Write((TypeDeclarationSyntax)syntax.Node, syntax.SemanticModel, stop));
        context.RegisterSourceOutput(outputs, static (output, code) =>
        {
            if (code is not null) output.AddSource(code.File, code.Text);
        });
    }

    private static bool IsMarked(TypeDeclarationSyntax type) =>
        IsMarked(type.AttributeLists) || type.Members.Any(static member => IsMarked(member.AttributeLists));

    /// <summary>
    /// Compares the name as it is spelled in the source, without its arguments, so [Saved(Shared =
    /// true)] counts as well. No symbol is needed, which keeps the first filter cheap.
    /// </summary>
    private static bool IsMarked(SyntaxList<AttributeListSyntax> lists) =>
        lists.Any(static list => list.Attributes.Any(static a => a.Name.ToString() is "Saved" or "Engine.Saved"));

    private static Output? Write(TypeDeclarationSyntax declaration, SemanticModel model, CancellationToken stop)
    {
        if (model.GetDeclaredSymbol(declaration, stop) is not INamedTypeSymbol type || !type.IsPartial()) return null;
        // A type in several parts is written once, for the first part that has a mark.
        var first = type.DeclaringSyntaxReferences.Select(r => (TypeDeclarationSyntax)r.GetSyntax(stop)).First(IsMarked);
        // Two parts would otherwise give two sources of the same name, which AddSource refuses.
        if (first != declaration) return null;

        // Members without a form are dropped, so that the rest still compiles; SavedAnalyzer
        // reports them. The code below relies on Form not being null.
        var fields = SavedMembers.Of(type).Select(static m => new Field(m.Member.Name, m.Type)).Where(static f => f.Form is not null).ToList();
        string name = type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat);
        bool isObject = type.IsEngineObject(), derived = isObject || type.BaseType is { } parent && SavedMembers.IsRecord(parent);
        string access = isObject ? AccessIn(type) : "public ";
        // Roslyn counts a struct as sealed, so it gets neither word, like a sealed class without a
        // record as its parent.
        string how = derived ? "override " : type.IsSealed ? "" : "virtual ";

        var code = new CodeWriter();
        using (code.TypeScope(type, isObject ? "" : $" : global::Engine.ISavedRecord<{name}>"))
        {
            // Of a record each class has a copier of its own, for its own type.
            using (code.Block(isObject
                ? $"{access}override void CopySaved(global::Engine.EngineObject from, global::Engine.Copier copier)"
                : $"public void CopySaved({name} from, global::Engine.Copier copier)"))
            {
                if (derived) code.Line("base.CopySaved(from, copier);");
                // The override takes any EngineObject, so the fields need a cast. Without fields
                // the variable would be unused.
                if (isObject && fields.Count > 0) code.Line($"var other = ({name})from;");
                foreach (var field in fields) code.Line($"this.{field.Name} = {field.Copied(isObject ? "other" : "from")}{field.IfNull};");
            }
            using (code.Block($"{access}{how}void WriteSaved(global::Engine.SavedWriter writer)"))
            {
                if (derived) code.Line("base.WriteSaved(writer);");
                foreach (var field in fields) code.Line($"writer.Field<{field.Type}, {field.Form}>(\"{field.Name}\", this.{field.Name});");
            }
            using (code.Block($"{access}{how}void ReadSaved(global::Engine.SavedReader reader)"))
            {
                // Reads in the order of WriteSaved, the base first. The field's present value is
                // handed over along with its name.
                if (derived) code.Line("base.ReadSaved(reader);");
                foreach (var field in fields)
                    code.Line($"this.{field.Name} = reader.Field<{field.Type}, {field.Form}>(\"{field.Name}\", this.{field.Name}){field.IfNull};");
            }
        }
        return new Output(CodeWriter.FileName(type, "Saved"), code.ToString());
    }

    // An override in another assembly may not repeat "internal".
    private static string AccessIn(INamedTypeSymbol type)
    {
        // Call this only for an engine object: First throws when no base type matches.
        var engine = type.BaseTypes().First(Names.IsEngineObjectItself).ContainingAssembly;
        bool inside = SymbolEqualityComparer.Default.Equals(engine, type.ContainingAssembly) || engine.GivesAccessTo(type.ContainingAssembly);
        return inside ? "protected internal " : "protected ";
    }

    private sealed class Field(string name, ITypeSymbol type)
    {
        public string Name => name;
        public string Type { get; } = type.ToDisplayString(Names.Full);
        public string? Form { get; } = SavedMembers.Form(type);

        /// <summary>Texts, arrays and lists are never null unless their type says so.</summary>
        public string IfNull => type.NullableAnnotation == NullableAnnotation.Annotated ? ""
            : IsOf("TextFormatter") ? " ?? \"\"" : IsOf("ArrayFormatter") || IsOf("ListFormatter") ? " ?? []" : "";

        /// <summary>
        /// Raw values hold no references and strings never change, so plain assignment is enough.
        /// References go through the copier, and what is left through the static Copy of its form.
        /// For a List&lt;int&gt; field that is ListFormatter's Copy, followed by "?? []" from
        /// IfNull if the list isn't marked nullable.
        /// </summary>
        public string Copied(string from) =>
            IsOf("RawFormatter") || IsOf("TextFormatter") ? $"{from}.{name}"
            : IsOf("ReferenceFormatter") ? $"copier.Ref({from}.{name})"
            : $"{Form}.Copy({from}.{name}, copier)";

        /// <summary>
        /// Comparing only the start leaves the type arguments aside. Fields with a null Form must
        /// be filtered out before this is called.
        /// </summary>
        private bool IsOf(string form) => Form!.StartsWith("global::Engine." + form);
    }
}

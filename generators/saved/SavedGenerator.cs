namespace Generators;

/// <summary>Writes the copier, writer and reader of every partial type that has saved fields.</summary>
[Generator]
public sealed class SavedGenerator : IIncrementalGenerator
{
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

    private static bool IsMarked(SyntaxList<AttributeListSyntax> lists) =>
        lists.Any(static list => list.Attributes.Any(static a => a.Name.ToString() is "Saved" or "Engine.Saved"));

    private static Output? Write(TypeDeclarationSyntax declaration, SemanticModel model, CancellationToken stop)
    {
        if (model.GetDeclaredSymbol(declaration, stop) is not INamedTypeSymbol type || !type.IsPartial()) return null;
        // A type in several parts is written once, for the first part that has a mark.
        var first = type.DeclaringSyntaxReferences.Select(r => (TypeDeclarationSyntax)r.GetSyntax(stop)).First(IsMarked);
        if (first != declaration) return null;

        var fields = SavedMembers.Of(type)
            .Select(static m => (m.Member.Name, m.Type, Form: SavedMembers.Form(m.Type)))
            .Where(static m => m.Form is not null).ToList();
        string name = type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat);
        bool isObject = type.IsEngineObject(), derived = isObject || type.BaseType is { } b && SavedMembers.IsRecord(b);

        var code = new CodeWriter();
        using (code.TypeScope(type, isObject ? "" : $" : global::Engine.ISavedRecord<{name}>"))
        {
            string access = "public";
            if (isObject)
            {
                var engine = type.BaseTypes().First(static t => t.ToDisplayString() == Names.EngineObject).ContainingAssembly;
                bool inside = SymbolEqualityComparer.Default.Equals(engine, type.ContainingAssembly) || engine.GivesAccessTo(type.ContainingAssembly);
                access = inside ? "protected internal override" : "protected override";
            }
            using (code.Block($"{access} void CopySaved({(isObject ? "global::Engine.EngineObject" : name)} from, global::Engine.Copier copier)"))
            {
                if (derived) code.Line("base.CopySaved(from, copier);");
                if (fields.Count > 0) code.Line(isObject ? $"var other = ({name})from;" : "var other = from;");
                foreach (var (field, fieldType, form) in fields) code.Line($"{field} = {Copy(field, form!)};");
            }
        }
        return new Output(CodeWriter.FileName(type, "Saved"), code.ToString());
    }

    private static string Copy(string field, string form) =>
        form.StartsWith("global::Engine.RawForm") ? $"other.{field}"
        : form.StartsWith("global::Engine.ReferenceForm") ? $"copier.Ref(other.{field})"
        : $"{form}.Copy(other.{field}, copier)";
}

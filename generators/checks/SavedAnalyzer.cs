/*
 * Reports two errors about types with saved fields. Initialize has CheckType run for each named
 * type; it returns at once unless SavedMembers.HasAny finds a mark, then looks whether the type
 * can be extended, and last at its members. It asks the same SavedMembers.Of and SavedMembers.Form
 * from which SavedGenerator writes its code, so a member reported as ENG003 is one that the
 * generator leaves out.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Generators;

/// <summary>Tells why a field marked [Saved] would not be saved.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class SavedAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor notPartial = new("ENG002", "Saved fields in a type that is not partial",
        "{0} has saved fields, so it and the types around it must be partial", "Engine", DiagnosticSeverity.Error, true);

    private static readonly DiagnosticDescriptor notStorable = new("ENG003", "Saved field of a type that can't be stored",
        "{0} can't be saved: {1}", "Engine", DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [notPartial, notStorable];

    public override void Initialize(AnalysisContext context)
    {
        // CheckType may run for several types at once, so it is static and keeps its work in
        // locals.
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterSymbolAction(CheckType, SymbolKind.NamedType);
    }

    private static void CheckType(SymbolAnalysisContext context)
    {
        var type = (INamedTypeSymbol)context.Symbol;
        if (!SavedMembers.HasAny(type)) return;
        // This doesn't end the check: a type can get ENG002 and errors for its members together.
        if (!type.ContainingTypes().All(static t => t.IsPartial())) Report(notPartial, type, type.Name);

        var saved = SavedMembers.Of(type).ToList();
        foreach (var (member, memberType) in saved)
            if (SavedMembers.Form(memberType) is null)
                Report(notStorable, member, member.Name, $"{memberType.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat)} "
                    + "is neither a simple value, an engine object, nor a type with saved fields, nor an array or list of these");
        // Members that carry the mark themselves but that Of has passed over, such as a readonly
        // or static field. A nested type is skipped because its mark concerns its own members, and
        // CheckType is called for it separately.
        foreach (var member in type.GetMembers().Where(static m => m.HasAttribute(Names.Saved) && m is not INamedTypeSymbol))
            if (!saved.Any(s => SymbolEqualityComparer.Default.Equals(s.Member, member)))
                Report(notStorable, member, member.Name, "it must be a field or an auto-property that can be set");

        void Report(DiagnosticDescriptor rule, ISymbol at, params object[] arguments) =>
            context.ReportDiagnostic(Diagnostic.Create(rule, at.Locations[0], arguments));
    }
}

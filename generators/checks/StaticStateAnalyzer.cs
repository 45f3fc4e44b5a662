/*
 * Reports ENG004 where StaticStateGenerator finds static values in a type that it can't extend
 * because some type in the nesting isn't partial. Initialize asks StaticStateGenerator.Register
 * once for each compilation and registers Check only when that gives something, so other projects
 * cost nothing more.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Generators;

/// <summary>Finds types whose static fields a reset could not give their first values.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class StaticStateAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor rule = new("ENG004", "Static field that no reset reaches",
        "{0} has static fields that change, so it and the types around it must be partial: a reset gives them their first values",
        "Engine", DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (StaticStateGenerator.Register(start.Compilation) is not null)
                start.RegisterSymbolAction(Check, SymbolKind.NamedType);
        });
    }

    private static void Check(SymbolAnalysisContext context)
    {
        var type = (INamedTypeSymbol)context.Symbol;
        // The tests on symbols come first because they spare reading the syntax. A type inside a
        // generic one is passed over too, partial or not.
        if (type.ContainingTypes().Any(static t => t.IsGenericType) || type.ContainingTypes().All(static t => t.IsPartial())) return;
        // One part with such values is enough, and the type is reported once, at its first
        // location.
        if (type.DeclaringSyntaxReferences.Any(r => r.GetSyntax(context.CancellationToken) is TypeDeclarationSyntax part && StaticStateGenerator.Values(part).Any()))
            context.ReportDiagnostic(Diagnostic.Create(rule, type.Locations[0], type.Name));
    }
}

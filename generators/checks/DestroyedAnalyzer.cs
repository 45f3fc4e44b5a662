/*
 * Reports an error where a null test looks at the reference alone and so bypasses the engine's own
 * ==, which counts destroyed objects as null. Initialize decides per compilation whether the check
 * applies and registers Check.Run for the operations that can hold such a test. Run sorts them by
 * form, Compare handles == and !=, and Refuse decides from the static type: an engine object, or
 * an interface that one implements. InterfacesOfObjects gathers those interfaces when Refuse first
 * asks for them.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Generators;

/// <summary>
/// Refuses null tests that take a destroyed engine object for a living one. For projects that set the build property
/// DestroyedEqualsNull.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor rule = new("ENG001", "Null test that misses destroyed objects",
        "{0} takes a destroyed {1} for a living one: test it with {2}", "Engine", DiagnosticSeverity.Error, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [rule];

    public override void Initialize(AnalysisContext context)
    {
        // Run may be called on several threads at once. Check holds no changing state but the
        // Lazy, which is thread-safe by default.
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            start.Options.AnalyzerConfigOptionsProvider.GlobalOptions.TryGetValue("build_property.DestroyedEqualsNull", out string? wanted);
            // The property must read exactly "true". Without it, or without the engine's object
            // type in the compilation, no action is registered.
            if (wanted != "true" || start.Compilation.GetTypeByMetadataName(Names.EngineObject) is not { } engineObject) return;
            // Lazy because the walk covers whole assemblies; one result then serves the rest of
            // the compilation.
            var check = new Check(engineObject, new Lazy<HashSet<ISymbol>>(() => InterfacesOfObjects(start.Compilation, engineObject)));
            start.RegisterOperationAction(check.Run, OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment,
                OperationKind.ConstantPattern, OperationKind.RecursivePattern, OperationKind.DeclarationPattern, OperationKind.TypePattern,
                OperationKind.IsType, OperationKind.Binary);
        });
    }

    private sealed class Check(INamedTypeSymbol engineObject, Lazy<HashSet<ISymbol>> interfaces)
    {
        public void Run(OperationAnalysisContext context)
        {
            switch (context.Operation)
            {
                // Must stand before the general ?. case, or instance?. on a manager would be
                // refused. The exception covers ?. alone; ?? on the same property is still
                // examined.
                case IConditionalAccessOperation { Operation: IMemberReferenceOperation { Member: { IsStatic: true, Name: "instance" }, Type: { } type } }
                    when IsManager(type):
                    break;
                case IConditionalAccessOperation access: Refuse("?.", access.Operation.Type); break;
                case ICoalesceOperation coalesce: Refuse("??", coalesce.Value.Type); break;
                case ICoalesceAssignmentOperation assignment: Refuse("??=", assignment.Target.Type); break;
                // Catches "is not null" too, since the negated pattern contains this constant
                // pattern as an operation of its own.
                case IConstantPatternOperation { Value.ConstantValue: { HasValue: true, Value: null } } pattern: Refuse("is null", pattern.InputType); break;
                // A pattern with a type of its own asks for the class, which a destroyed object still has.
                case IRecursivePatternOperation pattern when IsSame(pattern.InputType, pattern.MatchedType): Refuse("is { }", pattern.InputType); break;
                // On a variable declared as Unit, "is Unit u" can fail for null alone, so it is a
                // null test; on a wider type it asks for the class and passes. "var u" has no
                // MatchedType and is left out.
                case IDeclarationPatternOperation { MatchedType: { } matched } pattern when IsSame(pattern.InputType, matched): Refuse("is " + matched.Name, matched); break;
                case ITypePatternOperation pattern when IsSame(pattern.InputType, pattern.MatchedType): Refuse("is " + pattern.MatchedType.Name, pattern.InputType); break;
                case IIsTypeOperation test when IsSame(Stated(test.ValueOperand), test.TypeOperand): Refuse("is " + test.TypeOperand.Name, test.TypeOperand); break;
                // A null OperatorMethod means the built-in comparison; where an overloaded
                // operator was chosen, there is nothing to report.
                case IBinaryOperation { OperatorMethod: null, OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } comparison:
                    Compare(comparison);
                    break;
            }

            void Compare(IBinaryOperation comparison)
            {
                string sign = comparison.OperatorKind == BinaryOperatorKind.Equals ? "==" : "!=";
                // Implicit conversions are looked through, because a comparison by reference may
                // convert its operands to object and hide their declared types.
                ITypeSymbol? left = Stated(comparison.LeftOperand), right = Stated(comparison.RightOperand);
                // With a destroyed object on one side and null on the other the answer would be "different".
                if (left is null || right is null) Refuse(sign, left ?? right);
                else if (IsObject(left) != IsObject(right)) Refuse(sign, IsObject(left) ? right : left, always: true);
            }

            // With always set, the interface lookup is skipped, because the other side is known to
            // be an engine object; then even a side typed object is reported. The advice differs
            // because the overloaded operators are chosen for a class but not for an interface.
            void Refuse(string sign, ITypeSymbol? type, bool always = false)
            {
                if (type is null || type.IsValueType) return;
                bool isObject = IsObject(type);
                if (!always && !isObject && !interfaces.Value.Contains(type.OriginalDefinition)) return;
                context.ReportDiagnostic(Diagnostic.Create(rule, context.Operation.Syntax.GetLocation(), "'" + sign + "'",
                    type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat), isObject ? "== null or != null" : "EngineObject.Exists"));
            }
        }

        /// <summary>
        /// A type parameter counts through its constraints, and the recursion follows a chain such
        /// as T : U, U : Unit.
        /// </summary>
        private bool IsObject(ITypeSymbol type) => type is ITypeParameterSymbol parameter
            ? parameter.ConstraintTypes.Any(IsObject)
            : type.BaseTypes().Any(t => SymbolEqualityComparer.Default.Equals(t, engineObject));

        // A manager gives up its place before it counts as destroyed.
        private static bool IsManager(ITypeSymbol type) => type.BaseTypes().Any(static t => t.Name == "ComponentSingleton");

        private static bool IsSame(ITypeSymbol? a, ITypeSymbol? b) => SymbolEqualityComparer.Default.Equals(a, b);

        // The type as written; null for the word null.
        private static ITypeSymbol? Stated(IOperation operand)
        {
            while (operand is IConversionOperation { IsImplicit: true } conversion) operand = conversion.Operand;
            return operand.ConstantValue is { HasValue: true, Value: null } ? null : operand.Type;
        }
    }

    /// <summary>The game's and the engine's interfaces behind which an engine object may hide.</summary>
    private static HashSet<ISymbol> InterfacesOfObjects(Compilation compilation, INamedTypeSymbol engineObject)
    {
        var found = new HashSet<ISymbol>(SymbolEqualityComparer.Default);
        string engine = engineObject.ContainingAssembly.Name;
        Visit(compilation.Assembly.GlobalNamespace);
        // A class derived directly from an engine type needs a reference to the engine's assembly,
        // so assemblies without one are not walked.
        foreach (var assembly in compilation.SourceModule.ReferencedAssemblySymbols)
            if (assembly.Name == engine || assembly.Modules.Any(m => m.ReferencedAssemblies.Any(r => r.Name == engine))) Visit(assembly.GlobalNamespace);
        return found;

        void Visit(INamespaceOrTypeSymbol at)
        {
            // Interfaces in System namespaces are dropped, so a plain null test on an IDisposable
            // is not reported. Original definitions are stored, so IPool<Unit> is later found as
            // IPool<T>.
            if (at is INamedTypeSymbol type && type.IsEngineObject())
                foreach (var one in type.AllInterfaces)
                    if (!one.ContainingNamespace.ToDisplayString().StartsWith("System")) found.Add(one.OriginalDefinition);
            // A type's members include its nested types, so the recursion reaches those as well as
            // nested namespaces.
            foreach (var member in at.GetMembers().OfType<INamespaceOrTypeSymbol>()) Visit(member);
        }
    }
}

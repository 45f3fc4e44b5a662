namespace System.Runtime.CompilerServices
{
    // Lets records compile for the framework that compilers load their plug-ins with.
    internal static class IsExternalInit;
}

namespace Generators
{
    /// <summary>Names of the engine that generated code and diagnostics refer to, and questions asked about symbols.</summary>
    internal static class Names
    {
        public const string Saved = "Engine.SavedAttribute", EngineObject = "Engine.EngineObject";

        // With nullable annotations left out, as generated code is written without them.
        public static readonly SymbolDisplayFormat Full = SymbolDisplayFormat.FullyQualifiedFormat;

        public static bool HasAttribute(this ISymbol symbol, string name) => symbol.Attribute(name) is not null;

        public static AttributeData? Attribute(this ISymbol symbol, string name) =>
            symbol.GetAttributes().FirstOrDefault(attribute => attribute.AttributeClass?.ToDisplayString() == name);

        public static bool IsEngineObject(this ITypeSymbol type) => type.BaseTypes().Any(IsEngineObjectItself);

        public static bool IsEngineObjectItself(this ITypeSymbol type) => type.WithNullableAnnotation(NullableAnnotation.None).ToDisplayString() == EngineObject;

        /// <summary>The type itself, then its base types.</summary>
        public static IEnumerable<ITypeSymbol> BaseTypes(this ITypeSymbol type)
        {
            for (ITypeSymbol? at = type; at is not null; at = at.BaseType) yield return at;
        }

        /// <summary>The type itself, then those it is declared in, from the inside.</summary>
        public static IEnumerable<INamedTypeSymbol> ContainingTypes(this INamedTypeSymbol type)
        {
            for (var at = type; at is not null; at = at.ContainingType) yield return at;
        }

        public static bool IsPartial(this INamedTypeSymbol type) => type.DeclaringSyntaxReferences
            .Any(static r => r.GetSyntax() is TypeDeclarationSyntax d && d.Modifiers.Any(static m => m.Text == "partial"));
    }
}

namespace Generators;

/// <summary>Which members of a class or struct are stored, and in which form a member's type is.</summary>
internal static class SavedMembers
{
    /// <summary>
    /// The marked fields and auto-properties of the type itself, in their order; of a type that is marked as a whole
    /// all public ones.
    /// </summary>
    public static IEnumerable<(ISymbol Member, ITypeSymbol Type)> Of(INamedTypeSymbol type)
    {
        bool whole = type.HasAttribute(Names.Saved);
        var members = type.GetMembers();
        foreach (var member in members)
        {
            if (member.IsStatic || !(member.HasAttribute(Names.Saved) || whole && member.DeclaredAccessibility == Accessibility.Public)) continue;
            if (member is IFieldSymbol { IsReadOnly: false, AssociatedSymbol: null } field) yield return (member, field.Type);
            if (member is IPropertySymbol { SetMethod.IsInitOnly: false } property
                && members.Any(m => m is IFieldSymbol f && SymbolEqualityComparer.Default.Equals(f.AssociatedSymbol, property)))
                yield return (member, property.Type);
        }
    }

    public static bool HasAny(ITypeSymbol type) => type is INamedTypeSymbol named
        && (named.HasAttribute(Names.Saved) || named.GetMembers().Any(static m => m.HasAttribute(Names.Saved)));

    /// <summary>A class or struct that is stored inside the object it belongs to.</summary>
    public static bool IsRecord(ITypeSymbol type) => !type.IsEngineObject() && (HasAny(type) || type.Interfaces
        .Any(static i => i.OriginalDefinition.ToDisplayString() == "Engine.ISavedRecord<T>"));

    /// <summary>The engine's form that stores and copies values of a type, or null when nothing does.</summary>
    public static string? Form(ITypeSymbol type)
    {
        string name = type.ToDisplayString(Names.Full);
        if (type.SpecialType == SpecialType.System_String) return "global::Engine.TextFormatter";
        if (type is IArrayTypeSymbol { Rank: 1 } array)
            return Form(array.ElementType) is { } item ? $"global::Engine.ArrayFormatter<{array.ElementType.ToDisplayString(Names.Full)}, {item}>" : null;
        if (type is INamedTypeSymbol { Name: "List", TypeArguments.Length: 1 } list
            && list.ContainingNamespace.ToDisplayString() == "System.Collections.Generic")
            return Form(list.TypeArguments[0]) is { } item ? $"global::Engine.ListFormatter<{list.TypeArguments[0].ToDisplayString(Names.Full)}, {item}>" : null;
        if (type.Interfaces.Any(static i => i.OriginalDefinition.ToDisplayString() == "Engine.ISavedFormatter<T>")) return name;
        if (type.TypeKind == TypeKind.TypeParameter) return $"global::Engine.AnyFormatter<{name}>";
        if (type.TypeKind == TypeKind.Interface || type.IsEngineObject()) return $"global::Engine.ReferenceFormatter<{name}>";
        if (Size(type).Size > 0) return $"global::Engine.RawFormatter<{name}>";
        if (IsRecord(type))
            return type.Attribute(Names.Saved) is { } saved && saved.NamedArguments.Any(static a => a is { Key: "Shared", Value.Value: true })
                ? $"global::Engine.SharedFormatter<{name}>" : $"global::Engine.RecordFormatter<{name}>";
        return null;
    }

    /// <summary>
    /// Size and alignment of a value that is the same bytes wherever it is stored; (0, 0) for one with references,
    /// pointers or unused bytes between its fields.
    /// </summary>
    private static (int Size, int Align) Size(ITypeSymbol type)
    {
        switch (type.SpecialType)
        {
            case SpecialType.System_Boolean or SpecialType.System_Byte or SpecialType.System_SByte: return (1, 1);
            case SpecialType.System_Char or SpecialType.System_Int16 or SpecialType.System_UInt16: return (2, 2);
            case SpecialType.System_Int32 or SpecialType.System_UInt32 or SpecialType.System_Single: return (4, 4);
            case SpecialType.System_Int64 or SpecialType.System_UInt64 or SpecialType.System_Double: return (8, 8);
        }
        if (type is not INamedTypeSymbol { TypeKind: TypeKind.Struct or TypeKind.Enum, IsGenericType: false } named) return default;
        if (named.EnumUnderlyingType is { } underlying) return Size(underlying);
        if (named.SpecialType != SpecialType.None || HasOwnLayout(named) || HasUnsaved(named)) return default;
        int size = 0, align = 1;
        foreach (var field in named.GetMembers().OfType<IFieldSymbol>().Where(static f => !f.IsStatic))
        {
            var inner = Size(field.Type);
            if (inner.Size == 0 || size % inner.Align != 0) return default;
            size += inner.Size;
            align = Math.Max(align, inner.Align);
        }
        return size % align == 0 ? (size, align) : default;
    }

    private static bool HasOwnLayout(INamedTypeSymbol type) =>
        type.Attribute("System.Runtime.InteropServices.StructLayoutAttribute") is { } layout && layout.ConstructorArguments[0].Value is not 0;

    // A struct that keeps some of its fields for itself is stored field by field.
    private static bool HasUnsaved(INamedTypeSymbol type) =>
        HasAny(type) && Of(type).Count() != type.GetMembers().OfType<IFieldSymbol>().Count(static f => !f.IsStatic);
}

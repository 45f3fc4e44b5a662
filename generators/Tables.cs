/*
 * Turns a marked table class into the source of its reader: a partial class whose cursors decode
 * cells from the container's arrays on demand. For a marked type, Initialize builds a TableWriter,
 * whose constructor reads the Row parameters into a list of columns, and calls Write. Write picks
 * the Plain layout (a cursor on a row) or the Grouped one (a cursor on a group, then one on an
 * item) and fills it with fragments from the other methods. A column's place in the list is also
 * its place in constantArray, so the parameter order must match the stored data.
 */
namespace Generators;

/// <summary>
/// Writes the readers of every master-data table marked <c>[Table]</c> from the parameters of its <c>Row</c>:
/// the key, the item key of a grouped table (named <c>key</c>), then one column each.
/// </summary>
[Generator]
public sealed class Tables : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // The transform hands on strings, not symbols. The pipeline compares them by value, so
        // AddSource does not run again while an edit leaves the text the same.
        var tables = context.SyntaxProvider.ForAttributeWithMetadataName(
            "Game.TableAttribute",
            (_, _) => true,
            (marked, _) => (marked.TargetSymbol.Name, Source: new TableWriter((INamedTypeSymbol)marked.TargetSymbol).Write()));
        // The type name alone is the hint name. AddSource refuses a repeated one, so two marked
        // tables may not share a name, even in different namespaces.
        context.RegisterSourceOutput(tables, (output, table) => output.AddSource(table.Name + ".g.cs", table.Source));
    }

    private sealed class TableWriter
    {
        private readonly INamedTypeSymbol table;
        private readonly string keyType;
        private readonly string? itemKeyType; // of a grouped table
        /// <summary>
        /// In stored order: index c here selects the descriptor of column c in constantArray.
        /// Sorting or inserting would make getters read another column's data.
        /// </summary>
        private readonly List<Column> columns = [];

        /// <summary>
        /// Row must be a single nested type, or Single throws. The constructor with the longest
        /// parameter list stands for the columns, so shorter ones, such as a record's copy
        /// constructor, are passed over.
        /// </summary>
        public TableWriter(INamedTypeSymbol table)
        {
            this.table = table;
            var parameters = table.GetTypeMembers("Row").Single().InstanceConstructors
                .OrderByDescending(c => c.Parameters.Length).First().Parameters;
            keyType = parameters[0].Type.ToDisplayString();
            int first = 1;
            // Grouping hangs on the second parameter being named exactly key. The post-increment
            // reads index 1 and leaves first at 2: in Row(int id, int key, short level) the
            // columns start at level, and the item key does not become one.
            if (parameters.Length > 1 && parameters[1].Name == "key") itemKeyType = parameters[first++].Type.ToDisplayString();
            foreach (var parameter in parameters.Skip(first)) AddColumns(parameter);
        }

        private bool IsGrouped => itemKeyType is not null;

        /// <summary>
        /// Double braces are holes; single ones are literal C# in the output. A fragment is
        /// inserted as it stands and is not indented again, so it must bring its own indentation
        /// and line breaks.
        /// </summary>
        public string Write() => $$"""
            using Quoll;

            namespace {{table.ContainingNamespace}};

            partial class {{table.Name}} : ISingletonAsset
            {
                public static {{table.Name}} instance { get; set; }

                public int length => keys.Length;

                public void _SetInstance() => instance = this;

                public void _ClearInstance()
                {
                    if (ReferenceEquals(instance, this)) instance = null;
                }
            {{(IsGrouped ? Grouped() : Plain())}}
            }

            """;

        /// <summary>
        /// The unsigned comparison in isValid covers both ends at once: index -1 becomes
        /// 4294967295, which is not below length. Next steps first and tests afterwards, so a walk
        /// from GetTop must check isValid and read row 0 before its first call to Next.
        /// </summary>
        private string Plain() => $$"""

                public Access GetTop() => new(this, 0);
            {{Getter("Access")}}{{StringCache()}}{{Positions()}}

                /// <summary>Stands on one row; not valid when the key it was asked for is absent.</summary>
                public struct Access({{table.Name}} container, int index)
                {
                    public int index = index;
                    public {{table.Name}} container = container;

                    public readonly bool isValid => container != null && (uint)index < (uint)container.length;
                    public readonly {{keyType}} container_key => ({{keyType}})container.keys[index];
            {{Walk("index")}}{{Columns()}}
                }
            """;

        /// <summary>
        /// The first three blocks of constantArray (column offsets, group sizes, first item keys)
        /// open with their length, which is how the next block is found. With 2 columns and 3
        /// groups the lengths are 6, 3 and 3, so sizes start at 7, keys at 11 and truncations at
        /// 15. For group 1, containerOffset is 1 + 2 * 1 = 3 and truncateOffset is 15 + 1 + 2 * 2 *
        /// 1 = 20: heads at 20 and 21, tails at 22 and 23. A group that is not valid has length 0,
        /// so Cell returns before it indexes anything.
        /// </summary>
        private string Grouped() => $$"""

                public const int constantParameterNum = {{columns.Count}};

                // Where the blocks of group sizes, item keys and truncations start in the column descriptors.
                public int constantSizeOffset => constantArray[0] + 1;
                public int constantKeyOffset => constantSizeOffset + constantArray[constantSizeOffset] + 1;
                public int constantTruncateOffset => constantKeyOffset + constantArray[constantKeyOffset] + 1;

                public ContainerAccess GetTop() => new(this, 0);
            {{Getter("ContainerAccess")}}{{StringCache()}}

                /// <summary>Stands on one group; not valid when the key it was asked for is absent.</summary>
                public struct ContainerAccess({{table.Name}} container, int containerIndex)
                {
                    public int containerIndex = containerIndex;
                    public {{table.Name}} container = container;

                    public readonly bool isValid => container != null && (uint)containerIndex < (uint)container.length;
                    public readonly {{keyType}} container_key => ({{keyType}})container.keys[containerIndex];

                    /// <summary>Number of items; 0 for a group that is not valid.</summary>
                    public readonly int length => isValid ? container.constantArray[container.constantSizeOffset + 1 + containerIndex] : 0;

                    internal readonly int firstKey => container.constantArray[container.constantKeyOffset + 1 + containerIndex];

                    public readonly Access GetTop() => new(this, 0);

                    public readonly Access Get({{itemKeyType}} itemKey) =>
                        new(this, isValid ? ContainerFinder.GetIndex((int)itemKey, container.itemKeys, firstKey, length) - firstKey : -1);
            {{Walk("containerIndex")}}
                }

                /// <summary>Stands on one item of a group; not valid when the key it was asked for is absent.</summary>
                public struct Access(ContainerAccess containerAccess, int index)
                {
                    public int index = index;
                    public ContainerAccess containerAccess = containerAccess;
                    public int containerOffset = 1 + constantParameterNum * containerAccess.containerIndex;
                    public int truncateOffset = containerAccess.isValid
                        ? containerAccess.container.constantTruncateOffset + 1 + 2 * constantParameterNum * containerAccess.containerIndex : 0;

                    public readonly {{table.Name}} container => containerAccess.container;
                    public readonly bool isValid => (uint)index < (uint)containerAccess.length;
                    public readonly {{itemKeyType}} key => ({{itemKeyType}})container.itemKeys[containerAccess.firstKey + index];
            {{Walk("index")}}

                    private readonly T Cell<T>(T[] array, int column)
                    {
                        int length = containerAccess.length;
                        if (length == 0) return default;
                        int[] constants = container.constantArray;
                        int head = constants[truncateOffset + column], tail = constants[truncateOffset + constantParameterNum + column];
                        return KeyColumnContainerBase.GetValue(index, array, head, tail, constants[containerOffset + column], length);
                    }
            {{Columns()}}
                }
            """;

        /// <summary>
        /// Yields nothing when the table's own source declares a member called Get, which then
        /// takes its place. A key that is not a string is cast to int, which lets an enum key
        /// through to GetItemIndex.
        /// </summary>
        private string Getter(string cursor) => table.GetMembers("Get").Any() ? "" : $"""

                public {cursor} Get({keyType} key) => new(this, GetItemIndex({(keyType == "string" ? "" : "(int)")}key));

            """;

        private string StringCache() => columns.Any(c => c.IsText) ? """

                public void AllStringCache() => AllCache(encryptionKey);

            """ : "";

        /// <summary>
        /// Shared by the cursors on rows, groups and items; index names the field to advance. The
        /// cursors are mutable structs, so Next moves just the copy it is called on, and one held
        /// in a readonly field would not advance.
        /// </summary>
        private static string Walk(string index) => $$"""

                    public bool Next()
                    {
                        {{index}}++;
                        return isValid;
                    }

                    public readonly void Check() => _ = isValid;

            """;

        /// <summary>
        /// Used for a plain table, where a column has one fixed descriptor. The property names must
        /// match those that Cell writes.
        /// </summary>
        private string Positions()
        {
            var text = new StringBuilder();
            int count = columns.Count;
            for (int c = 0; c < count; c++)
            {
                string name = columns[c].Name;
                // Slot 0 and the slot between offsets and heads are skipped. With 3 columns,
                // offsets are at 1 to 3, heads at 5 to 7 and tails at 8 to 10, so column 1 reads
                // slots 2, 6 and 9.
                text.Append($"""

                        public int {name}Offset => constantArray[{1 + c}];
                        public int {name}HeadTruncate => constantArray[{count + 2 + c}];
                        public int {name}TailTruncate => constantArray[{2 * count + 2 + c}];
                    """);
            }
            return text.ToString();
        }

        private string Columns()
        {
            var text = new StringBuilder();
            for (int c = 0; c < columns.Count; c++)
            {
                var column = columns[c];
                // The elements of an array column share one getter, written when element 0 comes
                // by; writing it for later elements would declare it twice. c still counts them,
                // since it is the stored position and not the number of getters.
                if (column.Accessor is null) text.Append(column.Getters(Cell(column, c)));
                else if (column.Element == 0) text.Append(ArrayGetter(column, c));
            }
            return text.ToString();
        }

        /// <summary>
        /// Gives the expression that reads the still masked cell of column c. In a grouped table
        /// the positions differ by group, so the generated Cell looks them up at run time from the
        /// number c; a plain table can name the properties from Positions.
        /// </summary>
        private string Cell(Column column, int c) => IsGrouped
            ? $"Cell(container.{column.Array}, {c})"
            : $"KeyColumnContainerBase.GetValue(index, container.{column.Array}, container.{column.Name}HeadTruncate, "
                + $"container.{column.Name}TailTruncate, container.{column.Name}Offset, container.length)";

        // In a plain table an element out of range reads as a stored 0, in a grouped one as 0.
        private string ArrayGetter(Column first, int c)
        {
            // The index is taken before the filter, so it stays the position among all columns. An
            // array of 3 tuples (id, count) fills positions 0 to 5 as id0, count0, id1, count1,
            // id2, count2, and the getter for id reads 0, 2 and 4.
            var elements = columns.Select((column, at) => (column, at)).Where(e => e.column.Accessor == first.Accessor).ToList();
            string otherwise = IsGrouped ? $"({first.Type})0" : first.Unmasked("0");
            return $$"""


                        public const int {{first.Accessor}}Count = {{elements.Count}};

                        public readonly {{first.Type}} {{first.Accessor}}(int i) => i switch
                        {
                {{string.Join("\n", elements.Select(e => $"            {e.column.Element} => {e.column.Unmasked(Cell(e.column, e.at))},"))}}
                            _ => {{otherwise}},
                        };
                """;
        }

        /// <summary>
        /// A parameter without the repeat attribute adds one column. A repeated one must be an
        /// array; it adds as many columns as the attribute's int argument says, times the number of
        /// fields if the element is a tuple. With 0 it adds none and gets no getter.
        /// </summary>
        private void AddColumns(IParameterSymbol parameter)
        {
            var repeat = parameter.GetAttributes().FirstOrDefault(a => a.AttributeClass?.Name == "RepeatAttribute");
            if (repeat is null)
            {
                bool ascii = parameter.GetAttributes().Any(a => a.AttributeClass?.Name == "AsciiAttribute");
                columns.Add(new Column(parameter.Name, parameter.Type, ascii, null, 0));
                return;
            }
            var element = ((IArrayTypeSymbol)parameter.Type).ElementType;
            for (int i = 0; i < (int)repeat.ConstructorArguments[0].Value!; i++)
                if (element is INamedTypeSymbol { IsTupleType: true } tuple)
                    foreach (var field in tuple.TupleElements) columns.Add(new Column(field.Name + i, field.Type, false, field.Name, i));
                else
                    columns.Add(new Column(parameter.Name + i, element, false, parameter.Name, i));
        }
    }

    /// <summary>One stored column; of an array column, one element of it.</summary>
    private sealed class Column(string name, ITypeSymbol type, bool ascii, string? accessor, int element)
    {
        public string Name => name;
        public string Type => type.ToDisplayString();
        public string? Accessor => accessor;
        /// <summary>
        /// Also 0 for a column that is not part of an array, so Accessor has to be tested first.
        /// </summary>
        public int Element => element;
        public bool IsText => type.SpecialType == SpecialType.System_String;

        /// <summary>
        /// Types without an array of their own share intArray: bool, enums, and text, whose cell is
        /// a number that the container's string methods take.
        /// </summary>
        public string Array => type.SpecialType switch
        {
            SpecialType.System_Single => "floatArray",
            SpecialType.System_Int16 => "shortArray",
            SpecialType.System_Int64 => "longArray",
            _ => "intArray",
        };

        /// <summary>
        /// Wraps a cell expression in the call that decodes it. An enum has no special type, so it
        /// falls to Int32 and is cast back: (Rank)ContainerEncryption.xorDecryptionToInt32(cell,
        /// container.encryptionKey). The kind must agree with the choice in Array, since both
        /// describe the same stored cell.
        /// </summary>
        public string Unmasked(string cell)
        {
            string kind = type.SpecialType switch
            {
                SpecialType.System_Single => "Single",
                SpecialType.System_Int16 => "Int16",
                SpecialType.System_Int64 => "Int64",
                SpecialType.System_Boolean => "Boolean",
                _ => "Int32",
            };
            string cast = type.TypeKind == TypeKind.Enum ? $"({Type})" : "";
            return $"{cast}ContainerEncryption.xorDecryptionTo{kind}({cell}, container.encryptionKey)";
        }

        /// <summary>
        /// The plus binds tighter than the conditional, so the StringBuilder variant is added to
        /// both kinds of text and not to numbers. Text skips Unmasked: the container gets the
        /// masked cell together with the key.
        /// </summary>
        public string Getters(string cell) => !IsText
            ? $$"""


                        public readonly {{Type}} {{Name}} => {{Unmasked(cell)}};
                """
            : (ascii
                ? $$"""


                        public readonly void {{Name}}(ref AsciiString str) => container.GetAsciiString(ref str, {{cell}}, container.encryptionKey);

                        public readonly void {{Name}}Length(out int start, out int length, out byte[] byteArray) =>
                            container.GetAsciiPosition({{cell}}, container.encryptionKey, out start, out length, out byteArray);
                """
                : $$"""


                        public readonly string {{Name}} => container.GetString({{cell}}, container.encryptionKey);
                """)
            + $$"""


                        public readonly void {{Name}}SB(System.Text.StringBuilder str) => container.GetStringBuilder(str, {{cell}}, container.encryptionKey);
                """;
    }
}

/*
 * Compiles small pieces of C# in memory, runs one analyzer over them and compares the IDs it
 * reports with the expected ones. Each theory supplies a row of code and an ID, with an empty
 * string where nothing may be reported, and Check does the rest. The samples compile against the
 * real Engine.dll, so they follow its types. Options stands in for the build property that a
 * project would set.
 */
using System.Diagnostics.CodeAnalysis;
using Generators;
using Microsoft.CodeAnalysis.Diagnostics;

namespace GeneratorTests;

public sealed class AnalyzerTests
{
    /// <summary>
    /// The runtime lists the assemblies of the running process in this one string, split by the
    /// platform's path separator. If one that the samples need were missing, Check would fail on
    /// compile errors.
    /// </summary>
    private static readonly MetadataReference[] references =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileName(path) is "System.Runtime.dll" or "System.Private.CoreLib.dll" or "System.Collections.dll" or "Engine.dll")
            .Select(path => MetadataReference.CreateFromFile(path)),
    ];

    /// <summary>
    /// The expression becomes the body of Run in the sample. Refused are tests that look at the
    /// bare reference of something that can be a Component: ?., ??, patterns, and == on an
    /// interface that Ship implements. ship == null passes, as it uses the engine's operator, and
    /// so does any is Ship, a real type test, whereas ship is Ship can only ask for null. IPlain
    /// has no Component behind it, and instance is let through where its neighbour other is not.
    /// </summary>
    [Theory]
    [InlineData("ship?.Speed.ToString()", "ENG001")]
    [InlineData("Manager.instance?.Count", "")]
    [InlineData("Manager.other?.Count", "ENG001")]
    [InlineData("ship ?? other", "ENG001")]
    [InlineData("ship ??= other", "ENG001")]
    [InlineData("ship is null", "ENG001")]
    [InlineData("ship is not null", "ENG001")]
    [InlineData("ship is { }", "ENG001")]
    [InlineData("ship is { Speed: 1 } found", "ENG001")]
    [InlineData("ship is Ship", "ENG001")]
    [InlineData("ship is Ship same", "ENG001")]
    [InlineData("ship switch { null => 1, _ => 2 }", "ENG001")]
    [InlineData("floating == null", "ENG001")]
    [InlineData("floating?.ToString()", "ENG001")]
    [InlineData("anything == (object)other", "")]
    [InlineData("anything == ship", "ENG001")]
    [InlineData("floating != ship", "ENG001")]
    [InlineData("constrained?.Speed.ToString()", "ENG001")]
    [InlineData("ship == null || constrained != null", "")]
    [InlineData("ship == other", "")]
    [InlineData("any is Ship found", "")]
    [InlineData("any is Ship { Speed: 1 }", "")]
    [InlineData("text?.Length ?? number ?? 3", "")]
    [InlineData("plain == null || anything == null || text is null", "")]
    public void NullTestsThatMissDestroyedObjectsAreRefused(string expression, string expected) => Check(new DestroyedAnalyzer(), expected, $$"""
        using Engine;
        interface IFloating;
        interface IPlain;
        class Plain : IPlain;
        class Ship : Component, IFloating { public int Speed; }
        class ComponentSingleton<T> : Component { public static T instance, other; }
        class Manager : ComponentSingleton<Manager> { public int Count; }
        class Test<T> where T : Ship
        {
            object Run(Ship ship, Ship other, Component any, IFloating floating, IPlain plain, object anything, T constrained, string text, int? number) =>
                {{expression}};
        }
        """);

    /// <summary>
    /// ENG002 is about the type: it and the types around it must be partial, so a partial Ship
    /// inside a plain Fleet is refused. ENG003 is about the member: a delegate, a class without
    /// Saved, a readonly field and a property without a setter are refused. Arrays, and lists of a
    /// Saved class, pass.
    /// </summary>
    [Theory]
    [InlineData("partial class Ship : Component { [Saved] int speed; [Saved] string[] names; [Saved] public Rect Area { get; set; } }", "")]
    [InlineData("partial class Ship { [Saved] System.Collections.Generic.List<Inner> inner; } [Saved] partial class Inner { public int A; }", "")]
    [InlineData("class Ship : Component { [Saved] int speed; }", "ENG002")]
    [InlineData("class Fleet { partial class Ship : Component { [Saved] int speed; } }", "ENG002")]
    [InlineData("partial class Ship : Component { [Saved] System.Action done; }", "ENG003")]
    [InlineData("partial class Ship : Component { [Saved] Inner inner; } class Inner { public int A; }", "ENG003")]
    [InlineData("partial class Ship : Component { [Saved] readonly int speed; }", "ENG003")]
    [InlineData("partial class Ship : Component { [Saved] int Speed => 1; }", "ENG003")]
    public void SavedFieldsThatWouldNotBeSavedAreRefused(string code, string expected) => Check(new SavedAnalyzer(), expected, "using Engine;\n" + code);

    private static void Check(DiagnosticAnalyzer analyzer, string expected, string code)
    {
        // Built as a library, since the samples have no Main and would not compile as a program.
        var compilation = CSharpCompilation.Create("Test", [CSharpSyntaxTree.ParseText(code)], references, new(OutputKind.DynamicallyLinkedLibrary));
        // A sample that does not compile could yield no findings and pass as accepted, so errors
        // are ruled out first.
        Assert.DoesNotContain(compilation.GetDiagnostics(), d => d.Severity == DiagnosticSeverity.Error);
        var options = new AnalyzerOptions([], new Options());
        var found = compilation.WithAnalyzers([analyzer], options).GetAnalyzerDiagnosticsAsync().Result;
        // Repeated IDs are merged, so a case shows which rules speak up but not how often.
        Assert.Equal(expected, string.Join(" ", found.Select(d => d.Id).Distinct()));
    }

    private sealed class Options : AnalyzerConfigOptionsProvider
    {
        public override AnalyzerConfigOptions GlobalOptions { get; } = new Values();
        public override AnalyzerConfigOptions GetOptions(SyntaxTree tree) => GlobalOptions;
        public override AnalyzerConfigOptions GetOptions(AdditionalText textFile) => GlobalOptions;

        private sealed class Values : AnalyzerConfigOptions
        {
            public override bool TryGetValue(string key, [NotNullWhen(true)] out string? value)
            {
                // This is the one key that has a value; for others the method returns false, as
                // for a property that is not set.
                value = key == "build_property.DestroyedEqualsNull" ? "true" : null;
                return value is not null;
            }
        }
    }
}

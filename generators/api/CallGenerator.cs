/*
 * Collects the marked request and answer records of a server and generates, for its caller class,
 * an enum of method numbers, an array of names indexed by number, and typed Send overloads.
 * Methods turns the records into a list, Numbers.Check receives the numbers and names, and Source
 * prints the list in order of number. The two records of a method are tied by name alone: the same
 * stem followed by SendData or ReceiveData.
 */
namespace Generators;

/// <summary>
/// Writes the uniform code of the callers of the login and social servers: the numbers and names of the methods, and
/// a <c>Send</c> for each that ties its two records together.
/// </summary>
[Generator]
public sealed class CallGenerator : IIncrementalGenerator
{
    private const string Send = "SendData", Receive = "ReceiveData";

    private sealed record Method(int Id, string Name, bool HasCall, bool HasParameters, bool HasAnswer);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var callers = context.SyntaxProvider.ForAttributeWithMetadataName("proto.CallsOfAttribute", static (_, _) => true,
            static (found, _) => (found.TargetSymbol.Name, Methods: Methods((INamedTypeSymbol)found.Attributes[0].ConstructorArguments[0].Value!)));
        context.RegisterSourceOutput(callers, static (output, caller) =>
        {
            Numbers.Check(output, caller.Methods.Select(static method => ((long)method.Id, method.Name)));
            output.AddSource(caller.Name + ".Methods.g.cs", Source(caller.Name, caller.Methods));
        });
    }

    // The records that are marked lie beside the attribute that marks them.
    private static List<Method> Methods(INamedTypeSymbol mark)
    {
        var methods = new List<Method>();
        foreach (var record in mark.ContainingNamespace.GetTypeMembers())
        {
            // Types without the mark are skipped. The mark's first argument is the method number
            // and must be an int.
            if (record.Attribute(mark.ToDisplayString()) is not { } number) continue;
            bool hasCall = record.Name.EndsWith(Send);
            // A marked record has to end in one of the two suffixes, since the second is cut by
            // length without a test: LoginSendData gives Login.
            string name = record.Name.Substring(0, record.Name.Length - (hasCall ? Send : Receive).Length);
            // Found by name, so the answer needs no mark of its own; an absent one counts as
            // having no fields.
            var answer = mark.ContainingNamespace.GetTypeMembers(name + Receive).FirstOrDefault();
            methods.Add(new Method((int)number.ConstructorArguments[0].Value!, name, hasCall, HasFields(record), HasFields(answer)));
        }
        return methods;
    }

    private static bool HasFields(INamedTypeSymbol? record) => record is not null && record.GetMembers().OfType<IFieldSymbol>().Any();

    private static string Source(string caller, List<Method> methods)
    {
        // SocialsvProtoGen becomes SOCIALSV_PROTO_METHOD.
        string prefix = caller.Replace("ProtoGen", "_PROTO_METHOD").ToUpperInvariant();
        var byId = methods.OrderBy(static m => m.Id).ToList();
        // Sized by the highest number, so that a number can index the names: 1, 2 and 5 give 6
        // entries, empty at 0, 3 and 4. The list must not be empty.
        int count = byId[byId.Count - 1].Id + 1;
        var names = Enumerable.Range(0, count).Select(id => $"\"{byId.Find(m => m.Id == id)?.Name}\"");

        var code = new CodeWriter();
        using (code.Block("namespace proto"))
        using (code.Block($"partial class {caller}"))
        {
            using (code.Block($"public enum {prefix}_DEF"))
            {
                foreach (var method in byId) code.Line($"{method.Name.ToUpperInvariant()} = {method.Id},");
                code.Line($"sizeof_{prefix}_DEF = {count},");
            }
            code.Line("/// <summary>The name of each method in its address, by its number; empty where no method has the number.</summary>");
            code.Line($"public static readonly string[] {prefix}_NAME = {{ {string.Join(", ", names)} }};");
            // A method known by its answer record alone keeps its number and name but gets no
            // Send.
            foreach (var method in byId.Where(static m => m.HasCall))
            {
                code.Line($"public static int Send({method.Name}{Send} data, "
                    + $"RecvSuccessCallback<{method.Name}{Receive}> recv_success_cb = null, RecvWarningCallback recv_warning_cb = null) =>");
                code.Line($"    Send({prefix}_DEF.{method.Name.ToUpperInvariant()}, data, {Flag(method.HasParameters)}, "
                    + $"recv_success_cb, recv_warning_cb, {Flag(method.HasAnswer)}, RecvCall);");
                code.Line($"/// <param name=\"refused\">Runs when the server has refused. Null for nothing.</param>");
                // Without default values here, Send(data) still resolves to the first overload.
                code.Line($"public static int Send({method.Name}{Send} data, RecvSuccessCallback<{method.Name}{Receive}> recv_success_cb, System.Action refused) =>");
                code.Line($"    Send(data, recv_success_cb, Refused(refused));");
            }
        }
        return code.ToString();
    }

    /// <summary>
    /// bool.ToString would give True and False, which are not C# literals.
    /// </summary>
    private static string Flag(bool value) => value ? "true" : "false";
}

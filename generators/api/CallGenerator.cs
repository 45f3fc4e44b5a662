using System.Collections.Immutable;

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
        Write("proto.MethodAttribute", "SocialsvProtoGen", "SOCIALSV");
        Write("proto.LoginMethodAttribute", "LoginsvProtoGen", "LOGINSV");

        void Write(string attribute, string caller, string prefix)
        {
            var methods = context.SyntaxProvider
                .ForAttributeWithMetadataName(attribute, static (_, _) => true, static (found, _) => Read(found)).Collect();
            context.RegisterSourceOutput(methods, (output, all) =>
            {
                Numbers.Check(output, all.Select(static method => ((long)method.Id, method.Name)));
                if (!all.IsEmpty) output.AddSource(caller + ".Methods.g.cs", Source(caller, prefix + "_PROTO_METHOD", all));
            });
        }
    }

    private static Method Read(GeneratorAttributeSyntaxContext found)
    {
        var record = (INamedTypeSymbol)found.TargetSymbol;
        bool hasCall = record.Name.EndsWith(Send);
        string name = record.Name.Substring(0, record.Name.Length - (hasCall ? Send : Receive).Length);
        var answer = found.SemanticModel.Compilation.GetTypeByMetadataName($"{record.ContainingNamespace}.{name}{Receive}");
        return new Method((int)found.Attributes[0].ConstructorArguments[0].Value!, name, hasCall, HasFields(record), HasFields(answer));
    }

    private static bool HasFields(INamedTypeSymbol? record) => record is not null && record.GetMembers().OfType<IFieldSymbol>().Any();

    private static string Source(string caller, string prefix, ImmutableArray<Method> methods)
    {
        var byId = methods.OrderBy(static m => m.Id).ToList();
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
            foreach (var method in byId.Where(static m => m.HasCall))
            {
                code.Line($"public static int Send({method.Name}{Send} data, RecvSuccessCallback<{method.Name}{Receive}> recv_success_cb = null, RecvWarningCallback recv_warning_cb = null) =>");
                code.Line($"    Send({prefix}_DEF.{method.Name.ToUpperInvariant()}, data, {Flag(method.HasParameters)}, recv_success_cb, recv_warning_cb, {Flag(method.HasAnswer)}, RecvCall);");
                code.Line($"/// <param name=\"refused\">Runs when the server has refused. Null for nothing.</param>");
                code.Line($"public static int Send({method.Name}{Send} data, RecvSuccessCallback<{method.Name}{Receive}> recv_success_cb, System.Action refused) =>");
                code.Line($"    Send(data, recv_success_cb, Refused(refused));");
            }
        }
        return code.ToString();
    }

    private static string Flag(bool value) => value ? "true" : "false";
}

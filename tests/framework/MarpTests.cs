/*
 * Runs small scripts through the Marp interpreter and checks what they come to. Host is the
 * outside world of a script: it stores the variables, supplies functions and methods, and notes
 * errors and the end in Heard. Run takes a script through Initialize and Interpret, and Tell turns
 * the resulting value into text for the table of cases. The remaining tests cover waiting, error
 * reports and arbitrary input.
 */
namespace FrameworkTests;

public sealed class MarpTests : TestWorld
{
    private readonly Host host = new();

    private sealed class Host : IMarpExtension
    {
        public readonly Dictionary<int, Fp> Numbers = [];
        public readonly Dictionary<int, MarpValue> Values = [];
        public readonly List<string> Heard = [];
        /// <summary>
        /// One flag serves all indexes.
        /// </summary>
        public bool Flag;

        public void ResetMarp(ref Marp marp) { }
        public void OnMarpInitialize(ref Marp marp) { }
        public void OnMarpFinished(ref Marp marp) => Heard.Add("end");
        public void SetMarpFlagVariable(ref Marp marp, int index, bool value) => Flag = value;
        public bool GetMarpFlagVariable(ref Marp marp, int index) => Flag;
        public void SetMarpNumberVariable(ref Marp marp, int index, Fp value) => Numbers[index] = value;
        /// <summary>
        /// A number that was never set reads as zero, which scripts such as n[n[0] + 1] rely on.
        /// </summary>
        public Fp GetMarpNumberVariable(ref Marp marp, int index) => Numbers.GetValueOrDefault(index);
        public void SetMarpValueVariable(ref Marp marp, int index, ref MarpValue value) => Values[index] = value;
        public void GetMarpValueVariable(ref Marp marp, int index, out MarpValue value) => value = Values.GetValueOrDefault(index);

        /// <summary>
        /// Returning false tells the interpreter that the name is unknown, and the script ends with
        /// error -51.
        /// </summary>
        public bool DoMarpFunction(ref Marp marp, int name_start, int name_end, ref MarpValue return_value)
        {
            // Stops this run; the next Interpret goes on behind the call.
            if (marp.IsEqual(name_start, name_end, "wait")) marp.Break(int.MaxValue);
            else if (marp.IsEqual(name_start, name_end, "fail")) marp.Error(-1);
            else if (marp.IsEqual(name_start, name_end, "vector")) return_value = new MarpValue((Fp)1, (Fp)2, (Fp)3);
            else if (marp.IsEqual(name_start, name_end, "sum"))
            {
                // Arguments are fetched one at a time until none is left. For sum(1, 2 * 3, sum(4,
                // 5)) that is 1 + 6 + 9 = 16.
                var sum = Fp.Zero;
                while (marp.GetArgument(out var argument)) sum += argument.GetNumber(ref marp);
                return_value = new MarpValue(sum);
            }
            else return false;
            return true;
        }

        public bool DoMarpMethod(ref Marp marp, int name_start, int name_end, ref MarpValue value, ref MarpValue return_value)
        {
            if (!marp.IsEqual(name_start, name_end, "length")) return false;
            return_value = new MarpValue((Fp)value.GetStringObject(ref marp).Length);
            return true;
        }

        public bool OnMarpError(ref Marp marp, int error_code, ref MarpValue return_value)
        {
            // Errors are noted as text beside "end", so one list shows the order of events. After
            // the false below, the error stays the result of the script.
            Heard.Add(error_code.ToString());
            return false;
        }
    }

    private string Run(string script)
    {
        // The host is set before Initialize, and the same marp is passed on by ref, since reading
        // a value may need its state.
        var marp = new Marp { extension = host };
        marp.Initialize(script, 0, script.Length, 0);
        return Tell(marp.Interpret(), ref marp);
    }

    /// <summary>
    /// An error carries its code in z. What is neither empty, an error nor a vector is shown as a
    /// number.
    /// </summary>
    private static string Tell(MarpValue value, ref Marp marp) => value.type switch
    {
        MarpValue.Type.None => "nothing",
        MarpValue.Type.Error => "error " + value.z,
        MarpValue.Type.Vector3 => $"({value.x}, {value.y}, {value.z})",
        _ => value.GetNumber(ref marp).ToString(),
    };

    /// <summary>
    /// The last statement gives the result, and semicolons may be missing: "1 + 2 * 3 4" is two
    /// statements and comes to 4. Only numbers above zero count as true, so !0.5 is 0 and !-3 is 1,
    /// yet a flag set to 0.5 reads back as 0. Text in a sum counts by its leading number: "12x" + 1
    /// is 13. The left operand decides the kind: vector() * 2 is a vector, 2 * vector() is 0. And 7
    /// % 0 is 0 here, while Fp's own remainder gives 7.
    /// </summary>
    [Theory]
    // What binds tighter goes first, what binds alike from left to right.
    [InlineData("1 + 2 * 3", "7")]
    [InlineData("(1 + 2) * 3", "9")]
    [InlineData("1 + (2) * 3", "7")]
    [InlineData("2 * 3 + 1", "7")]
    [InlineData("10 - 4 - 3", "3")]
    [InlineData("1 < 2 * 3 + 4", "1")]
    [InlineData("1 + 2 * 3 4", "4")]
    // One value, with a sign
    [InlineData("- - 5", "5")]
    [InlineData("-(1 + 2)", "-3")]
    [InlineData("n[0] = 3; 2 * -n[0] + 1", "-5")]
    [InlineData("n[0] = 3; 3 - -n[0] - 1", "5")]
    [InlineData("n[0] = 3; -n[0] * 2", "-6")]
    [InlineData("!0.5 + !-3 * 2", "2")]
    // Statements
    [InlineData("1, 2", "2")]
    [InlineData("1;", "nothing")]
    [InlineData("return 1 + 2 * 3; 5", "7")]
    [InlineData("if (0.0001) { 2 } else { 3 }", "2")]
    [InlineData("if (0) { 2 } else if (1) { 3 } else { 4 }", "3")]
    [InlineData("if (1) { if (1) { return 4 } 5 } 6", "4")]
    [InlineData("/* a **/ 3 // 4", "3")]
    [InlineData("1 + 2 # note", "3")]
    // Variables: what the host makes of a value counts.
    [InlineData("n[0] = 1 + 2; n[1] = n[0] * 2; n[0] + n[1]", "9")]
    [InlineData("n[0] = 1 + 2 n[1] = 5 n[0] * n[1]", "15")]
    [InlineData("n[n[0] + 1] += 2 n[1]", "2")]
    [InlineData("f[0] = 0.5; f[0]", "0")]
    [InlineData("v[2] = 7; v[2] + 1", "8")]
    [InlineData("v[2] = \"12x\"; v[2] + 1", "13")]
    // Functions, methods, vectors
    [InlineData("sum(1, 2 * 3, sum(4, 5)) * 2", "32")]
    [InlineData("\"four\".length() + 1", "5")]
    [InlineData("vector() * 2", "(2, 4, 6)")]
    [InlineData("2 * vector()", "0")]
    [InlineData("vector() != 4", "1")]
    [InlineData("vector() == vector()", "1")]
    [InlineData("7 / 0 + 7 % 0", "0")]
    // Mistakes
    [InlineData("x", "error -2")]
    [InlineData("sum (1)", "error -2")]
    [InlineData("1 +", "error -90")]
    [InlineData("(1", "error -42")]
    [InlineData("1)", "error -43")]
    [InlineData("\"abc", "error -1")]
    [InlineData("nobody(1)", "error -51")]
    [InlineData("fail()", "error -1003")]
    [InlineData("sum('abc')", "error -53")]
    [InlineData("\"a\".length($)", "error -1")]
    public void AScriptComesTo(string script, string expected) => Assert.Equal(expected, Run(script));

    [Fact]
    public void AFunctionMakesTheScriptWaitForItsNextRun()
    {
        // The first run stops with 1. The second sets 2, then 3, and stops inside the if block.
        // The third leaves the block, must skip the else, and adds 1 to reach 4.
        const string script = "n[0] = 1; wait(); n[0] = 2; if (1) { n[0] = 3; wait()} else { n[0] = 9 } n[0] += 1";
        var marp = new Marp { extension = host };
        marp.Initialize(script, 0, script.Length, 0);
        foreach (int expected in (int[])[1, 3, 4])
        {
            // Checked before each run, so the end is reported by the third run and not earlier.
            Assert.Empty(host.Heard);
            marp.Interpret();
            Assert.Equal((Fp)expected, host.Numbers[0]);
        }
        Assert.Equal(["end"], host.Heard);
    }

    [Fact]
    public void TheHostHearsOfTheFirstErrorOnce()
    {
        // Two mistakes: an unknown function and an open bracket. The first one met decides the
        // result.
        const string script = "nobody(1) + (";
        var marp = new Marp { extension = host };
        marp.Initialize(script, 0, script.Length, 0);
        // A failed script stays failed: further runs return the same error without telling the
        // host again.
        for (int i = 0; i < 3; i++) Assert.Equal("error -51", Tell(marp.Interpret(), ref marp));
        Assert.Single(host.Heard, "-51");
        // Reset makes the script start over, so the host hears of the error a second time.
        marp.Reset();
        marp.Interpret();
        Assert.Equal(2, host.Heard.Count(static heard => heard == "-51"));
    }

    /// <summary>Scripts come from outside: none may hang, or break out of the interpreter.</summary>
    [Fact]
    public void AnyTextEnds()
    {
        string[] pieces =
        [
            "1", "2.5", "n[0]", "v[1]", "f[2]", "n[", "]", "(", ")", "{", "}", ";", ",", "if (", "if", "else", "return",
            "sum(", "wait()", ".length(", "\"", "\"ab\"", "+", "-", "*", "!", "=", "+=", "==", "<<", "%", "&&", "#", "'", "x", "/*", "//", "\n", " ", "vector()",
        ];
        // A fixed seed, so that a failure can be repeated.
        var random = new Random(1);
        // Nesting 100,000 deep must end in a result. A stack overflow can't be caught and would
        // end the whole test process.
        foreach (string deep in (string[])["(", "-", "n[", "sum(", "if (1) {", "1 + 2 * ("]) Run(string.Concat(Enumerable.Repeat(deep, 100_000)));
        for (int i = 0; i < 30_000; i++)
        {
            string script = string.Concat(Enumerable.Range(0, random.Next(1, 25)).Select(_ => pieces[random.Next(pieces.Length)]));
            // Each tenth script runs without a host, so the interpreter must also cope with null
            // there.
            var marp = new Marp { extension = i % 10 == 0 ? null : host };
            marp.Initialize(script, 0, script.Length, 0);
            // Several runs, because wait() may stop a script midway. Whatever comes out must also
            // turn into text without throwing.
            for (int run = 0; run < 4; run++) marp.Interpret().GetStringObject(ref marp);
        }
    }
}

/*
 * Covers the way from raw CSV text to running scripts and filled-in strings. CsvReader splits
 * cells and converts them, NamedColumnCsvReader puts columns in the order the caller asks for, and
 * CsvSequencer runs lines as commands over several frames. In the readers, Pop takes the next cell
 * and returns false with the given default when the cell is empty or can't be converted. The last
 * test covers NamedStringBank, whose state is static and has to be created before use and deleted
 * afterwards.
 */
using System.Text;

namespace FrameworkTests;

public class CsvTests : TestWorld
{
    private enum Kind { Wood, Stone }

    private sealed class Script : CsvSequencer
    {
        public string Said = "";

        /// <summary>
        /// Handles one more command and leaves the others, such as wait, to the base class.
        /// </summary>
        protected override bool OnCommandLine()
        {
            if (!IsCommand("say")) return base.OnCommandLine();
            bool isSaid = Pop(out string word);
            Said += word;
            return isSaid;
        }
    }

    /// <summary>
    /// A comma at the end of a line adds no cell, and an empty line is kept as a line without
    /// cells. Quotes count only at the very start of a cell. Inside them a line break becomes \n,
    /// and a quote left open takes in the rest of the text.
    /// </summary>
    [Theory]
    [InlineData("a,b\nc", "a|b/c")]
    [InlineData("a,,b,\r\n\r\n,,c\r", "a||b//||c")]
    [InlineData("\"a,b\",\"say \"\"hi\"\"\",\"two\r\nlines\"\nc", "a,b|say \"hi\"|two\nlines/c")]
    [InlineData(" \"a\",b\"c\"", " \"a\"|b\"c\"")]
    [InlineData("\"open\n,x", "open\n,x")]
    [InlineData("", "")]
    public void ReadsCells(string text, string expected)
    {
        var csv = new CsvReader(text);
        var (read, cell) = (new StringBuilder(), new StringBuilder());
        do
        {
            for (bool isFirst = true; csv.Read(cell); isFirst = false) read.Append(isFirst ? "" : "|").Append(cell);
            read.Append('/');
        }
        while (csv.NextLine());
        Assert.Equal(expected, read.ToString().TrimEnd('/'));
    }

    [Fact]
    public void CountsLinesAndConverts()
    {
        var csv = new CsvReader("12abc,-7,,1.5,\"x\ny\"\nlast");
        Assert.True(csv.Pop(out int number));
        Assert.Equal(12, number);
        Assert.True(csv.Pop(out long large));
        Assert.Equal(-7, large);
        Assert.False(csv.Pop(out string missing, "none"));
        Assert.Equal("none", missing);
        Assert.True(csv.Pop(out float fraction));
        Assert.Equal(1.5f, fraction);
        // Skips the unread quoted cell. The break inside it counts as a line, so the number goes
        // from 1 to 3.
        Assert.True(csv.NextLine());
        Assert.Equal(3, csv.lineNumber);
        Assert.False(csv.NextLine());
    }

    [Fact]
    public void NamedColumnsComeInTheOrderOfTheCaller()
    {
        var csv = new NamedColumnCsvReader("notes\nid,name,hp,kind\n2,bar,30,Stone\n1,foo\n3,baz,,stone\n\n4,late", "hp,kind,mp,id", 2, 3);
        Assert.True(csv.ReadLine());
        Assert.True(csv.Pop(out int hp));
        Assert.True(csv.Pop(out Kind kind));
        Assert.Equal((30, Kind.Stone), (hp, kind));
        Assert.False(csv.Pop(out float mp, 9));
        Assert.Equal(9, mp);
        Assert.True(csv.Pop(out string id));
        Assert.Equal("2", id);
        Assert.True(csv.ReadLine());
        Assert.True(csv.Pop(out hp));
        // The row "1,foo" ends before hp, so the value of the row above remains. An empty cell, as
        // in the next row, gives the default instead.
        Assert.Equal(30, hp);
        Assert.True(csv.ReadLine());
        Assert.False(csv.Pop(out hp, 5));
        Assert.Equal(5, hp);
        // Enum names are compared with their case, so "stone" is not Stone.
        Assert.False(csv.Pop(out kind, Kind.Wood));
        Assert.Equal(Kind.Wood, kind);
        // The empty line ends the table, and the row after it is not read.
        Assert.False(csv.ReadLine());
    }

    [Fact]
    public void AScriptWaitsAndEnds()
    {
        var script = new SceneObject("script").Add<Script>();
        script.Initialize("say,a\nwait,0\nsay,b\nunknown\n\nwait,0.5\nsay,c\nwait,0.2");
        Frames(2);
        Assert.Equal("", script.Said);
        script.Play();
        // A wait of 0, an unknown command and an empty line don't hold the script up, so one frame
        // gets as far as the wait of 0.5.
        Frames(1);
        Assert.Equal("ab", script.Said);
        Wait(0.4f);
        Assert.Equal("ab", script.Said);
        Wait(0.2f);
        // Everything is said, but the script counts as playing until its last wait is over.
        Assert.Equal(("abc", true), (script.Said, script.isPlaying));
        Wait(0.3f);
        Assert.False(script.isPlaying);
    }

    [Fact]
    public void TheBankFillsNamedPlaceholders()
    {
        static string Fill(string text) => StringNamedFormat.NamedFormat(new StringBuilder(text)).ToString();

        NamedStringBank.Set("gold", "1"); // there is no bank yet
        Assert.Equal("{gold}", Fill("{gold}"));
        NamedStringBank.Create();
        NamedStringBank.Set("gold", "x");
        NamedStringBank.Set("gold", 1234567);
        NamedStringBank.Set("dlog", -5, 3, '0');
        NamedStringBank.Set("part", 1234.5);
        Assert.Equal("1,234,567 of -005, 1,234.5", Fill("{gold:N} of {dlog}, {part:N}"));
        Assert.Equal("1,234,567", Fill("{gold}"));
        NamedStringBank.Set("gold", "42");
        // P05 fills up with zeros on the left to a width of 5. PadRight adds the one space before
        // the second 42.
        Assert.Equal("00042 42", Fill("{gold:P05}").PadRight(6) + "42");
        NamedStringBank.Set("gold", "42");
        // The minus puts the filling on the right: "42" and four stars make 6.
        Assert.Equal("42****", Fill("{gold:P*-6}"));
        NamedStringBank.Remove("gold");
        // A name the bank doesn't know is left in the text without its braces.
        Assert.Equal("gold", Fill("{gold}"));
        NamedStringBank.Delete();
        Assert.Null(StringNamedFormat.converter);
    }
}

using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>
/// A rich text of 500 signs with ten tags gets another text: parsed, laid out and filled. Aim: under 0.2 ms. The garbage of 2.5 KB is
/// the parser's: its stack of open tags, and the pieces into which line feeds split its text.
/// </summary>
public class RichTexts
{
    private string[] contents = [];
    private RichText text;
    private int next;

    [GlobalSetup]
    public void SetUp()
    {
        Runtime.Reset();
        string[] tags = ["<link=1>wood</link>", "<b>rope</b>", "<ruby=sail>boat</ruby>", "<color=#F9C44D>gold</color>", "<width=60>sand</width>"];
        string sentences = string.Concat(tags.Concat(tags).Select(static tag => tag + " gather, repair and look out for each other, "));
        contents = [sentences + "all", sentences + "everybody"];
        text = new SceneObject("canvas").Add<Canvas>().Owner.Add<RichText>();
        Runtime.Frame();
    }

    [GlobalCleanup]
    public void CleanUp() => Runtime.Reset();

    [Benchmark]
    public void AnotherText()
    {
        text.Content = contents[next ^= 1];
        text.ShowImmediately();
        Canvas.UpdateAll();
    }
}

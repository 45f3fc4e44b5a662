/*
 * Writes small tables with TableWriter and reads them back, with and without an encryption key.
 * CampContainer stands for tables with one number as key, SignContainer for tables whose rows are
 * grouped under a text and have a number within the group. Rows are read both by key and with a
 * cursor, and the two must agree. Further tests fix the stored form, the text hashes, the handling
 * of the static instance and the errors of the writer.
 */
using System.Text;
using Game.Content;

namespace SharedTests.Tables;

[Table]
public partial class CampContainer : IntKeyColumnContainerBase
{
    /// <summary>
    /// The pairs in needs are read back as item(i) and num(i), with two places per row. A null or
    /// shorter array is allowed and gives 0 in the places left over, while a longer one is refused
    /// by the writer.
    /// </summary>
    public record Row(
        int container_key, string name, [Ascii] string model, bool isOpen, float x, short red, long exp, PlayerState state,
        [Repeat(2)] (int item, int num)[] needs);
}

[Table]
public partial class SignContainer : NotValueKeyColumnContainerBase
{
    /// <summary>
    /// The first key names the group and the second the row within it, so key 5 may occur in both
    /// 0_c and 1_B.
    /// </summary>
    public record Row(string container_key, int key, string text, float size, [Repeat(3)] int[] tints);
}

public class TableTests : TestWorld
{
    private const string LongText = "A text of more than sixty-four letters goes to the other pool, whatever its letters are.";

    /// <summary>
    /// The keys must rise, as the writer demands. Many columns repeat a value at the top or bottom,
    /// which is stored in a shorter form, and the keys include a negative one and the largest int.
    /// </summary>
    private static readonly CampContainer.Row[] camps =
    [
        new(-3, "Ashfall", "camp_01", true, 1.5f, 255, 0, PlayerState.Walk, [(7, 1)]),
        new(1, "Ashfall", "", true, -0.25f, 255, 5_000_000_000, PlayerState.Anger, null),
        new(2, "Ödwald", "camp_02", true, 0, -1, 5_000_000_000, PlayerState.Anger, [(7, 2), (8, 3)]),
        new(40, LongText, "camp_01", false, float.MaxValue, 0, -1, PlayerState.Anger, [(9, 2), (8, 3)]),
        new(41, "", "camp_01", false, 1e-30f, 0, -1, PlayerState.Walk, []),
        new(900, "Rook's Rest", "camp_01", false, 7, 0, -1, PlayerState.Walk, [(0, 2), (8, 3)]),
        new(int.MaxValue, "Rook's Rest", "camp_01", false, 7, 0, -1, PlayerState.Walk, [(0, 2), (8, 3)]),
    ];

    // The first two have equal hashes.
    private static readonly SignContainer.Row[] signs =
    [
        new("0_c", 3, "north", 1, [1, 2, 3]), new("0_c", 5, "south", 1, [1, 2, 3]), new("0_c", 9, "north", 2, [1]),
        new("1_B", 5, "east", 3, null),
        new("Err", 1, "west", 4, [4, 4, 4]), new("Err", 2, LongText, 4, [4, 5, 4]),
    ];

    [Theory, InlineData(0), InlineData(0xA7)]
    public void APlainTableGivesBackItsRows(byte encryptionKey)
    {
        var table = (CampContainer)TableWriter.Write(camps, encryptionKey);
        var cursor = table.GetTop();
        foreach (var row in camps)
        {
            foreach (var at in new[] { cursor, table.Get(row.container_key) })
            {
                Assert.True(at.isValid);
                Assert.Equal(row.container_key, at.container_key);
                Assert.Equal(row.name, at.name);
                AsciiString model = default;
                at.model(ref model);
                Assert.Equal(row.model, model.ToString());
                Assert.Equal((row.isOpen, row.x, row.red, row.exp, row.state), (at.isOpen, at.x, at.red, at.exp, at.state));
                for (int i = 0; i < CampContainer.Access.itemCount; i++)
                    Assert.Equal((row.needs ?? []).ElementAtOrDefault(i), (at.item(i), at.num(i)));
                // Index 2 is past the two places, and a plain table then gives the encryption key
                // itself: 0 in the first run, 167 in the second.
                Assert.Equal(encryptionKey, at.item(2));
            }
            cursor.Next();
        }
        Assert.False(cursor.isValid);

        var missing = table.Get(3);
        Assert.False(missing.isValid);
        // A missing row can still be read and shows values from the top of the table, so callers
        // have to look at isValid first.
        Assert.Equal("Ashfall", missing.name);
        // These keys lie below the smallest, in gaps and right beside existing keys.
        Assert.All([int.MinValue, 0, 39, 899, 901], key => Assert.False(table.Get(key).isValid));
    }

    [Theory, InlineData(0), InlineData(0x11)]
    public void AGroupedTableGivesBackItsRows(byte encryptionKey)
    {
        var table = (SignContainer)TableWriter.Write(signs, encryptionKey);
        Assert.Equal(3, table.length);
        foreach (var rows in signs.GroupBy(row => row.container_key))
        {
            // As 0_c and 1_B share a hash, this finds the right group only if the texts are
            // compared too.
            var group = table.Get(rows.Key);
            Assert.True(group.isValid);
            Assert.Equal((rows.Key, rows.Count()), (group.container_key, group.length));
            var cursor = group.GetTop();
            foreach (var row in rows)
            {
                foreach (var at in new[] { cursor, group.Get(row.key) })
                {
                    Assert.True(at.isValid);
                    Assert.Equal((row.key, row.text, row.size), (at.key, at.text, at.size));
                    for (int i = 0; i < 3; i++) Assert.Equal((row.tints ?? []).ElementAtOrDefault(i), at.tints(i));
                    // Unlike in the plain table, an index past the end gives 0 here under both
                    // encryption keys.
                    Assert.Equal(0, at.tints(3));
                    var text = new StringBuilder();
                    at.textSB(text);
                    Assert.Equal(row.text, text.ToString());
                }
                cursor.Next();
            }
            Assert.False(cursor.isValid);
        }
        // Key 1 exists only in Err, so the search must stay within its group. The case of letters
        // counts as well, and a missing group can still be asked for rows.
        Assert.False(table.Get("0_c").Get(1).isValid);
        Assert.False(table.Get("err").isValid);
        Assert.False(table.Get("err").Get(1).isValid);
        Assert.False(table.Get("err").GetTop().isValid);
    }

    [Fact]
    public void RepeatsAtBothEndsOfAColumnAreStoredOnce()
    {
        int[] cells = [5, 5, 5, 5, 6, 7, 8, 9, 9, 9];
        // Three of the four 5s and two of the three 9s are dropped, which matches the 3 and 2 at
        // the end of constantArray. The cell of row i is then at i - 3, kept between 0 and 4: row
        // 1 at 0, row 4 at 1, row 9 at 4.
        var table = TableWriter.Write(cells.Select((cell, i) => new Mission.Row(i, cell)).ToList());
        Assert.Equal([5, 6, 7, 8, 9], table.intArray);
        Assert.Equal([1, 0, 2, 3, 2], table.constantArray);
    }

    /// <summary>
    /// The hashes are stored in tables, so they must be the same in each run, which
    /// string.GetHashCode doesn't promise.
    /// </summary>
    [Theory]
    [InlineData("", 371857150), InlineData("a", 372029373), InlineData("abc", 1099313834)]
    [InlineData("err", 386852997), InlineData("common", -1441731759)]
    public void TextKeysHaveTheHashesThatTablesStore(string text, int hash) => Assert.Equal(hash, ContainerFinder.GetHash(text));

    [Fact]
    public void OnlyTheCurrentTableStepsDown()
    {
        var first = (PostContainer)TableWriter.Write<PostContainer.Row>([new(7, PostType.Sns)]);
        var second = (PostContainer)TableWriter.Write<PostContainer.Row>([]);
        first._SetInstance();
        second._SetInstance();
        // The second table has already taken the first one's place, so clearing the first must
        // leave the instance alone.
        first._ClearInstance();
        Assert.Same(second, PostContainer.instance);
        Assert.False(second.GetTop().isValid);
        second._ClearInstance();
        Assert.Null(PostContainer.instance);
    }

    [Fact]
    public void TheWriterRefusesWhatCouldNotBeReadBack()
    {
        // Keys must rise strictly, so an equal key is refused like a smaller one. The rows of a
        // group must also stand together: here signs[0] parts the two rows of Err.
        Refuses("MissionContainer: in the table the key 4 stands after 5", () => TableWriter.Write<MissionContainer.Row>([Mission(5), Mission(4)]));
        Refuses("SignContainer: in the group Err the key 1 stands after 1", () => TableWriter.Write<SignContainer.Row>([signs[4], signs[4]]));
        Refuses("SignContainer: the key \"Err\" stands in two places", () => TableWriter.Write<SignContainer.Row>([signs[4], signs[0], signs[5]]));
        Refuses("CampContainer: model \"größe\" must be ASCII", () => TableWriter.Write<CampContainer.Row>([camps[0] with { model = "größe" }]));
        Refuses("CampContainer: needs has more than 2", () => TableWriter.Write<CampContainer.Row>([camps[0] with { needs = new (int, int)[3] }]));

        static MissionContainer.Row Mission(int key) => new(key, MissionCycle.Daily, "", MissionClearType.Count);
        // Assert.Throws accepts exactly this exception type, not a derived one. Only the start of
        // the message is compared, so more text may follow.
        static void Refuses(string message, Func<object> write) =>
            Assert.StartsWith(message, Assert.Throws<InvalidOperationException>(write).Message);
    }
}

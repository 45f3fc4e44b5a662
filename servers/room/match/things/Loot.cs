namespace Servers.Matches;

/// <summary>Draws the content of broken and opened things from the table of crates.</summary>
internal static class Loot
{
    /// <summary>
    /// Draws items and returns how many. Rows of a crate whose rates come to 100 together are one draw, of which one row
    /// wins; then the next draw begins.
    /// </summary>
    public static int Draw(int crate, Random random, Span<int> into)
    {
        int count = 0, roll = random.Next(100), passed = 0;
        for (var row = ItemCrateContainer.instance.Get(crate).GetTop(); row.isValid; row.Next())
        {
            bool isDrawn = roll >= passed && roll < passed + row.dropRate;
            for (int i = 0; isDrawn && i < row.dropItemNum && count < into.Length; i++) into[count++] = row.dropItemId;
            passed += row.dropRate;
            if (passed < 100) continue;
            (roll, passed) = (random.Next(100), 0);
        }
        return count;
    }
}

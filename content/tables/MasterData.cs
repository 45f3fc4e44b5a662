namespace Game.Content;

/// <summary>All master-data tables. Each has a file of its own in this folder, with one line for each row.</summary>
public sealed class MasterData : ContentPart
{
    // Some tables are stored masked, with any key but 0.
    private const byte Masked = 0x5A;

    public override void Build(Pack pack)
    {
        Add("post", Posts.rows);

        void Add<TRow>(string name, TRow[] rows, byte encryptionKey = 0) =>
            pack.Add("xor/one/container/" + name, TableWriter.Write(rows, encryptionKey));
    }
}

/*
 * Turns short lists of icon names, colours and ids into one bundle per id, which holds a sprite of
 * a single colour and a second texture with the shape. Build passes each list to Add, which gets
 * the colour from Plain and the shape from Shape, where Icons.Draw paints the outline in white.
 * Finish then goes through the rows of four tables and looks for their addresses in the pack, so
 * it needs Build to have run before. Both write the address themselves, and must agree on the
 * prefix and the eight digits.
 */
using SkiaSharp;

namespace Game.Content;

/// <summary>
/// The pictures that the tables name by numbers: of items and currencies, capsules, skills, jobs and stamps. Each lies in a
/// bundle of its own, since a screen shows only a few of them.
/// </summary>
public sealed class NumberedIcons : ContentPart
{
    private const int Pixels = 112;

    /// <summary>
    /// Name selects the outline that Icons.Draw paints, and entries may share it in different
    /// colours. Each id of an entry becomes a bundle of its own: the heart for 3002 and 3101 is
    /// painted once for either id. A new icon id in a table that Finish checks needs an entry here
    /// too.
    /// </summary>
    private static readonly (string Name, string Color, int[] Ids)[]
        items =
        [
            ("gem", "#8FD8CB", [1]), ("coin", "#F6BD4B", [1000]),
            ("stone", "#C3D0CC", [ItemIds.Stone]), ("wood", "#E6B781", [ItemIds.Log]), ("rope", "#FBF1DC", [ItemIds.Rope]),
            ("raft", "#FBF1DC", [ItemIds.Cloth]), ("cog", "#FBF1DC", [ItemIds.Gear]),
            ("coconut", "#D9A27A", [ItemIds.Coconut]), ("flask", "#86D3E3", [ItemIds.Water]), ("heart", "#A9D873", [ItemIds.Herb]),
            ("poison", "#EE5A34", [ItemIds.Fungus]), ("gift", "#E6B781", [ItemIds.Parcel]), ("flask", "#A9D873", [ItemIds.Salve]),
            ("knife", "#FBF1DC", [ItemIds.Knife, ItemIds.Machete]), ("hammer", "#FBF1DC", [ItemIds.Hammer]), ("axe", "#FBF1DC", [ItemIds.Axe]),
            ("bow", "#FBF1DC", [ItemIds.Bow, ItemIds.Longbow]), ("reaper", "#FBF1DC", [ItemIds.Sickle]),
        ],
        capsules =
        [
            ("bolt", "#86D3E3", [3001]), ("heart", "#A9D873", [3002, 3101]), ("backpack", "#E6B781", [3003]), ("hammer", "#F6BD4B", [3004]), ("shield", "#8FD8CB", [3005]),
            ("flame", "#EE5A34", [3006]), ("fog", "#FBF1DC", [3007]), ("camp", "#F6BD4B", [3008]), ("chest", "#EE5A34", [3009]), ("wood", "#E6B781", [3010]),
            ("keg", "#EE5A34", [3011]), ("star", "#F6BD4B", [3102]),
        ],
        skills =
        [
            ("eye", "#86D3E3", [SkillIds.SecondSight]), ("trap", "#F4A07E", [SkillIds.Mine]), ("smoke", "#FBF1DC", [SkillIds.Smoke]),
            ("heart", "#A9D873", [SkillIds.LastBreath]), ("reaper", "#EE5A34", [SkillIds.Reaper]), ("disguise", "#C9B0EE", [SkillIds.Disguise]),
        ],
        jobs = [("hand", "#FBF1DC", [1]), ("heart", "#FBF1DC", [2]), ("axe", "#FBF1DC", [3]), ("hammer", "#FBF1DC", [4]), ("bow", "#FBF1DC", [5]), ("fish", "#FBF1DC", [6])],
        stamps =
        [
            ("hand", "#FBF1DC", [StampIds.Ahoy]), ("bubble", "#FBF1DC", [StampIds.HeyYou]), ("mask", "#EE5A34", [StampIds.Suspicion]), ("flag", "#F6BD4B", [StampIds.OverHere]),
            ("sos", "#EE5A34", [StampIds.Help]), ("warning", "#EE5A34", [StampIds.Ouch]), ("camp", "#F6BD4B", [StampIds.ToTheRaft]),
        ];

    public override void Build(Pack pack)
    {
        Add(pack, "xor/one/icon/icon_", items);
        Add(pack, "xor/one/icon/capicon_", capsules);
        // In lists of rewards, the game asks for capsules by the address of items.
        Add(pack, "xor/one/icon/icon_", capsules);
        Add(pack, "xor/one/icon/skillicon_", skills);
        Add(pack, "xor/one/icon/jobicon_", jobs);
        Add(pack, "xor/one/stamp_icon/stampicon_", stamps);
    }

    /// <summary>Fails if a table names a picture that is missing.</summary>
    public override void Finish(Pack pack)
    {
        foreach (var row in Items.Rows) Check("icon/icon", row.iconID, row.name);
        foreach (var row in Capsules.Rows) Check("icon/capicon", row.iconid, row.name);
        foreach (var row in Skills.Rows) Check("icon/skillicon", row.iconid, row.name);
        foreach (var row in AvatarJobs.Rows) Check("icon/jobicon", (int)row.container_key, row.name);

        // The kind comes without the underscore that ends the prefixes in Build: "icon/icon" with
        // 1000 gives "xor/one/icon/icon_00001000". The first address that is missing ends the
        // whole check.
        void Check(string kind, int id, string name)
        {
            string address = $"xor/one/{kind}_{id:D8}";
            if (!pack.Bundles.ContainsKey(address)) throw Pack.Error(address, $"\"{name}\" has no picture");
        }
    }

    // Icons have a single colour. Their shape lies in the second texture, the alpha.
    private static void Add(Pack pack, string address, (string Name, string Color, int[] Ids)[] icons)
    {
        foreach (var (name, color, ids) in icons)
        {
            foreach (int id in ids)
            {
                string path = $"{address}{id:D8}";
                // Painted anew for each id, even within one entry, because the texture itself is
                // named after its address, such as "icon_00001000__a".
                var shape = Shape(name);
                shape.Name = path[(path.LastIndexOf('/') + 1)..] + "__a";
                pack.Add(path, new Sprite(Plain(Color.Hex(color))), shape);
            }
        }
    }

    /// <summary>
    /// A few pixels are enough for an even colour. The count of 16 has to stay the product of both
    /// sides.
    /// </summary>
    private static Texture2D Plain(Color color)
    {
        var texture = new Texture2D(4, 4);
        texture.SetPixels([.. Enumerable.Repeat((Color32)color, 16)]);
        return texture;
    }

    private static Texture2D Shape(string name)
    {
        using var picture = new SKBitmap(new SKImageInfo(Pixels, Pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        {
            // The ground is opaque black, so brightness tells the shape. Icons.Draw works in a
            // layer of its own, so strokes that cut something out uncover this black and do not
            // erase it.
            canvas.Clear(SKColors.Black);
            canvas.Scale(Pixels / 48f);
            Icons.Draw(canvas, name, SKColors.White);
        }
        var shape = Texture2D.FromFile(picture.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        shape.Filter = TextureFilter.Layered;
        return shape;
    }
}

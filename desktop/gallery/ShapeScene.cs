/*
 * Shows UI graphics with meshes of their own, and a few effects on images and text. Open lays out
 * one nine-part frame for each ImageType, built by Frame and resized together by a slider, and
 * then a flag from Pennant, layered text shadows, a fish with a trace and scaled buttons. The
 * meshes are built once; the slider changes only the size of the elements. Swimmer moves the fish
 * each frame so that there is a trace to see.
 */
using Engine;
using Quoll;
using Quoll.UIMesh;
using ImageType = Quoll.UIMesh.ImageType;

namespace Desktop;

/// <summary>UI elements with shapes of their own, and what else images can do: shadows in layers, traces, and scaled contents.</summary>
internal static class ShapeScene
{
    // The lines of a mesh of nine parts. The parts on either side of zero keep their size.
    private static readonly float[] lines = [-32, -31, 31, 32];

    public static void Open(GalleryArea area)
    {
        var picture = GalleryArt.Checker(8, GalleryArt.Sand, GalleryArt.Ember);
        var shapes = new List<MeshImage>();
        foreach (var type in Enum.GetValues<ImageType>())
        {
            // The count before adding is the index of this shape, three to a row: index 4 lands at
            // x 240, y 200. Two rows fit above the slider; a seventh type would start at y 400 and
            // cover it.
            int i = shapes.Count;
            area.Caption(type.ToString(), i % 3 * 240, i / 3 * 200);
            var shape = area.Add<MeshImage>(i % 3 * 240, 50 + i / 3 * 200, 200, 140);
            shape.Sprite = picture;
            shape.shaderType = UIMaterials.Type.Basic;
            shape.mesh = Frame(type);
            shapes.Add(shape);
        }
        area.Caption("Their size", 0, 400);
        var size = area.Slider(0, 428, 400);
        // At 0 the shapes are 64 by 64, the span of the mesh itself from -32 to 32. At 0.9 they
        // are 199 by 136, which stretches the parts in the middle.
        size.ValueChanged.Add(value => shapes.ForEach(shape => shape.UITransform.Size = new Vector2(64 + value * 150, 64 + value * 80)));
        size.Value = 0.9f;

        area.Caption("Drawn once, in any colour", 760, 0);
        var flag = area.Add<MeshRawImage>(760, 40, 200, 100);
        flag.shaderType = UIMaterials.Type.Basic;
        flag.mesh = Pennant();
        flag.Color = GalleryArt.Gold;

        area.Caption("Shadows in layers", 760, 190);
        var title = area.Write("Brackwater", 760, 216, 300, 60, 48, 700);
        title.Add<MultiShift>().shifts =
        [
            new() { offset = new Vector2(6, -6), color = new Color32(255, 255, 255, 60) },
            new() { offset = new Vector2(3, -3), color = new Color32(255, 255, 255, 160) },
        ];
        title.Get<MultiShift>()!.baseColor = Color.Hex("#F26A3D");

        area.Caption("It leaves a trace", 760, 300);
        var fish = area.Add<ResidualImage>(760, 330, 48, 48);
        fish.Sprite = GalleryArt.Box(24, GalleryArt.Gold);
        fish.shaderType = UIMaterials.Type.Basic;
        fish.endScale = new Vector2(0.2f);
        // With the pivot in the middle, the position Swimmer sets is the centre of the fish. It
        // replaces the place given above at the first frame.
        fish.UITransform.Pivot = new Vector2(0.5f);
        fish.Add<Swimmer>();

        area.Caption("Laid out for 100 by 100, scaled to fit", 0, 490);
        for (int i = 0; i < 3; i++)
        {
            // The boxes are 60, 100 and 140 wide round the same button of 100 by 100, so one is
            // too narrow, one exact and one has room to spare.
            var scaled = area.Add<RectScaler>(i * 170, 518, 60 + i * 40, 100);
            area.Button("Fits", 0, 0, 100, 100, parent: scaled.Transform);
        }
    }

    /// <summary>
    /// Builds a grid of four by four vertices and nine cells of two triangles each. Cells and
    /// vertices are both numbered row by row from the top, and the index arithmetic below depends
    /// on that.
    /// </summary>
    private static UIMeshProcessData Frame(ImageType type)
    {
        var vertices = new UIMeshVertex[16];
        // The row is read backwards from lines because y grows upwards: vertex 0 is at (-32, 32)
        // and vertex 5 at (-31, 31).
        for (int i = 0; i < 16; i++) vertices[i].position = new Vector2(lines[i % 4], lines[3 - i / 4]);
        var parts = new UIMeshPart[9];
        for (int i = 0; i < 9; i++)
        {
            // Changes a cell number in rows of three into its first vertex in rows of four. Cell 4
            // gives 1 * 4 + 1 = 5, so its triangles are 5, 6, 10 and 5, 10, 9.
            int corner = i / 3 * 4 + i % 3;
            parts[i].indexList = [corner, corner + 1, corner + 5, corner, corner + 5, corner + 4];
        }
        var bright = new Gradient();
        return new UIMeshProcessData
        {
            draws =
            [
                new UIMeshStaticDraw
                {
                    splitType = SplitType.Sliced9,
                    vertices = vertices,
                    parts = parts,
                    spriteExs = [new SpriteEx { innerUV = new Vector4(0, 0, 1, 1), size = new Vector2(48), imageType = type }],
                    gradientExs = [new GradientEx { x = bright, y = new Gradient(new(0, Color.White), new(1, GalleryArt.Mist)) }],
                },
            ],
        };
    }

    /// <summary>
    /// Three triangles meet at the inner point (60, -50) and together fill the outer one, 200 wide
    /// and 100 high. The coordinates run right and down from a corner at zero, matching the 200 by
    /// 100 element in Open.
    /// </summary>
    private static UIMeshPrimitiveData Pennant() => new()
    {
        positions = [new(0, -100), new(0, 0), new(200, -50), new(60, -50)],
        colors = [Color32.White, new Color32(255, 200, 160), new Color32(120, 120, 120)],
        indexList = [0, 1, 3, 1, 2, 3, 2, 0, 3],
    };

    private sealed class Swimmer : UIComponent
    {
        /// <summary>
        /// The height swings twice as fast as the width, which draws a figure of eight: x from 770
        /// to 1030, y from -450 to -350. It is computed from the time alone, so the frame rate does
        /// not change the path.
        /// </summary>
        protected override void OnFrame() =>
            UITransform.AnchoredPosition = new Vector2(900 + MathF.Sin(Time.Now * 2) * 130, -400 + MathF.Sin(Time.Now * 4) * 50);
    }
}

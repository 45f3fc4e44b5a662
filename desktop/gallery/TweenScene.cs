/*
 * Shows counters drawn with images, and values moved by SimpleTween. Open creates the tween
 * system, builds the digit font once for both counters, and starts a count and six looping moves.
 * The scene component is the hub: its OnFrame drives the tweens, its callbacks write the count and
 * report the end, and its removal deletes the system. Create therefore has to come before any
 * Play.
 */
using System.Linq;
using Engine;
using Quoll;

namespace Desktop;

/// <summary>Counters made of images, and numbers that move from code.</summary>
internal sealed class TweenScene : Component, SimpleTween.IFloatProcess, SimpleTween.IComplete
{
    /// <summary>
    /// Side of a dot in pixels; a character is 5 by 7 dots, so 40 by 56 pixels.
    /// </summary>
    private const int Dot = 8;

    /// <summary>Each character in seven rows of five dots, a bit for each dot.</summary>
    private static readonly (char Character, byte[] Rows)[] letters =
    [
        ('+', [0, 4, 4, 31, 4, 4, 0]), (',', [0, 0, 0, 0, 12, 4, 8]), ('-', [0, 0, 0, 31, 0, 0, 0]),
        ('0', [14, 17, 19, 21, 25, 17, 14]), ('1', [4, 12, 4, 4, 4, 4, 14]), ('2', [14, 17, 1, 2, 4, 8, 31]), ('3', [31, 2, 4, 2, 1, 17, 14]),
        ('4', [2, 6, 10, 18, 31, 2, 2]), ('5', [31, 16, 30, 1, 1, 17, 14]), ('6', [6, 8, 16, 30, 17, 17, 14]), ('7', [31, 1, 2, 4, 8, 8, 8]),
        ('8', [14, 17, 17, 14, 17, 17, 14]), ('9', [14, 17, 17, 15, 1, 2, 12]),
    ];

    private GalleryArea area = null!;
    private ImageText counter = null!;

    public static void Open(GalleryArea area)
    {
        SimpleTween.Create();
        var scene = area.Add<TweenScene>(0, 0, 0, 0);
        scene.area = area;
        var digits = Digits();

        area.Caption("A score that counts up", 0, 0);
        scene.counter = Number(area, digits, 0, 30, 420, 100);
        (scene.counter.isFixedFontStep, scene.counter.fixedFontStepWidth) = (true, 52);
        area.Button("Count", 460, 46, onClick: () => SimpleTween.Play(scene.counter, scene, 2, scene, 1));

        area.Caption("Several lines, on the right, smaller", 700, 0);
        var lines = Number(area, digits, 700, 30, 340, 100);
        lines.alignment = TextAnchor.MiddleRight;
        lines.fontScale = new Vector2(0.5f);
        lines.fontSpace = new Vector2(2, 8);
        // Only characters listed in letters have a sprite, so a text with other signs needs them
        // added there first.
        lines.text = "-1,250\n+30";

        (string Name, SimpleTween.Type Type, float From, float To)[] moves =
        [
            ("Alpha", SimpleTween.Type.GraphicAlphaWithEnabled, 1, 0), ("Scale", SimpleTween.Type.TransformLocalScale, 1, 0.3f),
            ("Place", SimpleTween.Type.RectTransformAnchoredPositionY, -330, -260), ("Turn", SimpleTween.Type.TransformLocalEulerAnglesZ, 0, 180),
            ("Width", SimpleTween.Type.RectTransformSizeX, 90, 20), ("Fill", SimpleTween.Type.ImageFillAmount, 1, 0),
        ];
        for (int i = 0; i < moves.Length; i++)
        {
            var move = moves[i];
            // The filled type is needed by the "Fill" move, which changes the fill amount; the
            // other moves work with it as well.
            var box = area.Image(GalleryArt.Box(20, GalleryArt.Gold), i * 176 + 80, 330, 90, 90, type: ImageType.Filled);
            // Makes scaling, turning and narrowing happen about the middle of the box.
            box.UITransform.Pivot = new Vector2(0.5f);
            // Captures the move and box of this turn of the loop, so each button replays its own.
            // It is also called once below, so that the boxes move without a click.
            void Move() => SimpleTween.Play(move.Type, Target(move.Type, box), move.From, move.To, 0.8f, loopType: InterpolatorTime.LoopType.SnapPingPong);
            area.Button(move.Name, i * 176, 400, onClick: Move);
            Move();
        }
        area.Button("In a second", 0, 500, 220, onClick: () => SimpleTween.DelayCall(scene, 1, scene, 2));
        SimpleTween.Play(scene.counter, scene, 2, scene, 1);
    }

    /// <summary>
    /// Turns the tween's value into the score: 0.5 shows 6240 and 1 the full 12480. The cast drops
    /// the fraction, so the full number appears only when the value reaches 1.
    /// </summary>
    public void OnSimpleTweenFloatProcess(SimpleTween.Type type, EngineObject target, int data, float value, bool isEnd) =>
        counter.SetInt((int)(value * 12480), 5, ' ');

    /// <summary>
    /// The number given last to Play or DelayCall comes back as data: 1 for the count, 2 for the
    /// delay. Anything but 1 is reported as the delay, so a third use needs a case of its own.
    /// </summary>
    public void OnSimpleTweenComplete(SimpleTween.Type type, EngineObject target, int data) =>
        area.Tell(data == 1 ? "Counted." : "A second has passed.");

    protected override void OnFrame() => SimpleTween.instance.OnUpdate();

    /// <summary>
    /// Pairs with Create in Open. The shared instance gets its updates from the OnFrame above,
    /// which ends with this scene.
    /// </summary>
    protected override void OnRemove() => SimpleTween.Delete();

    /// <summary>
    /// Alpha and fill belong to the image itself, the other moves to its transform. A new move that
    /// changes the image must join the first case, or it would be given the transform.
    /// </summary>
    private static EngineObject Target(SimpleTween.Type type, Image box) => type switch
    {
        SimpleTween.Type.GraphicAlphaWithEnabled or SimpleTween.Type.ImageFillAmount => box,
        _ => box.Transform,
    };

    /// <summary>
    /// Puts a counter inside a bed of the given size. Its own size of zero is replaced by Fill, so
    /// a bed of 420 by 100 leaves 388 by 84 for the digits.
    /// </summary>
    private static ImageText Number(GalleryArea area, ImageTextFontData digits, float x, float y, float width, float height)
    {
        var number = area.Add<ImageText>(0, 0, 0, 0, area.Bed(x, y, width, height).Transform);
        number.UITransform.Pivot = new Vector2(0.5f);
        number.UITransform.Fill(16, 8, 16, 8);
        (number.fontData, number.shaderType) = (digits, UIMaterials.Type.Basic);
        return number;
    }

    /// <summary>All characters side by side in one texture, with round dots that darken downwards.</summary>
    private static ImageTextFontData Digits()
    {
        // The step of 42 leaves two empty pixels after each character, so that filtering does not
        // pull in the edge of its neighbour. Thirteen characters make a texture of 546 by 56, and
        // each sprite covers its 40 pixels without the gap.
        const int width = 5 * Dot, height = 7 * Dot, step = width + 2;
        var texture = new Texture2D(letters.Length * step, height) { Name = "Digits" };
        var pixels = new Color32[texture.Width * height];
        for (int i = 0; i < letters.Length; i++)
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++)
                {
                    // Rows are listed from the top but pixels count from the bottom, so y 0 to 7
                    // reads row 6. The highest of the five bits is the left dot: x 0 to 7 shifts
                    // by 4. Pixels of unset dots stay transparent.
                    if ((letters[i].Rows[6 - y / Dot] >> (4 - x / Dot) & 1) == 0) continue;
                    // The middle of a dot lies between pixels, at 3.5. Alpha is full up to a
                    // distance of 3.5 and gone at 4.5, which gives a soft round edge; a corner
                    // pixel, at 4.95, stays clear.
                    var fromMiddle = new Vector2(x % Dot, y % Dot) - new Vector2(Dot / 2f - 0.5f);
                    pixels[y * texture.Width + i * step + x] =
                        Color.Lerp(GalleryArt.Ember, GalleryArt.Gold, y / (float)height).WithAlpha(float.Clamp(Dot / 2f + 0.5f - fromMiddle.Length(), 0, 1));
                }
        texture.SetPixels(pixels);
        return new ImageTextFontData
        {
            fonts = [.. letters.Select((letter, i) => new ImageTextFontData.Data { key = letter.Character, sprite = new Sprite(texture, new Rect(i * step, 0, width, height)) })],
        };
    }
}

/*
 * Checks how the canvas adapts to the shape of the screen, how points are converted to it, and how
 * sizes in bytes are worded.
 */
namespace ClientTests.App;

public sealed class UIManagerTests : TestWorld
{
    /// <summary>
    /// The canvas covers at least 1334 by 750, and the longer side grows. 2000 by 1000 is scaled by
    /// 0.75 to a height of 750; 1024 by 768 is scaled to a width of 1334, which makes 1000.5 high.
    /// </summary>
    [Theory]
    [InlineData(2000, 1000, 1500, 750)]
    [InlineData(1024, 768, 1334, 1000.5f)]
    [InlineData(1334, 750, 1334, 750)]
    public void PointsOfTheWorldAreFoundOnScreensOfAnyShape(int width, int height, float canvasWidth, float canvasHeight)
    {
        Screen.Resize(width, height);
        ProjectConfing.Common();
        var eye = new SceneObject("Eye") { ActiveSelf = false };
        eye.Add<RenderManager>().mainCamera = eye.Add<Camera>();
        eye.ActiveSelf = true;
        var ui = new SceneObject("UI").Add<UIManager>();
        ui.UpdateConvertParams();
        Assert.Equal(new Vector2(canvasWidth, canvasHeight), ui.canvasSize);

        // Canvas points count from the middle, so the far corner of the screen lies at half its
        // size.
        Assert.Equal(ui.canvasSize / 2, UIManager.ScreenToCanvas(Screen.Size));
        Assert.True(UIManager.WorldToCanvas(new Vector3(0, 0, 10), out var middle));
        Assert.Equal(Vector3.Zero, middle);

        Assert.False(UIManager.WorldToCanvas(new Vector3(0, 0, -10), out var behind));
        Assert.True(behind.Z < 0);
        Assert.True(UIManager.WorldToCanvas(new Vector3(0, 0, -10), out _, force: true));
    }

    /// <summary>
    /// Each unit starts at exactly 1024 of the one before. GB is the last, so 5 TB read as 5120 GB.
    /// </summary>
    [Theory]
    [InlineData(1000, "1000.00byte")]
    [InlineData(1023, "1023.00byte")]
    [InlineData(1024, "1.00KB")]
    [InlineData(1536, "1.50KB")]
    [InlineData(1048576, "1.00MB")]
    [InlineData(5L << 40, "5120.00GB")]
    public void SizesAreToldInFittingUnits(long bytes, string text) => Assert.Equal(text, DataSetUp.SizeText(bytes));
}

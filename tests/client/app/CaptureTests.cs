/*
 * Runs the two capture tools, for characters and for item icons, from the choice of an entry to
 * the model or picture that results. Make builds a tool with its loader, root and settings; a test
 * then fills in its own fields, and Begin waits for the table before it has the lists built. After
 * that a test only sets an index and waits, because models load over several frames.
 */
using ClientTests.Match;

namespace ClientTests.App;

/// <summary>The scenes in which developers take portraits and icons.</summary>
public sealed class CaptureTests : IDisposable
{
    private readonly MatchWorld world = new();
    /// <summary>
    /// Starts inactive, so that the item test can tell that the tool has switched it on.
    /// </summary>
    private readonly SceneObject settings = new("Settings") { ActiveSelf = false };

    public void Dispose() => world.Dispose();

    [Fact]
    public void CharactersAreShownAsTheirEntriesSay()
    {
        var poses = new SceneObject("Poses").Add<OutGameSettings>();
        // Each pose differs, so the result tells which one was used: rusk must stand at x = 4,
        // turned by 40 degrees, which is the fourth.
        poses.capturePosition = [new(1, 0, 0), new(2, 0, 0), new(3, 0, 0), new(4, 0, 0)];
        poses.captureAngle = [new(0, 10, 0), new(0, 20, 0), new(0, 30, 0), new(0, 40, 0)];
        var tool = Make<CharModelCapture>();
        tool.lightObj_A = new SceneObject("A");
        tool.lightObj_B = new SceneObject("B");
        tool.lightObj_C = new SceneObject("C");
        tool.motionsetting = [new() { motion_name = "idle", stop_time = 0.5f }];
        tool.extraAsset = [new() { asset_name = "xor/one/character/stranger" }];
        Begin(tool);
        Assert.True(Shader.IsKeywordOn(CharModelCapture.shaderKeyword));
        // Extra assets come after those of the table, with a prefix, and slashes in their names
        // become underscores.
        Assert.Equal(["xor_one_character_perry", "追加_xor_one_character_stranger"], [tool.dataList[0], tool.dataList[^1]]);

        // Selected faster than models load: the last one stays, alone.
        int rusk = Array.FindIndex(tool.dataList, name => name.EndsWith("rusk"));
        foreach (int index in (int[])[0, 1, rusk])
        {
            tool.modelIndex = index;
            Runtime.Frame();
        }
        MatchWorld.Until(() => tool.player != null && tool.player.modelId == tool.dataListID[rusk], "the character");
        // A second child would be a model of an earlier choice that finished loading late.
        Assert.Equal(1, tool.charaRoot.ChildCount);
        Assert.Equal(new Vector3(4, 0, 0), tool.player.Transform.LocalPosition);
        Assert.Equal(40, tool.player.Transform.LocalEuler.Y, 2);
        Assert.Equal((true, false, false), (tool.lightObj_A.ActiveSelf, tool.lightObj_B.ActiveSelf, tool.lightObj_C.ActiveSelf));
        Assert.True(tool.player.animator.Enabled);
        // The motion is set to stop at 0.5 seconds, so after 0.6 the animator must be off and the
        // pose frozen.
        MatchWorld.Wait(0.6f);
        Assert.False(tool.player.animator.Enabled);

        var shown = tool.player;
        // An index beyond the list is logged as an error and changes nothing: the character before
        // it stays and can still be captured.
        tool.modelIndex = 99;
        MatchWorld.Wait(0.2f);
        Assert.Contains($"dataList : index out of range. len={tool.dataList.Length}, index=99", LoggedErrors.TakeOne());
        Assert.Equal(tool.player, shown);
        Assert.True(tool.isValidCapture);

        // The game makes only models that are listed in its table.
        tool.modelIndex = tool.dataList.Length - 1;
        MatchWorld.Until(() => tool.player == null, "the change");
        Assert.False(tool.isValidCapture);
        tool.Enabled = false;
        Assert.False(Shader.IsKeywordOn(CharModelCapture.shaderKeyword));
    }

    [Fact]
    public void ThePictureOfAnItemIsSavedUnderItsPlaceInTheList()
    {
        var tool = Make<ItemIconCapture>();
        tool.captureSetting = [new() { id = ItemIds.Axe, position = new Vector3(0, 1, 2), angle = new Vector3(0, 90, 0) }];
        Begin(tool);
        Assert.True(settings.Active);
        tool.itemIndex = Array.IndexOf(tool.dataList, "Axe");
        MatchWorld.Until(() => tool.isValidCapture, "the axe");
        Assert.Equal((new Vector3(0, 1, 2), 90), (tool.itemObject.Transform.LocalPosition, MathF.Round(tool.itemObject.Transform.LocalEuler.Y)));

        // Pictures are numbered from 1 while the list counts from 0, so entry 0 goes to cap_1.png.
        string path = Path.Combine(Files.ShippedFolder, "..", "ScreenCapture", $"cap_{tool.itemIndex + 1}.png");
        // This text is no picture, so reading the file back below succeeds only if the tool has
        // overwritten it.
        Files.Write(path, "an older picture");
        var taking = tool.Run(tool.CaptureScreen());
        MatchWorld.Until(() => taking.IsDone, "the picture");
        var picture = Texture2D.FromFile(Files.Read(path));
        Assert.Equal((Screen.Width, Screen.Height), (picture.Width, picture.Height));
    }

    private T Make<T>() where T : ModelCapture, new()
    {
        var tool = new SceneObject("Tool").Add<T>();
        tool.loader = tool.Add<AssetLoader>();
        tool.charaRoot = new SceneObject("Root").Transform;
        tool.settingMgr = settings;
        return tool;
    }

    private static void Begin(ModelCapture tool)
    {
        MatchWorld.Until(() => tool.isLoaded, "the table");
        tool.GetDataLists();
    }
}

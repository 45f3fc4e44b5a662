/*
 * Plays a small cutscene of two moving things and checks their poses, the references found by path
 * and the cleanup after a skip. Way builds one track for each thing, and its bindId picks the
 * entry of the asset's references that the track moves.
 */
using CustomTimeline;

namespace ClientTests.Presentation;

/// <summary>Cutscenes away from a match.</summary>
public sealed class CutsceneTests : TestWorld
{
    [Fact]
    public void ThingsOfACutsceneMoveOrTurnAndAreFoundByName()
    {
        var boat = new SceneObject("boat");
        new SceneObject("oar").Transform.SetParent(boat.Transform, keepWorld: false);
        var asset = new EventSceneTimelineAsset
        {
            references = [new() { objectTemplate = boat }, new() { objectTemplate = new SceneObject("gull") }],
            exposedReferences = [new() { propertyName = "Oar", objectPath = "boat/oar" }, new() { propertyName = "Lost", objectPath = "boat/rudder" }],
            Tracks = [Way(bindId: 0, new() { tweenRotation = false }), Way(bindId: 1, new() { tweenPosition = false })],
        };
        var player = new SceneObject("scene").Add<EventScenePlayer>();
        player.PlayEventScene(asset, null, Vector3.Zero);
        // Fifteen frames of a thirtieth follow the first, so half of the one-second clip has
        // passed: 2 of 4 units, 45 of 90 degrees.
        Frames(16); // the first shows the beginning
        var scene = player.Transform;
        Transform moved = scene.FindChild("boat"), turned = scene.FindChild("gull");
        // Both clips hold the same end pose, so the untouched rotation here and position below
        // prove that the switched-off half is left alone.
        Assert.Equal((new Vector3(2, 0, 0), Quaternion.Identity), (moved.LocalPosition, moved.LocalRotation));
        Assert.Equal((Vector3.Zero, 45), (turned.LocalPosition, float.Round(turned.LocalEuler.Y)));

        var director = player.Get<Director>();
        Assert.Same(moved.FindChild("oar").Owner, director.GetReference("Oar"));
        // No rudder hangs under the boat, and a path that leads nowhere gives null instead of an
        // exception.
        Assert.Null(director.GetReference("Lost"));
        player.Skip();
        Runtime.Frame();
        Assert.Equal(0, scene.ChildCount);
    }

    /// <summary>Within a second to (4, 0, 0), and a quarter turn.</summary>
    private static TransformTweenTrack Way(int bindId, TransformTweenClip clip)
    {
        clip.endLocation = new() { location = new() { localPosition = new Vector3(4, 0, 0), localEulerAngles = new Vector3(0, 90, 0) } };
        return new() { bindId = bindId, Clips = [new() { Duration = 1, Asset = clip }] };
    }
}

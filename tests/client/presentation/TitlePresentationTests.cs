/*
 * Brings the whole game to its title screen and checks what a player meets there: music, the
 * picture of the main camera behind the interface, and a splash of particles under a touch.
 * Everything runs in one test, since each step builds on the reached title.
 */
namespace ClientTests.Presentation;

/// <summary>The title's camera, music, clicks and splashes.</summary>
public sealed class TitlePresentationTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheTitleIsSeenHeardAndTouched()
    {
        GameWorld.Reach("TitleTop");
        var music = TZKSoundManager.instance.Get<AudioSource>();
        GameWorld.Until(() => music.IsPlaying, "music");
        Assert.Equal("bgm_title", music.Clip.Name);

        // The main camera stands where the stage has its own.
        var camera = RenderManager.instance.mainCamera;
        Assert.Equal(camera, Camera.Main);
        Assert.Equal(camera.Target, UIManager.instance.backScreenImage.Texture);
        Assert.True(Vector3.Distance(camera.Transform.Position, SceneObject.Find("Eye").Transform.Position) < 1);

        var place = new Vector2(900, 450);
        Input.Press(0, place);
        // The press is handled in the frames that follow, and the splash needs two of them before
        // its particles can be counted.
        GameWorld.Frame();
        GameWorld.Frame();
        var effect = UIManager.instance.frontEffectCanvas.sceneObject.GetInChildren<EffectCtrl>();
        // The splash lives in the canvas's world, so its position is projected back to the screen
        // to compare it with the touch.
        var seen = UIManager.instance.uiCamera.WorldToScreen(effect.Transform.Position);
        Assert.True(Vector2.Distance(place, new Vector2(seen.X, seen.Y)) < 1);
        Assert.True(effect.particles.Sum(particles => particles.Particles.Length) > 1);
        Input.Release(0, place);
        GameWorld.Until(() => !effect.Owner.Active, "the end of the splash");
    }
}

/*
 * Builds one screen-covering UI area for each kind of weather, ready to serve as a template. Each
 * builder starts with Make, which returns the area together with the event component on it, and
 * then fills in that component's fields. Fog, thunderstorm and storm also call AddAir for haze and
 * sky colours; fire only tints the screen. Effects in the world, such as rain or the bolt, are
 * handed to the component as prefabs and aren't children of the screen.
 */
using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>
/// The weathers as the match's page shows them. One part of each covers the screen, the other follows the player.
/// </summary>
internal static class WeatherTemplates
{
    /// <summary>
    /// Opaque tints; each use sets its own alpha, between 0.1 and 0.3, so that the match stays
    /// visible.
    /// </summary>
    private static readonly Color mist = Color.Hex("#EAF0E6"), gloom = Color.Hex("#1B2C3F"), dust = Color.Hex("#D9B87C");

    /// <summary>For the templates of that page, by their names.</summary>
    public static Area[] All() => [Fog(), Thunderstorm(), Storm(), Fire()];

    /// <summary>Patches of fog in two layers that drift past each other.</summary>
    private static Area Fog()
    {
        var (screen, weather) = Make<GlobalEventFog>("GlobalEventFog", fadesIn: 3);
        // Make and AddAir get the same fade time, so that screen and air arrive together. Change
        // both.
        AddAir(screen, fadesIn: 3, Color.Hex("#D6DFD9"), Color.Hex("#AFC2C4"), 5, 17, 0.985f);
        weather.img_Filter = Layer("Far", 0.26f, 0, 0.4f, 19);
        weather.img_Filter2 = Layer("Near", 0.2f, 0.45f, 0.05f, 13);
        weather.adjust = 5;
        // Takes 2.5 seconds, as fadesOut in AddAir does, so the patches and the haze go together.
        weather.finishTween = Tweens.Once(screen.Object, "Going", Tweens.Fade(1, 0, 2.5f));
        return screen;

        // The offset runs from (from, from) to (to, 0.5 - to). Far goes from (0, 0) to (0.4, 0.1),
        // Near from (0.45, 0.45) to (0.05, 0.45), so they move in opposite directions along U.
        RawImageEx Layer(string name, float alpha, float from, float to, float seconds)
        {
            var image = screen.Inside(name).Add<RawImageEx>();
            image.Color = mist.WithAlpha(alpha);
            image.RaycastTarget = false;
            // The offset must equal the tween's start, or the picture would jump when the drift
            // begins.
            image.UVRect = new Rect(from, from, 0.55f, 0.45f);
            var drift = Tweens.Group(image.Owner, "Drift", new TweenAction(ActionType.UIRawImageUVOffset, image)
            {
                from = new Vector2(from, from), to = new Vector2(to, 0.5f - to), duration = seconds, animType = Tween.AnimType.PingPong,
            });
            drift.playOnCreate = true;
            return image;
        }
    }

    /// <summary>
    /// Under a dark sky, with rain round the player. The screen flashes with the far lightning; near bolts strike where the
    /// server says.
    /// </summary>
    private static Area Thunderstorm()
    {
        var (screen, weather) = Make<GlobalEventThunderstorm>("GlobalEventThunderstorm", fadesIn: 1.5f);
        AddAir(screen, fadesIn: 1.5f, Color.Hex("#8FA3AE"), Color.Hex("#4B5D70"), 8, 70, 0.85f, new Vector3(0.35f, -0.08f, 0));
        screen.Inside("Gloom").Fill(null, gloom.WithAlpha(0.3f));
        var flash = screen.Inside("Flash").Fill(null, Color.White.WithAlpha(0));
        // The curve scales the alpha of 0.42, which gives a double flash: full at 0.036 seconds,
        // then about 0.29 at 0.19 seconds, and nothing at the end.
        weather.tw_ThunderTween = Tweens.Group(flash.Owner, "Flash", new TweenAction(ActionType.UIGraphicAlpha, flash)
        {
            from = 0f, to = 0.42f, duration = 0.45f,
            animationCurve = new Curve(new CurveKey(0, 0), new CurveKey(0.08f, 1), new CurveKey(0.3f, 0.1f), new CurveKey(0.42f, 0.7f), new CurveKey(1, 0)),
        });
        weather.adjust = 8; // a higher frequency of the noise, or it would hardly ever flash
        weather.dirLightColor = new Color(0.42f, 0.48f, 0.62f);
        weather.effPerticleRainPrefab = WeatherParticles.Rain();
        weather.effThunderBoltPrefab = Bolt();
        return screen;
    }

    private static Area Storm()
    {
        var (screen, weather) = Make<GlobalEventTrunade>("GlobalEventTrunade", fadesIn: 1.5f);
        AddAir(screen, fadesIn: 1.5f, Color.Hex("#E9CF9E"), Color.Hex("#C9B594"), 6, 42, 0.9f, new Vector3(1.3f, -0.3f, 0));
        screen.Inside("Dust").Fill(null, dust.WithAlpha(0.1f));
        weather.effectStormPrefab = WeatherParticles.Storm();
        return screen;
    }

    private static Area Fire()
    {
        // Fire sets no fields on its component, so the base class is enough.
        var (screen, _) = Make<GlobalEventBase>("GlobalEventFire", fadesIn: 1.5f);
        screen.Inside("Glow").Fill(null, Palette.Get("ember").WithAlpha(0.16f));
        // The glow at the sides flickers unevenly.
        var flames = HudPanels.EdgeGlow(screen.Inside("Flames", -8), 1);
        // The curve starts and ends at 0.4, so the loop has no visible seam. Alpha there is 0.45 +
        // 0.55 * 0.4 = 0.67; it peaks at 0.34 seconds and is lowest at 1.36.
        Tweens.Group(flames.Owner, "Flare", new TweenAction(ActionType.UIGraphicAlpha, flames)
        {
            from = 0.45f, to = 1f, duration = 1.7f, animType = Tween.AnimType.Loop,
            animationCurve = new Curve(new CurveKey(0, 0.4f), new CurveKey(0.2f, 1), new CurveKey(0.35f, 0.5f),
                new CurveKey(0.6f, 0.8f), new CurveKey(0.8f, 0), new CurveKey(1, 0.4f)),
        }).playOnCreate = true;
        return screen;
    }

    private static SceneObject Bolt()
    {
        // Shared by the effect and the trigger, so that a strike hits where it is seen.
        const float radius = 1.2f;
        var bolt = new SceneObject("ThunderBolt").Add<ThunderBolt>();
        // The delay is read from the new component, which therefore has to exist before its
        // effect.
        bolt.eff = WeatherParticles.Bolt(bolt.collisionEventDelayTime, radius);
        bolt.eff.Transform.SetParent(bolt.Transform, keepWorld: false);
        var area = PropTemplate.AddChild(bolt.Owner, "area");
        bolt.collision = area.Add<SphereCollider>();
        bolt.collision.Radius = radius;
        // Raised by half a metre, the sphere reaches from 0.7 below the bolt's origin to 1.7 above
        // it.
        bolt.collision.Center = new Vector3(0, 0.5f, 0);
        bolt.collision.IsTrigger = true;
        bolt.hitCollision = area.Add<ThunderBoltCollision>();
        return bolt.Owner;
    }

    /// <param name="from">Where the haze begins, and <paramref name="to"/> where it takes <paramref name="most"/> of a thing.</param>
    private static void AddAir(Area screen, float fadesIn, Color horizon, Color zenith, float from, float to, float most, Vector3 bend = default)
    {
        var air = screen.Add<WeatherAir>();
        air.horizon = horizon;
        air.zenith = zenith;
        air.bend = bend;
        air.fadesIn = fadesIn;
        air.fadesOut = 2.5f;
        air.hazeStart = from;
        air.hazeEnd = to;
        air.hazeMost = most;
    }

    private static (Area Screen, T Weather) Make<T>(string name, float fadesIn) where T : GlobalEventBase, new()
    {
        var screen = Area.Screen(name);
        // The area covers the whole screen, so it must let touches through to the controls.
        screen.Add<CanvasGroup>().BlocksRaycasts = false;
        var coming = Tweens.Group(screen.Object, "Coming", Tweens.Fade(0, 1, fadesIn));
        coming.playOnCreate = true;
        return (screen, screen.Add<T>());
    }
}

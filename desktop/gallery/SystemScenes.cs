/*
 * Builds three pages that use the platform: sound, input and outside services. Sound makes its
 * clips with Tone and plays them flat, in a loop or from a place beside a listening point. Touches
 * leaves its work to TouchMarks, which reads the input every frame and marks it on the panel.
 * Services connects buttons to ads, sharing, the browser and a web view that has to be fitted over
 * its place in the layout. Results are reported through the gallery area.
 */
using Engine;

namespace Desktop;

internal static class SystemScenes
{
    public static void Sound(GalleryArea area)
    {
        var speaker = new SceneObject("Speaker");
        speaker.Transform.SetParent(area.Transform, keepWorld: false);
        // Two sources on one object: the notes replace the clip of the first at every press, and
        // the second can go on looping undisturbed.
        var flat = speaker.Add<AudioSource>();
        var loop = speaker.Add<AudioSource>();
        // At 220 cycles a second, 2 seconds hold 440 whole cycles, so the end of the loop meets
        // its beginning in phase.
        loop.Clip = Tone(220, 2, static _ => 0.15f);
        loop.Loops = true;

        area.Caption("Flat, as often as it is pressed", 0, 0);
        float[] notes = [262, 294, 330, 392, 440, 523];
        for (int i = 0; i < notes.Length; i++)
        {
            // Made once for each button and captured by its handler, so a press only swaps the
            // clip. The loudness falls to 0.3 * e^-4.8, about 0.002, by the end, so the note does
            // not stop with a click.
            var clip = Tone(notes[i], 0.8f, static t => 0.3f * MathF.Exp(-t * 6));
            area.Button(notes[i].ToString(), i * 120, 28, 104, onClick: () =>
            {
                flat.Clip = clip;
                flat.Play();
            });
        }

        area.Caption("Loop", 0, 130);
        area.Toggle(0, 158).ValueChanged.Add(on =>
        {
            if (on) loop.Play();
            else loop.Stop();
        });
        area.Caption("Volume", 120, 130);
        var volume = area.Slider(120, 162, 300);
        volume.ValueChanged.Add(value => loop.Volume = value);
        volume.Value = 1;

        area.Caption("From a place: 30 units to the left, here, 30 to the right", 0, 240);
        var ear = new SceneObject("Ear") { Tag = "MainCamera" }.Add<Camera>();
        // With no layers to draw and nothing to clear, this camera leaves the picture alone. It
        // gives the sound a position and a right-hand direction to be placed against.
        ear.CullingMask = 0;
        ear.ClearMode = ClearMode.Nothing;
        ear.Depth = -10;
        ear.Transform.SetParent(area.Transform, keepWorld: false);
        var placed = new SceneObject("Placed").Add<AudioSource>();
        placed.Transform.SetParent(ear.Transform, keepWorld: false);
        placed.IsPositional = true;
        placed.Loops = true;
        placed.Clip = Tone(330, 1, static t => 0.5f * MathF.Exp(-t * 8));
        placed.RollOff = Curve.Line(0, 1, 1, 0.1f);
        area.Toggle(0, 268).ValueChanged.Add(on =>
        {
            if (on) placed.Play();
            else placed.Stop();
        });
        var place = area.Slider(120, 272, 500);
        // Maps the slider to a distance along the ear's right: 0 gives -30, 0.5 gives 0 and 1
        // gives 30.
        place.ValueChanged.Add(value => placed.Transform.Position = ear.Transform.Position + ear.Transform.Right * (value * 60 - 30));
        place.Value = 0.5f;
    }

    public static void Touches(GalleryArea area)
    {
        area.Caption("Mouse and fingers, and the space bar", 0, 0);
        var panel = area.Panel(0, 28, 1070, 440);
        // Area has to be set here, before OnStart uses it to write the text line.
        panel.Add<TouchMarks>().Area = area;
        var pressed = area.Button("Space", 880, 380, onClick: () => area.Tell("The button was clicked."));
        pressed.Add<KeyPress>().Key = Key.Space;
    }

    public static void Services(GalleryArea area)
    {
        Ads.Initialize("gallery");
        Ads.Finished += (_, result) => area.Tell($"The video was {result}.");
        area.Button("Video", 0, 28, onClick: () => Ads.Show("gallery"));
        area.Button("Share", 180, 28, onClick: () => Share.Show("Come to the island", "https://example.org"));
        area.Button("Browser", 360, 28, onClick: () => Browser.Open("https://example.org"));
        area.Caption("A web page", 0, 130);
        string page = "http://127.0.0.1:1/";
        var view = area.Add<LayoutElement>(0, 158, 600, 400).Add<WebView>();
        var address = area.Input(page, 620, 158, 440);
        area.Button("Load", 620, 230, onClick: () =>
        {
            var corners = new Vector3[4];
            ((UITransform)view.Transform).GetWorldCorners(corners);
            var camera = address.GetInParents<Canvas>()!.EventCamera!;
            Vector3 low = camera.WorldToScreen(corners[0]), high = camera.WorldToScreen(corners[2]);
            // Screen y grows upwards, so the top margin is the height minus the upper corner. On a
            // screen of 1000 by 800, a rectangle from (100, 200) to (500, 600) gives left 100, top
            // 200, right 500 and bottom 200.
            view.SetMargins((int)low.X, Screen.Height - (int)high.Y, Screen.Width - (int)high.X, (int)low.Y);
            view.IsVisible = true;
            view.Load(address.Text);
        });
        view.LoadFinished = _ => area.Tell("The page was loaded.");
        view.LoadFailed = area.Tell;
    }

    /// <summary>
    /// Fills a mono clip at 24000 samples a second with a sine and its octave at 0.3 of the
    /// strength. The loudness function gets the time in seconds. The sum can come near 1.3 times
    /// its value, so loudness should stay under about 0.77 to keep samples within 1.
    /// </summary>
    private static AudioClip Tone(float pitch, float seconds, Func<float, float> loudness)
    {
        var samples = new float[(int)(seconds * 24000)];
        for (int i = 0; i < samples.Length; i++)
        {
            float t = i / 24000f;
            // The last factor rises from 0 to 1 in the first 0.005 seconds, or 120 samples, so
            // that the tone does not begin with a click.
            samples[i] = (MathF.Sin(t * pitch * MathF.Tau) + 0.3f * MathF.Sin(t * pitch * 2 * MathF.Tau)) * loudness(t) * Math.Min(t * 200, 1);
        }
        return new AudioClip(samples, 1, 24000);
    }

    /// <summary>A disc under every touch, and what the keyboard says.</summary>
    private sealed class TouchMarks : Component
    {
        /// <summary>
        /// Grows to the highest number of touches seen at once and never shrinks; spare discs are
        /// hidden and used again. A disc belongs to an index in the touch list, not to a certain
        /// finger.
        /// </summary>
        private readonly List<Image> discs = [];
        private Text text = null!;

        public GalleryArea Area = null!;

        protected override void OnStart() => text = Area.Write("", 0, 490, 1070, 100);

        protected override void OnFrame()
        {
            var touches = Input.Touches;
            while (discs.Count < touches.Count)
            {
                var disc = Area.Image(GalleryArt.Box(30, GalleryArt.Gold.WithAlpha(0.6f)), 0, 0, 60, 60, Transform);
                // The disc lies right under the finger and would otherwise catch presses meant for
                // the button.
                disc.RaycastTarget = false;
                discs.Add(disc);
            }
            for (int i = 0; i < discs.Count; i++)
            {
                discs[i].Owner.ActiveSelf = i < touches.Count;
                // Skips spare discs, and leaves a disc where it was when the screen point cannot
                // be turned into a place on the panel.
                if (i >= touches.Count || !((UITransform)Transform).ScreenToLocal(touches[i].Position, Get<Image>()!.Canvas!.EventCamera, out var place)) continue;
                // Moves the disc of 60 by half its size left and up, so that its middle is on the
                // touch.
                discs[i].UITransform.AnchoredPosition = place + new Vector2(-30, 30);
            }
            string said = "";
            foreach (var e in Input.Events)
                if (e.Kind is WindowEventKind.KeyDown or WindowEventKind.Text or WindowEventKind.Scroll) said += $"{e.Kind} {e.Key} {e.Text} {e.Scroll.Y}   ";
            // A frame without such events leaves the last line standing, since it would otherwise
            // vanish after one frame.
            if (said != "") text.Content = said;
        }
    }
}

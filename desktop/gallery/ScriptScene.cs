/*
 * Runs an editable script inside the gallery and shows its effect on eight lamps. Open builds the
 * input field, two output lines and the lamps, and hands them to a Player. At intervals
 * Player.OnFrame starts the script again if needed, interprets one step, prints the result and
 * paints the lamps. While it runs, the interpreter calls back into the Player for functions and
 * for the numbers and flags it keeps.
 */
using Engine;
using Quoll;

namespace Desktop;

/// <summary>A script that can be changed while it runs, step by step, and switches eight lamps.</summary>
internal static class ScriptScene
{
    /// <summary>
    /// The first pass raises n[0] from 0 to 1 and toggles lamp 1; the seventh reaches 7 and speaks,
    /// and the eighth wraps to lamp 0. A second round switches the lamps off again.
    /// </summary>
    private const string First = """
        // f[...] are the lamps, n[...] numbers. wait() ends a step.
        n[0] = (n[0] + 1) % 8;
        f[n[0]] = f[n[0]] == 0;
        if (n[0] == 7) { say("All the way round") }
        wait()
        """;

    public static void Open(GalleryArea area)
    {
        var field = area.Input("A script", 0, 0, 700, 300, LineMode.MultiNewline);
        field.Text = First;
        var player = field.Add<Player>();
        player.Field = field;
        player.Answer = area.Write("", 0, 430, 1000, 30, 22);
        player.Said = area.Write("", 0, 464, 1000, 30, 22, color: GalleryArt.Sand);
        for (int i = 0; i < player.Lamps.Length; i++) player.Lamps[i] = area.Image(GalleryArt.Box(24, GalleryArt.Gold), i * 64, 340, 52, 52);
    }

    private sealed class Player : Component, IMarpExtension
    {
        private const float Step = 0.3f;

        public readonly Image[] Lamps = new Image[8];
        /// <summary>
        /// Open must fill these references and Lamps before the first OnFrame, which uses them
        /// without a null check.
        /// </summary>
        public InputField Field = null!;
        public Text Answer = null!, Said = null!;

        private readonly Fp[] numbers = new Fp[8];
        private readonly bool[] flags = new bool[8];
        private string script = "";
        private Marp marp;
        private float next;

        protected override void OnFrame()
        {
            if (Time.Now < next) return;
            // Counts from the current time and not from the last due time, so a long frame delays
            // the next step and no missed steps are made up.
            next = Time.Now + Step;
            // An edit restarts the script from its beginning at the next step, and so does
            // reaching the end. At first script is empty, which differs from the text Open put in
            // the field, so Begin runs before the first Interpret.
            if (script != Field.Text || marp.isEnded) Begin();
            var value = marp.Interpret();
            Answer.Content = value.isNone ? "" : value.isError ? "Error " + value.z : "= " + value.GetStringObject(ref marp);
            for (int i = 0; i < Lamps.Length; i++) Lamps[i].Color = flags[i] ? Color.White : Color.White.WithAlpha(0.15f);
        }

        /// <summary>
        /// Keeps the text being run so that OnFrame can notice an edit. Numbers and flags are not
        /// cleared, so counts and lamps carry over from one run to the next.
        /// </summary>
        private void Begin()
        {
            script = Field.Text;
            marp.extension = this;
            marp.Initialize(script, 0, script.Length, 0);
        }

        /// <summary>
        /// The name is a range within the script and is compared in place. True means the call was
        /// handled, false that the name is unknown here. A say without an argument still counts as
        /// handled and leaves the Said line as it was.
        /// </summary>
        public bool DoMarpFunction(ref Marp marp, int name_start, int name_end, ref MarpValue return_value)
        {
            if (marp.IsEqual(name_start, name_end, "wait")) marp.Break(int.MaxValue);
            else if (!marp.IsEqual(name_start, name_end, "say")) return false;
            else if (marp.GetArgument(out return_value)) Said.Content = return_value.GetStringObject(ref marp);
            return true;
        }

        /// <summary>
        /// The mask wraps an index into the eight slots, so 8 becomes 0 and -1 becomes 7, and no
        /// script index leaves the array. It works because the length is a power of two; change the
        /// array sizes, the lamps and the masks together.
        /// </summary>
        public void SetMarpFlagVariable(ref Marp marp, int index, bool value) => flags[index & 7] = value;
        public bool GetMarpFlagVariable(ref Marp marp, int index) => flags[index & 7];
        public void SetMarpNumberVariable(ref Marp marp, int index, Fp value) => numbers[index & 7] = value;
        public Fp GetMarpNumberVariable(ref Marp marp, int index) => numbers[index & 7];

        // This host has no more.
        public void SetMarpValueVariable(ref Marp marp, int index, ref MarpValue value) { }
        public void GetMarpValueVariable(ref Marp marp, int index, out MarpValue value) => value = default;
        public bool DoMarpMethod(ref Marp marp, int name_start, int name_end, ref MarpValue value, ref MarpValue return_value) => false;
        public void ResetMarp(ref Marp marp) { }
        public void OnMarpInitialize(ref Marp marp) { }
        public void OnMarpFinished(ref Marp marp) { }
        public bool OnMarpError(ref Marp marp, int error_code, ref MarpValue return_value) => false;
    }
}

namespace Quoll;

// How the text writes itself
public partial class RichText
{
    /// <summary>Turns time into a number of characters.</summary>
    public struct Sequencer
    {
        public float timePerCharacter, elapsedTime;
        private bool _complete;

        public int characterCount { get; set; }
        public bool valid { get; set; }

        public readonly bool complete => timePerCharacter == 0 || _complete;

        public readonly int displayVerticesCount => 4 * (timePerCharacter == 0 ? characterCount : shownCount);

        private readonly int shownCount => (int)float.Round(elapsedTime / timePerCharacter);

        public void Initialize(int characterCount, float timePerCharacter) =>
            this = new() { characterCount = characterCount, timePerCharacter = timePerCharacter, valid = true };

        public void Reset() => this = new() { characterCount = characterCount };

        public void Update(float seconds)
        {
            elapsedTime += seconds;
            if (timePerCharacter > 0) _complete = characterCount < shownCount;
        }
    }

    /// <summary>Decides how much of the text is drawn.</summary>
    public struct State
    {
        public enum Type { Complete, TextUpdate, Play, Pause }

        public Type current;
        public Sequencer sequencer;

        public readonly bool complete => current == Type.Complete;

        public void Initialize(RichText text)
        {
            current = Type.Play;
            sequencer.Initialize(text.displayCount, text.settings.timePerCharacter);
        }

        public void Replay(RichText text)
        {
            Initialize(text);
            text.SetVerticesDirty();
        }

        public void Play(RichText text) => current = Type.Play;
        public void Pause(RichText text) => current = Type.Pause;
        public void Reset() => current = Type.Complete;

        public void ToComplete(RichText text)
        {
            current = Type.Complete;
            text.SetVerticesDirty();
            text.TellComplete();
        }

        public readonly void UpdateText(RichText text) => text.ParseRichText();

        /// <summary>Goes on by a frame.</summary>
        public void UpdateSequence(RichText text)
        {
            if (current != Type.Play || !sequencer.valid) return;
            sequencer.Update(Time.Delta);
            text.SetVerticesDirty();
            if (!sequencer.complete) return;
            // The state changes first: the listener may set the next text.
            current = Type.Complete;
            text.TellComplete();
        }

        public void PopulateMesh(RichText text, UIMeshBuilder mesh)
        {
            if (text.textVertices is null || current == Type.TextUpdate) return;
            if (text.basis != text.CurrentBasis)
            {
                UpdateText(text);
                sequencer.characterCount = text.displayCount;
            }
            text.BuildTextVertices();
            text.AddRichTextVertices(mesh, complete ? text.textVertices.count : sequencer.displayVerticesCount, complete);
        }
    }

    private void TellComplete()
    {
        if (EngineObject.Exists(eventListener)) eventListener.OnComplete(this);
    }
}

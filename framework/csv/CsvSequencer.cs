namespace Quoll;

/// <summary>
/// Plays a script of one command a line, with its arguments in the cells behind it. It knows "wait" with a number of seconds;
/// derived classes add commands of their own.
/// </summary>
public class CsvSequencer : QuollComponent
{
    private CsvReader reader;
    private float waitTime;

    /// <summary>Runs before the commands of each frame.</summary>
    protected Action onUpdateCommand;

    /// <summary>Of the line that is being carried out.</summary>
    protected string nowCommand;

    public bool isPlaying { get; protected set; }

    public virtual void Initialize(string text)
    {
        reader = new CsvReader(text);
        isPlaying = false;
    }

    public virtual void Play() => isPlaying = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        isPlaying = false;
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        onUpdateCommand = null;
    }

    protected override void OnFrame()
    {
        if (!isPlaying) return;
        onUpdateCommand?.Invoke();
        while (!reader.isAllEnd && !IsWait())
        {
            Pop(out nowCommand);
            if (!IsSkip(nowCommand)) OnCommandLine();
            reader.NextLine();
        }
        if (reader.isAllEnd) isPlaying = IsWait();
    }

    /// <summary>Carries out <see cref="nowCommand"/>. False for an unknown one.</summary>
    protected virtual bool OnCommandLine() => IsCommand("wait") && OnWaitCommand();

    protected virtual bool IsWait() => waitTime > 0;
    protected virtual bool IsSkip(string command) => false;
    protected virtual bool IsCommand(string command) => nowCommand == command;

    // The next argument
    protected virtual bool Pop(out string v) => reader.Pop(out v);
    protected virtual bool Pop(out int v) => reader.Pop(out v);
    protected virtual bool Pop(out float v) => reader.Pop(out v);

    protected virtual bool OnWaitCommand()
    {
        // Removed first: attached twice, it would count down twice as fast.
        onUpdateCommand -= UpdateWaitCommand;
        onUpdateCommand += UpdateWaitCommand;
        return Pop(out waitTime);
    }

    private void UpdateWaitCommand()
    {
        waitTime -= Time.Delta;
        if (waitTime <= 0) onUpdateCommand -= UpdateWaitCommand;
    }
}

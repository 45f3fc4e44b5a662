namespace Quoll;

// The countdown of buttons that are held
public partial class UISystemManager
{
    private readonly List<LongDownableButton> longDownButtons = new();

    public void RegistLongDownButton(LongDownableButton button) => longDownButtons.Add(button);

    public void UnregistLongDownButton(LongDownableButton button)
    {
        for (int i = longDownButtons.count - 1; i >= 0; i--)
            if (ReferenceEquals(longDownButtons.datas[i], button)) longDownButtons.RemoveAt(i);
    }

    private void CountLongDowns(float dt)
    {
        for (int i = longDownButtons.count - 1; i >= 0; i--)
        {
            // What a button causes may let go of others.
            if (i >= longDownButtons.count) continue;
            var button = longDownButtons.datas[i];
            button.longDownTimer -= dt;
            if (button.longDownTimer > 0) continue;
            // Taken off first: it may want to be counted again.
            longDownButtons.RemoveAt(i);
            button.OnLongDown();
        }
    }
}

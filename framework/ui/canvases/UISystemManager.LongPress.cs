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
            // A button's event may release other buttons.
            if (i >= longDownButtons.count) continue;
            var button = longDownButtons.datas[i];
            if (!button.isHeld)
            {
                button.longDownTimer = 0;
                longDownButtons.RemoveAt(i);
                continue;
            }
            button.longDownTimer -= dt;
            if (button.longDownTimer > 0) continue;
            // Removed before the call, because it may be added again in there.
            longDownButtons.RemoveAt(i);
            button.OnLongDown();
        }
    }
}

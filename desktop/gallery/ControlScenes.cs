/*
 * Lays out the gallery's pages of controls: buttons, toggles, sliders, dropdowns and input fields.
 * Each method fills the area it is given with fixed positions and returns; what happens later
 * lives in the listeners, which mostly report through area.Tell. No state is kept outside the
 * controls and the variables that the listeners capture.
 */
using Engine;

namespace Desktop;

internal static class ControlScenes
{
    public static void Buttons(GalleryArea area)
    {
        // Captured by the listener, so it goes on counting after the method has returned. It is
        // raised before it is shown, and the first click says 1.
        int clicks = 0;
        area.Caption("Sprites for each state", 0, 0);
        area.Button("Press me", 0, 28, onClick: () => area.Tell($"Clicked {++clicks} times."));
        var off = area.Button("Switched off", 180, 28, onClick: () => area.Tell("This must not be seen."));
        // The message of this button can appear once "Switch it" has turned it on; until then a
        // click must do nothing.
        off.Interactable = false;
        area.Button("Switch it", 360, 28, onClick: () => off.Interactable = !off.Interactable);

        area.Caption("Colours for each state", 0, 130);
        var plain = area.Panel(0, 158, 160, 64);
        area.Write("Tinted", 0, 0, 160, 64, 22, 600, TextAnchor.MiddleCenter, parent: plain.Transform);
        // Made by hand from a panel instead of area.Button, to show a button that answers by tint
        // alone.
        var tinted = plain.Add<Button>();
        tinted.Colors = new StateColors { Normal = new Color(0.85f, 0.85f, 0.85f), Highlighted = Color.White, Pressed = new Color(0.6f, 0.6f, 0.6f) };
        tinted.Clicked.Add(() => area.Tell("Tinted button clicked."));

        area.Caption("Under a group that is not interactable", 0, 260);
        var group = area.Panel(0, 288, 360, 96).Add<CanvasGroup>();
        group.Interactable = false;
        // The button itself is left interactable. Only the group above it locks it, which is what
        // this case shows.
        area.Button("Locked", 16, 16, onClick: () => area.Tell("This must not be seen."), parent: group.Transform);
        // Stands outside the group, or it would be locked along with the button it has to free.
        area.Button("Unlock", 380, 304, onClick: () => group.Interactable = !group.Interactable);
    }

    public static void Toggles(GalleryArea area)
    {
        area.Caption("Alone", 0, 0);
        area.Toggle(0, 28, on: true).ValueChanged.Add(on => area.Tell(on ? "On" : "Off"));
        area.Toggle(90, 28).Interactable = false;

        area.Caption("One of three", 0, 110);
        area.Caption("One of three, or none", 0, 210);
        for (int row = 0; row < 2; row++)
        {
            // The element only carries the group. The toggles are not its children and join
            // through their Group property.
            var group = area.Add<LayoutElement>(0, 138 + row * 100, 10, 10).Add<ToggleGroup>();
            // Row 0 must keep one toggle on, row 1 may have none.
            group.MayBeAllOff = row == 1;
            for (int i = 0; i < 3; i++)
            {
                // Declared inside the loop, so each listener keeps its own number.
                int number = i + 1;
                // Only the first toggle of the strict row starts on; the other row starts empty.
                var toggle = area.Toggle(i * 90, 138 + row * 100, on: i == 0 && row == 0);
                toggle.Group = group;
                toggle.ValueChanged.Add(on => area.Tell($"Number {number} is {(on ? "on" : "off")}."));
            }
        }
    }

    public static void Sliders(GalleryArea area)
    {
        area.Caption("0 to 1", 0, 0);
        var shown = area.Write("", 380, 28, 100);
        var smooth = area.Slider(0, 24, 360);
        // Added before the value is set, so that 0.7 can already reach the label, which starts
        // empty.
        smooth.ValueChanged.Add(value => shown.Content = value.ToString("0.00"));
        smooth.Value = 0.7f;

        area.Caption("Whole numbers from -5 to 5, from right to left", 0, 80);
        var whole = area.Slider(0, 104, 360, Direction.RightToLeft);
        // Limits and whole numbers come before the value, so that 2 is measured against -5 to 5.
        whole.Min = -5;
        whole.Max = 5;
        whole.WholeNumbers = true;
        whole.Value = 2;
        // Added after the value, so that building the page gives no message.
        whole.ValueChanged.Add(value => area.Tell($"{value}"));

        area.Caption("Switched off", 0, 160);
        var off = area.Slider(0, 184, 360);
        (off.Value, off.Interactable) = (0.4f, false);

        area.Caption("Upright", 560, 0);
        // The same value in both directions: a quarter up from the bottom here, a quarter down
        // from the top in the next.
        area.Slider(560, 28, 240, Direction.BottomToTop).Value = 0.25f;
        area.Slider(620, 28, 240, Direction.TopToBottom).Value = 0.25f;

        area.Caption("A scrollbar alone", 0, 260);
        var bar = area.Scrollbar(0, 288, 360, 16, Direction.LeftToRight);
        bar.Size = 0.25f;
        bar.ValueChanged.Add(value => area.Tell($"At {value:0.00}"));
    }

    public static void Dropdowns(GalleryArea area)
    {
        area.Caption("Two options", 0, 0);
        area.Dropdown(0, 28, 240, "Anyone", "By number").ValueChanged.Add(value => area.Tell($"Option {value}"));
        area.Caption("More than fit", 300, 0);
        var islands = new string[12];
        // Names count from 1 but values from 0, so the value 7 set below means "Island 8".
        for (int i = 0; i < islands.Length; i++) islands[i] = $"Island {i + 1}";
        var many = area.Dropdown(300, 28, 240, islands);
        many.ValueChanged.Add(value => area.Tell(islands[value]));
        many.Value = 7;
        area.Caption("At the edge of the screen", 600, 520);
        // Placed low on purpose, to see where the list opens when there is little room beneath.
        area.Dropdown(600, 548, 240, "Up", "There", "Is", "Room");
    }

    public static void Inputs(GalleryArea area)
    {
        area.Caption("One line", 0, 0);
        var name = area.Input("Your name", 0, 28, 400);
        // Reports while the text is changing, whereas EditEnded reports once the editing is over.
        name.ValueChanged.Add(text => area.Tell($"Now \"{text}\""));
        name.EditEnded.Add(text => area.Tell($"Done with \"{text}\""));
        area.Caption("At most 8 signs", 0, 100);
        area.Input("Crew", 0, 128, 400).CharacterLimit = 8;
        area.Caption("Longer than the field", 0, 200);
        area.Input("", 0, 228, 400).Text = "The quick brown fox jumps over the lazy dog and swims to the next island";
        area.Caption("Read only, and switched off", 0, 300);
        var fixedText = area.Input("", 0, 328, 190);
        (fixedText.Text, fixedText.ReadOnly) = ("Copy me", true);
        // Cannot be used at all, unlike the read-only field beside it, which still shows text to
        // copy.
        area.Input("Nothing here", 210, 328, 190).Interactable = false;
        area.Caption("Several lines", 480, 0);
        // Holds one break of its own and one line too long for the width, so both kinds of new
        // line can be seen.
        area.Input("A comment", 480, 28, 400, 200, LineMode.MultiNewline).Text = "First line\nSecond line, which is too long to fit and goes on below.";
    }
}

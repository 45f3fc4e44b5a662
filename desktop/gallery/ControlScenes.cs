using Engine;

namespace Desktop;

internal static class ControlScenes
{
    public static void Buttons(Stage stage)
    {
        int clicks = 0;
        stage.Caption("Sprites for each state", 0, 0);
        stage.Button("Press me", 0, 28, onClick: () => stage.Tell($"Clicked {++clicks} times."));
        var off = stage.Button("Switched off", 180, 28, onClick: () => stage.Tell("This must not be seen."));
        off.Interactable = false;
        stage.Button("Switch it", 360, 28, onClick: () => off.Interactable = !off.Interactable);

        stage.Caption("Colours for each state", 0, 130);
        var plain = stage.Panel(0, 158, 160, 64);
        stage.Write("Tinted", 0, 0, 160, 64, 22, 600, TextAnchor.MiddleCenter, parent: plain.Transform);
        var tinted = plain.Add<Button>();
        tinted.Colors = new StateColors { Normal = new Color(0.85f, 0.85f, 0.85f), Highlighted = Color.White, Pressed = new Color(0.6f, 0.6f, 0.6f) };
        tinted.Clicked.Add(() => stage.Tell("Tinted button clicked."));

        stage.Caption("Under a group that is not interactable", 0, 260);
        var group = stage.Panel(0, 288, 360, 96).Add<CanvasGroup>();
        group.Interactable = false;
        stage.Button("Locked", 16, 16, onClick: () => stage.Tell("This must not be seen."), parent: group.Transform);
        stage.Button("Unlock", 380, 304, onClick: () => group.Interactable = !group.Interactable);
    }

    public static void Toggles(Stage stage)
    {
        stage.Caption("Alone", 0, 0);
        stage.Toggle(0, 28, on: true).ValueChanged.Add(on => stage.Tell(on ? "On" : "Off"));
        stage.Toggle(90, 28).Interactable = false;

        stage.Caption("One of three", 0, 110);
        stage.Caption("One of three, or none", 0, 210);
        for (int row = 0; row < 2; row++)
        {
            var group = stage.Add<LayoutElement>(0, 138 + row * 100, 10, 10).Add<ToggleGroup>();
            group.MayBeAllOff = row == 1;
            for (int i = 0; i < 3; i++)
            {
                int number = i + 1;
                var toggle = stage.Toggle(i * 90, 138 + row * 100, on: i == 0 && row == 0);
                toggle.Group = group;
                toggle.ValueChanged.Add(on => stage.Tell($"Number {number} is {(on ? "on" : "off")}."));
            }
        }
    }

    public static void Sliders(Stage stage)
    {
        stage.Caption("0 to 1", 0, 0);
        var shown = stage.Write("", 380, 28, 100);
        var smooth = stage.Slider(0, 24, 360);
        smooth.ValueChanged.Add(value => shown.Content = value.ToString("0.00"));
        smooth.Value = 0.7f;

        stage.Caption("Whole numbers from -5 to 5, from right to left", 0, 80);
        var whole = stage.Slider(0, 104, 360, Direction.RightToLeft);
        (whole.Min, whole.Max, whole.WholeNumbers, whole.Value) = (-5, 5, true, 2);
        whole.ValueChanged.Add(value => stage.Tell($"{value}"));

        stage.Caption("Switched off", 0, 160);
        var off = stage.Slider(0, 184, 360);
        (off.Value, off.Interactable) = (0.4f, false);

        stage.Caption("Upright", 560, 0);
        stage.Slider(560, 28, 240, Direction.BottomToTop).Value = 0.25f;
        stage.Slider(620, 28, 240, Direction.TopToBottom).Value = 0.25f;

        stage.Caption("A scrollbar alone", 0, 260);
        var bar = stage.Scrollbar(0, 288, 360, 16, Direction.LeftToRight);
        bar.Size = 0.25f;
        bar.ValueChanged.Add(value => stage.Tell($"At {value:0.00}"));
    }

    public static void Dropdowns(Stage stage)
    {
        stage.Caption("Two options", 0, 0);
        stage.Dropdown(0, 28, 240, "Anyone", "By number").ValueChanged.Add(value => stage.Tell($"Option {value}"));
        stage.Caption("More than fit", 300, 0);
        var islands = new string[12];
        for (int i = 0; i < islands.Length; i++) islands[i] = $"Island {i + 1}";
        var many = stage.Dropdown(300, 28, 240, islands);
        many.ValueChanged.Add(value => stage.Tell(islands[value]));
        many.Value = 7;
        stage.Caption("At the edge of the screen", 600, 520);
        stage.Dropdown(600, 548, 240, "Up", "There", "Is", "Room");
    }

    public static void Inputs(Stage stage)
    {
        stage.Caption("One line", 0, 0);
        var name = stage.Input("Your name", 0, 28, 400);
        name.ValueChanged.Add(text => stage.Tell($"Now \"{text}\""));
        name.EditEnded.Add(text => stage.Tell($"Done with \"{text}\""));
        stage.Caption("At most 8 signs", 0, 100);
        stage.Input("Crew", 0, 128, 400).CharacterLimit = 8;
        stage.Caption("Longer than the field", 0, 200);
        stage.Input("", 0, 228, 400).Text = "The quick brown fox jumps over the lazy dog and swims to the next island";
        stage.Caption("Read only, and switched off", 0, 300);
        var fixedText = stage.Input("", 0, 328, 190);
        (fixedText.Text, fixedText.ReadOnly) = ("Copy me", true);
        stage.Input("Nothing here", 210, 328, 190).Interactable = false;
        stage.Caption("Several lines", 480, 0);
        stage.Input("A comment", 480, 28, 400, 200, LineMode.MultiNewline).Text = "First line\nSecond line, which is too long to fit and goes on below.";
    }
}

using System.Globalization;

namespace Ostrevia.Game;

/// <summary>
/// Makes the controls of each command in the developers' menu. Whatever is pressed, moved or typed there runs a line, as in the console.
/// </summary>
public sealed class CommandControls(Action<string> run)
{
    const int RowHeight = 56, NameWidth = 170, LongestText = 500;

    /// <summary>The smallest change of a slider's number that counts.</summary>
    const float LeastChange = 0.001f;

    // What is typed in the fields of a command with two fields. All such commands share these texts.
    string _value1 = "", _value2 = "";

    /// <param name="id">the name of the command in small letters</param>
    public View Make(string id, IDebugCommand command) => command switch
    {
        ISliderCommand slider => new SliderRow(id, slider, run),
        IMultipleConsoleButtons several => MakeButtons(id, several.Buttons),
        IMultipleConsoleButtonsWithName named => new NamedButtons(id, named, run) { Spacing = 8, Stretch = true },
        IConsoleInputFields two => MakeFields(
            id,
            () => $"{_value1} {_value2}",
            (two.Value1, new(() => _value1, text => _value1 = text)),
            (two.Value2, new(() => _value2, text => _value2 = text))),
        IMultipleConsoleInputs { InputFields: var texts } => MakeFields(
            id,
            () => string.Join(' ', texts.Values),
            [.. texts.Keys.Select(name => (name, new BoundField(() => texts[name], text => texts[name] = text)))]),
        _ => new Row(MakeButton(id, () => run(id), NameWidth)),
    };

    Row MakeButtons(string id, IEnumerable<string> values)
    {
        var buttons = new Grid { CellSize = new(160, RowHeight), Spacing = new(10), Align = Corner.TopLeft, Grow = 1 };
        foreach (string value in values) buttons.Add(MakeButton(value, () => run($"{id} {value}")));
        return MakeRow(MakeName(id), buttons);
    }

    Row MakeFields(string id, Func<string> words, params ReadOnlySpan<(string Name, BoundField Field)> fields)
    {
        var row = MakeRow(MakeName(id));
        foreach (var (name, field) in fields)
        {
            row.Add(Labels.Small(name), field);
            field.Submitted += RunWords;
        }

        row.Add(MakeButton("Ok", RunWords));
        return row;

        void RunWords() => run($"{id} {words()}");
    }

    static Row MakeRow(params ReadOnlySpan<View> parts) => new(parts) { Spacing = 12 };

    static Label MakeName(string id) => new(id, Labels.Value().Style) { Width = NameWidth, Narrows = true };

    static TextButton MakeButton(string text, Action action, float width = 90)
    {
        var button = Buttons.Blue(text, RowHeight);
        (button.Action, button.Padding, button.MinSize) = (action, new(10, 0, 10, 6), new(width, RowHeight));
        return button;
    }

    /// <summary>A field whose text is kept elsewhere, so that the text outlives the field.</summary>
    sealed class BoundField : InputField, IUpdated
    {
        readonly Func<string> _get;

        public BoundField(Func<string> get, Action<string> set) : base(Controls.InputLook)
        {
            _get = get;
            (Text, LongestText, Height, Grow) = (get(), CommandControls.LongestText, RowHeight, 1);
            Changed += set;
        }

        public void Update(FrameTime time) => Text = _get();
    }

    /// <summary>The number of a command as a text and as a slider. A typed number counts when the typing has ended.</summary>
    sealed class SliderRow : Row, IUpdated
    {
        readonly ISliderCommand _command;
        readonly InputField _field = new(Controls.InputLook) { Width = 160, Height = RowHeight };
        readonly Slider _slider = new(new RunwayBar(BarColour.Blue), Controls.SliderKnob) { Grow = 1 };

        public SliderRow(string id, ISliderCommand command, Action<string> run) : base(MakeName(id))
        {
            _command = command;
            Spacing = 12;
            Add(_field, _slider);
            (_slider.Least, _slider.Most) = (command.Min, command.Max);
            _slider.Changed += Set;
            _field.Ended += text =>
            {
                if (float.TryParse(text, CultureInfo.InvariantCulture, out float typed)) Set(typed);
            };

            void Set(float value)
            {
                if (MathF.Abs(value - command.Value) > LeastChange) run(string.Create(CultureInfo.InvariantCulture, $"{id} {value}"));
            }
        }

        public void Update(FrameTime time)
        {
            _slider.Show(_command.Value);
            if (!_field.HasFocus) _field.Text = _command.Value.ToString("0.000", CultureInfo.InvariantCulture);
        }
    }

    /// <summary>A list with a button for each name. The command may have other names at any time, and the list follows.</summary>
    sealed class NamedButtons(string id, IMultipleConsoleButtonsWithName command, Action<string> run) : Column(Labels.Heading("Quests")), IUpdated
    {
        List<(string, string)> _shown = [];

        public void Update(FrameTime time)
        {
            var buttons = command.Buttons.ToList();
            if (buttons.SequenceEqual(_shown)) return;
            _shown = buttons;
            foreach (var old in Children.Skip(1).ToArray()) old.Destroy();
            foreach (var (argument, label) in buttons)
                Add(MakeRow(new Label(label, Labels.Second().Style) { Grow = 1 }, MakeButton("✓", () => run($"{id} {argument}"))));
        }
    }
}

/*
 * Builds its controls from the command registry, and runs the lines they send through the base
 * console's HandleInput, as the typed console does. Opening the menu refills the quest column and
 * the chosen category's column, while a tab refills only the latter. The chosen category is
 * remembered while the menu is closed.
 */
namespace Ostrevia.Game;

/// <summary>
/// The developers' menu: all commands as buttons, sliders and input fields. The commands for quests stand on the left. Those of the chosen
/// category stand on the right.
/// </summary>
public sealed class MobileDeveloperConsole : BaseIMGUIConsole
{
    const int LogHeight = 300, QuestsWidth = 580, Gap = 20, ButtonsInRow = 5;

    readonly CommandControls _controls;
    readonly Column _quests = new() { Spacing = 12, Stretch = true }, _commands = new() { Spacing = 12, Stretch = true };
    readonly Dictionary<CategoryType, TabButton> _tabs = [];
    CategoryType _activeCategoryType = CategoryType.General;

    public MobileDeveloperConsole(DeveloperCommands commands, IDebugControl control, LogWindow log) : base(commands, control, log, LogHeight)
    {
        Name = "menu";
        _controls = new(Run);
        var left = new Column(_quests) { Width = QuestsWidth, Surface = Backgrounds.Row(), Padding = Gap, Stretch = true };
        var right = new Column(MakeMenu(), _commands) { Grow = 1, Surface = Backgrounds.Row(), Padding = Gap, Spacing = Gap, Stretch = true };
        var scroll = new ScrollView(new Row(left, right) { Spacing = Gap, Align = Corner.TopLeft }) { Direction = ScrollDirection.Vertical, Grow = 1 };
        var scrolled = new Row(scroll, new ListScrollBar(scroll, isOnSky: true) { Width = 14 }) { Grow = 1, Spacing = Gap, Stretch = true };
        Add(new Column(scrolled, LogPlace) { Inset = Gap, Spacing = Gap, Stretch = true });
        control.MenuToggled += Toggle;
    }

    public override void Toggle()
    {
        base.Toggle();
        // Toggle also closes the menu, and only an open one needs its columns. Commands that were
        // registered after the constructor ran still appear, because the columns are filled here.
        if (!Active) return;
        Fill(_quests, CategoryType.Quests);
        Show(_activeCategoryType);
    }

    void Run(string line)
    {
        // HandleInput takes no argument, so the line must be in ConsoleInput before the call.
        ConsoleInput = line;
        HandleInput();
    }

    Grid MakeMenu()
    {
        var menu = new Grid { Columns = ButtonsInRow, CellSize = new(200, 64), Spacing = new(12), Align = Corner.TopLeft };
        menu.Add(Buttons.White("Close", 64)).Action = Toggle;
        // Quests get no tab, since their column is always on the left. That leaves three tabs,
        // which together with Close take four of the five cells in a row.
        foreach (var category in Enum.GetValues<CategoryType>().Where(category => category is not CategoryType.Quests))
        {
            _tabs[category] = menu.Add(new TabButton($"{category}"));
            _tabs[category].Action = () => Show(category);
        }

        return menu;
    }

    void Show(CategoryType category)
    {
        _activeCategoryType = category;
        foreach (var (other, tab) in _tabs) tab.IsSelected = other == category;
        Fill(_commands, category);
    }

    void Fill(Column column, CategoryType category)
    {
        // The copy lets the loop go on while Destroy changes the column's children.
        foreach (var old in column.Children.ToArray()) old.Destroy();
        foreach (var (id, command) in Commands.Commands)
            if (command.CategoryType == category) column.Add(_controls.Make(id, command));
    }
}

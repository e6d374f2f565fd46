/*
 * Lists the levels from 1 to the highest, each with its items, and scrolls to the player's own.
 * The model reads everything from the controller in its constructor, so an open window does not
 * follow later changes. The binder then fills the view's pool with one row for each level.
 */
namespace Ostrevia.Game;

/// <summary>Opens a list of what the gifts of each loyalty level may contain.</summary>
public sealed record OpenLoyaltyWindowMessage;

public sealed class LoyaltyWindowModel : WindowModel
{
    public LoyaltyWindowModel(OpenLoyaltyWindowMessage request, IPlayerLoyaltyController loyalty, ILocalizationService texts, IMessageService messages)
    {
        CurrentLevel = loyalty.CurrentLoyaltyLevel;
        // Rows are added in order from level 1, so level n has index n - 1. The scrolling in the
        // binder relies on this.
        for (int level = 1; level <= loyalty.MaxLoyaltyLevel; level++)
        {
            var row = new LoyaltyLevelModel(level, level == CurrentLevel);
            // A level without a drop list still gets its row, only with no items.
            foreach (var item in loyalty.GetAllDropByLoyaltyLevel(level) ?? [])
                row.Items.Add(new ItemModel().Setup(item.GameItem, item.Count, texts, messages));
            Levels.Add(row);
        }
    }

    public int CurrentLevel { get; }
    public ObservableCollection<LoyaltyLevelModel> Levels { get; } = new();
}

public sealed class LoyaltyWindow : WindowView
{
    public readonly PoolViewProvider<LoyaltyLevelView> Levels;
    public readonly RowList List;
    public readonly TextButton Done = Buttons.White("btn_close");

    public LoyaltyWindow() : base(Frames.Popup("text_friend_loyalty_name"))
    {
        var rows = new Column { Spacing = 10, Stretch = true };
        Levels = new(rows, () => new LoyaltyLevelView());
        List = new(rows, 580);
        Body.Add(Labels.Body("text_friend_loyalty_desc", TextAlign.Centre), List, new Box(Done));
    }
}

public sealed class LoyaltyWindowViewModel : ZCViewBinder<LoyaltyWindowModel, LoyaltyWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Level 3 gives index 2. Level 0 would give -1, so it is raised to 0.
        View.List.Scroll.ScrollTo(Math.Max(0, Model.CurrentLevel - 1));
        return
        [
            new ViewBinder<LoyaltyLevelModel, LoyaltyLevelView, LoyaltyLevelViewModel>(Model.Levels, View.Levels),
            new ButtonBinder(View.Done, Model.CloseReceiver),
        ];
    }
}

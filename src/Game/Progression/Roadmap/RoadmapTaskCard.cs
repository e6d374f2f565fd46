/*
 * Shows one quest of a career rank as a row with a picture, a text, a progress bar and a box for
 * its state. The model copies the quest's progress and state into its observables only when
 * Refresh is called, so that call has to follow a change of the quest or the rank. The binders of
 * the view model carry both values on to ShowProgress and ShowState, while picture and text are
 * set once, when the binders are created.
 */
namespace Ostrevia.Game;

/// <summary>
/// The view casts these values to an index into its state box, so their order must match the
/// children there: 0 is the button, 1 the done mark, 2 the lock.
/// </summary>
public enum TaskCompletedState { NotCompleted, Completed, NotAvailable }

/// <summary>A task on the card of a rank.</summary>
public sealed class RoadmapTaskCardModel(IGameQuest quest, ILocalizationService texts, IIndicatorUISystem indicators)
{
    public string TaskDescription { get; } = texts.Localize(quest.QuestBehaviour.TitleLocalizationKey);

    public Picture? Icon { get; } = Assets.Picture(quest.GetIconKey());

    /// <summary>
    /// Only the first task of the quest counts, here and in Refresh; a quest without tasks fails at
    /// this index.
    /// </summary>
    public int Target => quest.Tasks[0].TargetProgress;
    public ObservableInt Progress { get; } = new();
    public ObservableValue<TaskCompletedState> CompletedState { get; } = new(TaskCompletedState.NotAvailable);
    public IndicatorModel CompletedIndicator { get; } = indicators.GetModel(IndicatorID.ForQuest(quest.Entity));
    public UIViewButtonReceiver RedirectButton { get; } = new();

    public void Refresh(RoadmapAchievementState rankState)
    {
        // The progress of a claimed rank is not saved, so the task is shown as done.
        Progress.Value = rankState is RoadmapAchievementState.Reached ? Target : quest.Tasks[0].CurrentProgress;
        // An unreached rank shows its tasks as locked, even if the quest already has progress. In
        // the current rank, a finished quest falls through to the last case, as does each quest of
        // a reached rank.
        CompletedState.Value = rankState switch
        {
            RoadmapAchievementState.Unreached => TaskCompletedState.NotAvailable,
            RoadmapAchievementState.Current when !quest.IsCompleted() => TaskCompletedState.NotCompleted,
            _ => TaskCompletedState.Completed,
        };
    }
}

public sealed class RoadmapTaskCardView : Row
{
    const string DoneColour = "BBDD99";

    public readonly Image Icon = new() { Size = new(68) };
    public readonly Label TaskDescription = new("", new(24, TextWeight.Black) { Wraps = false });
    public readonly TextButton RedirectButton = Buttons.Blue(GameConst.BTN_SHOW_ME, height: 58);
    public readonly IndicatorView CompletedIndicator = new();

    readonly ProgressBar _bar = new(BarColour.Green, height: 28);
    readonly Box _states;

    public RoadmapTaskCardView()
    {
        Height = 88;
        Padding = new(14, 0, 16, 0);
        Spacing = 16;
        RedirectButton.Width = 170;
        var done = new DoneMark { Size = new(52) };
        done.Add(CompletedIndicator);
        var locked = new Image(Assets.Picture("symbol_locked")) { Size = new(38), Tint = Palette.SecondInk };
        _states = new Box(RedirectButton, done, locked) { Width = 170 };
        Add(Icon, new Column(TaskDescription, _bar) { Spacing = 6, Grow = 1, Stretch = true }, _states);
    }

    public void ShowProgress(int done, int all)
    {
        _bar.Show(done, all);
        // With a target of 0 there is no share to work out, so the bar is set to full.
        if (all == 0) _bar.Part = 1;
    }

    public void ShowState(TaskCompletedState state)
    {
        _states.ShowOnly((int)state);
        Surface = state is TaskCompletedState.Completed ? Backgrounds.ColouredRow(DoneColour) : Backgrounds.Row();
    }
}

public sealed class RoadmapTaskCardViewModel : ZCViewBinder<RoadmapTaskCardModel, RoadmapTaskCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Icon.ShowOrHide(Model.Icon);
        View.TaskDescription.Text = Model.TaskDescription;
        return
        [
            new IntBinder(Model.Progress, done => View.ShowProgress(done, Model.Target)),
            new ValueBinder<TaskCompletedState>(Model.CompletedState, View.ShowState),
            new IndicatorViewBinder(Model.CompletedIndicator, View.CompletedIndicator),
            new ButtonBinder(View.RedirectButton, Model.RedirectButton),
        ];
    }
}

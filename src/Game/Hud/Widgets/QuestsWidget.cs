namespace Ostrevia.Game;

/// <summary>
/// The button of the quest book, with the short list of quests below it. The game remembers whether the player has left the list open or
/// folded.
/// </summary>
public sealed class QuestsWidgetModel : BaseWidgetModel
{
    readonly SettingsStorageV1 _settings;

    public QuestsWidgetModel(IMessageService messages, IIndicatorUISystem indicators, SettingsStorageV1 settings, QuestTrackService tracker)
    {
        QuestMiniModel = tracker.GetModel();
        _settings = settings;
        ListVisible = new(settings.QuestsWidgetModelVisibility);
        IsExpanded = new(settings.QuestsWidgetModelVisibility);
        QuestsIndicator = indicators.GetModel(IndicatorID.QuestBook);
        OpenQuestWindowButton.Setup(() => messages.SendMessage(new QuestsWindowMessage()));
        ExpandButtonClicked.Setup(Toggle);
    }

    /// <summary>Raised when the list has opened and no longer moves.</summary>
    public event Action? OnQuestsOpened;

    public event Action? OnQuestsClosed;

    /// <summary>Whether the list is visible: from the beginning of its opening to the end of its closing.</summary>
    public ObservableBool ListVisible { get; }

    /// <summary>Whether the player wants the list to be open.</summary>
    public ObservableBool IsExpanded { get; }

    public QuestMiniListModel QuestMiniModel { get; }
    public IndicatorModel QuestsIndicator { get; }
    public UIViewButtonReceiver OpenQuestWindowButton { get; } = new();
    public UIViewButtonReceiver ExpandButtonClicked { get; } = new();
    public UIAnimationProvider PanelAnimation { get; } = new();
    public UIAnimationProvider ShakeAnimation { get; } = new();

    void Toggle()
    {
        IsExpanded.Value = !IsExpanded.Value;
        _settings.QuestsWidgetModelVisibility = IsExpanded.Value;
        _settings.SetDirty();
        if (IsExpanded.Value) OpenPanel();
        else ClosePanel();
    }

    void OpenPanel()
    {
        ListVisible.Value = true;
        PanelAnimation.AnimationShow(() => OnQuestsOpened.CallEach());
    }

    void ClosePanel() => PanelAnimation.AnimationHide(() =>
    {
        ListVisible.Value = false;
        OnQuestsClosed.CallEach();
    });
}

public sealed class QuestsWidgetView : BaseWidgetView
{
    public const float HeaderWidth = 196;

    /// <summary>The greatest height of the list, in points. A longer list would reach the radar.</summary>
    const float LongestList = 620;

    public readonly Button OpenQuestBook = HudLook.Pill(
        HudLook.Icon("menu_quests", 42),
        new KeyLabel("btn_menu_quests", HudLook.Text(24)) { Narrows = true });

    public readonly Button ExpandButton = Buttons.Round(ButtonColour.White, "symbol_caret_up", 44);
    public readonly IndicatorView QuestsIndicator = new() { AnchorMin = Corner.TopLeft, AnchorMax = Corner.TopLeft, Position = new(6, 0) };
    public readonly QuestMiniList Quests = new();
    public readonly ScrollView List;
    public readonly UIAnimationSlide PanelAnimation;
    public readonly UIAnimationShake ShakeAnimation;

    public QuestsWidgetView()
    {
        Size = new(HeaderWidth, HudLook.PillHeight);
        OpenQuestBook.Width = HeaderWidth;
        OpenQuestBook.Align = Corner.Left;
        OpenQuestBook.Padding = new(8, 0, 50, 0);
        ExpandButton.At = Corner.Right;
        List = new(Quests)
        {
            Direction = ScrollDirection.Vertical, MaxSize = new(float.PositiveInfinity, LongestList), Overhang = new(24, 16, 24, 16),
            At = Corner.TopLeft, Position = new(0, -62),
        };
        PanelAnimation = new(List, new(-400, 0));
        ShakeAnimation = new(this);
        Add(List, OpenQuestBook, ExpandButton, QuestsIndicator);
    }

    /// <summary>The view at which arrows point: the first row, or the book while no row is shown.</summary>
    public View FirstQuest => Quests.FirstRow is { IsOn: true } row ? row : OpenQuestBook;
}

public sealed class QuestsWidgetViewModel : ZCViewBinder<QuestsWidgetModel, QuestsWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new QuestMiniListBinder().Setup(Model.QuestMiniModel, View.Quests),
        new BoolBinder(Model.ListVisible, View.List),
        new ValueBinder<bool>(Model.IsExpanded, isOpen => View.ExpandButton.SetSymbol(isOpen ? "symbol_caret_up" : "symbol_caret_down")),
        new ButtonBinder(View.ExpandButton, Model.ExpandButtonClicked),
        new ButtonBinder(View.OpenQuestBook, Model.OpenQuestWindowButton),
        new UIAnimationBinder(Model.PanelAnimation, View.PanelAnimation),
        new UIAnimationBinder(Model.ShakeAnimation, View.ShakeAnimation),
        new IndicatorViewBinder(Model.QuestsIndicator, View.QuestsIndicator),
    ];
}

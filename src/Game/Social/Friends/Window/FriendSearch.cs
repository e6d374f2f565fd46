namespace Ostrevia.Game;

/// <summary>
/// The search field. It searches the people of a tab by name. On the tab for new friends, it searches for a friend code instead.
/// </summary>
public sealed class FriendsWindowSearchContainerModel : ISubscribing
{
    readonly IFriendsSystem _friends;
    readonly ITimeService _time;
    readonly ILocalizationService _texts;
    readonly Action _onSearchChanged;
    FriendWindowTab _tab;
    string _nameFilter = "";
    FriendInfo? _found;

    public FriendsWindowSearchContainerModel(Action onSearchChanged, IFriendsSystem friends, ITimeService time, ILocalizationService texts)
    {
        _onSearchChanged = onSearchChanged;
        _friends = friends;
        _time = time;
        _texts = texts;
        InputField.Setup(text => InputFieldText.Value = text);
        SearchButton.Setup(Search);
        CancelButton.Setup(Cancel);
    }

    public InputFieldReceiver InputField { get; } = new();
    public ObservableString InputFieldText { get; } = new("");
    public ObservableString InputFieldPlaceholder { get; } = new();
    public UIViewButtonReceiver SearchButton { get; } = new();
    public UIViewButtonReceiver CancelButton { get; } = new();

    /// <summary>Whether the line above the cards is shown: a heading, and for suggested people the time until others are suggested.</summary>
    public ObservableBool LineVisibility { get; } = new();

    public ObservableString Heading { get; } = new();
    public ObservableBool TimerVisibility { get; } = new();
    public ObservableString Timer { get; } = new();

    public bool IsFiltering => _nameFilter != "";

    public void Subscribe() => _time.OnPerSecondUpdate += TimerUpdate;

    public void Unsubscribe() => _time.OnPerSecondUpdate -= TimerUpdate;

    /// <summary>Prepares the field for another tab.</summary>
    public void Setup(FriendWindowTab tab)
    {
        _tab = tab;
        InputFieldPlaceholder.Value = _texts.Localize(tab is FriendWindowTab.Find ? "text_friend_enter_friends_code" : "text_search");
        LineVisibility.Value = tab is FriendWindowTab.Find;
        Cancel();
    }

    /// <summary>Returns the people of the tab whose names match the search, or the person whose friend code the player has entered.</summary>
    public List<FriendInfo> Apply(IEnumerable<FriendInfo> people) =>
        _found is not null ? [_found] : [.. people.Where(person => person.ProfileData.Name.Contains(_nameFilter, StringComparison.OrdinalIgnoreCase))];

    void Search()
    {
        string text = InputFieldText.Value!.Trim();
        if (text == "") Cancel();
        else if (_tab is not FriendWindowTab.Find) Show(text, found: null);
        else _friends.FindPersonWithPromocode(text, person => IfStillFinding(() => Show("", person)), () => IfStillFinding(Cancel));
    }

    /// <summary>
    /// Runs the action only if the tab for new friends is still open. The player may have left it before the server's answer came.
    /// </summary>
    void IfStillFinding(Action action)
    {
        if (_tab is FriendWindowTab.Find) action();
    }

    void Cancel()
    {
        InputFieldText.Value = "";
        Show("", found: null);
    }

    void Show(string nameFilter, FriendInfo? found)
    {
        _nameFilter = nameFilter;
        _found = found;
        Heading.Value = _texts.Localize(found is null ? "text_friend_recommended" : "text_friend_search_result");
        TimerVisibility.Value = found is null;
        TimerUpdate();
        _onSearchChanged();
    }

    void TimerUpdate() => Timer.Value = _texts.LocalizeTime(Math.Max(0, _friends.FriendsData.NextFriendListUpdateTime - _time.NowUtcUnixTime));
}

public sealed class FriendsWindowSearchContainer : Column
{
    public readonly InputField InputField = new(Controls.InputLook) { LongestText = 40, Height = 64, Grow = 1 };
    public readonly Button SearchButton = Buttons.Square(ButtonColour.Blue, "symbol_search");
    public readonly Button CancelButton = Buttons.Square(ButtonColour.White, "symbol_close");
    public readonly Label Heading = Labels.Heading();
    public readonly Label Timer = Labels.Value();
    public readonly Row Refresh, Line;

    public FriendsWindowSearchContainer()
    {
        Spacing = 18;
        Stretch = true;
        Heading.Grow = 1;
        Timer.Width = 110;
        Refresh = new(Labels.Second("text_friend_refresh"), Timer) { Spacing = 10 };
        Line = new(Heading, Refresh);
        InputField.Submitted += SearchButton.Press;
        Add(new Row(InputField, SearchButton, CancelButton) { Spacing = 14 }, Line);
    }
}

public sealed class FriendsWindowSearchContainerViewModel : ZCViewBinder<FriendsWindowSearchContainerModel, FriendsWindowSearchContainer>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<string?>(Model.InputFieldText, ShowText),
        new InputFieldPlaceholderBinder(Model.InputFieldPlaceholder, View.InputField),
        new InputFieldBinder(View.InputField, Model.InputField),
        new ButtonBinder(View.SearchButton, Model.SearchButton),
        new ButtonBinder(View.CancelButton, Model.CancelButton),
        new BoolBinder(Model.LineVisibility, View.Line),
        new StringBinder(Model.Heading, View.Heading),
        new BoolBinder(Model.TimerVisibility, View.Refresh),
        new StringBinder(Model.Timer, View.Timer),
    ];

    // Shows a text, unless it is the text that the player has just typed. Writing the same text again would move the caret.
    void ShowText(string? text)
    {
        if (View.InputField.Text != text) View.InputField.Text = text ?? "";
    }
}

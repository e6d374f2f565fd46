using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Shows the state of the <see cref="GameLoader"/> above everything else.</summary>
public sealed class LoadingScreen : Canvas, IUpdated
{
    /// <summary>
    /// The distances of the words and of the picture from the middle of the screen, in points. The words stand left of the middle, and the
    /// picture right of it.
    /// </summary>
    const float WordsAt = -480, PictureAt = 440;

    /// <summary>
    /// For so many seconds after a notice or the whole window has come to the front, white buttons take no press. Whoever clicks that soon still
    /// means what was there before.
    /// </summary>
    const float TimeToRead = 0.8f;

    /// <summary>The room for the buttons in one half of a popup, in points.</summary>
    const float HalfOfPopup = 430;

    static readonly TextStyle Title = new(184, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 22, Wraps = false };
    static readonly TextStyle Text = Bars.Text(34);
    static readonly TextStyle Heading = new(36, TextWeight.Black) { Align = TextAlign.Centre };
    static readonly TextStyle Message = new(28) { Align = TextAlign.Centre };
    static readonly TextStyle Small = Bars.Text(22);

    readonly GameLoader _model;
    readonly View _screen = new() { Inset = 0, Surface = Backdrops.Sky, Solid = true };
    readonly Label _text = new("", Text);
    readonly PaintedAhead _later = new(Backdrops.ShopSky, Backdrops.EveningSky, Backdrops.DuskCorners) { Inset = 0 };
    readonly RunwayBar _bar = new() { Size = new(720, 44), OnlyForward = true };
    readonly Label _version = new("", Small) { At = Corner.BottomLeft, Position = new(32, 24) };
    readonly Label _userId = new("", Small) { At = Corner.BottomRight, Position = new(-32, 24) };
    Notice? _notice;
    View? _noticeView;
    bool _wasInFront;
    float _readFor;

    public LoadingScreen(GameLoader model)
    {
        _model = model;
        Order = 1000;
        Inset = 0;
        _bar.Head.Picture = Assets.Picture("thing_aircraft");
        Add(_screen);
        _screen.Add(_later);
        _screen.Add(new Image(new ModelPicture(TitleIsland.Build)) { Size = new(1000), Position = new(PictureAt, 0) });
        _screen.Add(new Label(GameConst.GAME_NAME, Title) { Position = new(WordsAt, 190) });
        _screen.Add(new Column(_text, _bar) { Spacing = 24, Pivot = Corner.Top, Position = new(WordsAt, -40) });
        _screen.Add(_version);
        _screen.Add(_userId);
    }

    public void Update(FrameTime time)
    {
        if (_model.IsShown && !_screen.Active) _bar.Clear();
        _screen.Active = _model.IsShown;
        _screen.Opacity = _model.Opacity;
        _text.Text = _model.IsConnecting ? _model.ConnectToServerText : _model.LoadingText;
        _text.Active = _model.DecorIsShown;
        _bar.Active = _later.Active = _model.ProgressIsShown;
        _bar.Part += (_model.Progress - _bar.Part) * Math.Min(1, 4 * time.Delta);
        _version.Text = _model.VersionText;
        _userId.Text = _model.UserIdText;
        bool isInFront = Stage!.Device.Focused;
        _readFor = isInFront == _wasInFront ? _readFor + time.Delta : 0;
        _wasInFront = isInFront;
        ShowNotice();
    }

    void ShowNotice()
    {
        if (_notice == _model.Notice) return;
        _notice = _model.Notice;
        _readFor = 0;
        _noticeView?.Destroy();
        _noticeView = null;
        if (_notice is null) return;
        _noticeView = _notice.IsWelcome ? AddWelcome(_notice) : AddPopup(_notice);
    }

    /// <summary>Shows a greeting on a sheet of paper below the name of the game.</summary>
    View AddWelcome(Notice notice)
    {
        var buttons = new Row { Spacing = 20, Padding = new(0, 8, 0, 0) };
        foreach (var answer in notice.Buttons) buttons.Add(CreateButton(answer));
        var footnote = Labels.Second(align: TextAlign.Centre);
        footnote.ShowOrHide(notice.Footnote);
        return _screen.Add(new Column(new Label(notice.Title ?? GameConst.GAME_NAME, Heading), new Label(notice.Message, Message), buttons, footnote)
        {
            Surface = Backgrounds.Paper(),
            Width = 820,
            Padding = new(40, 32, 40, 36),
            Spacing = 20,
            Stretch = true,
            Pivot = Corner.Top,
            Position = new(WordsAt, 30),
        });
    }

    /// <summary>
    /// Shows a notice that stays until the player has answered. White buttons stand in the left half, and "Try again" always in the right one.
    /// Otherwise, whoever clicks once more than he meant to could answer the next question, and open an old city.
    /// </summary>
    View AddPopup(Notice notice)
    {
        var popup = new NewAttentionPopup(960);
        popup.CloseButton.Active = false;
        popup.Title.ShowOrHide(notice.Title ?? GameConst.GAME_NAME);
        popup.ShowPicture(notice.Icon is { } icon ? Assets.Picture(icon) : null);
        popup.Message.Text = notice.Message;
        var halves = notice.Buttons.ToLookup(answer => answer.Colour is ButtonColour.White, CreateButton);
        popup.Buttons.Parent.Add(CreateHalf(halves[true]), CreateHalf(halves[false]));
        Add(popup).Show();
        return popup;
    }

    static Column CreateHalf(IEnumerable<View> buttons) => new([.. buttons]) { Spacing = 20, Stretch = true, Width = HalfOfPopup };

    TextButton CreateButton(NoticeButton answer) => new(answer.Colour)
    {
        Text = answer.Text, LeftIcon = Assets.Picture(answer.Icon), Grow = 1, Action = () => Press(answer),
    };

    void Press(NoticeButton answer)
    {
        if (answer.Colour is ButtonColour.White && _readFor < TimeToRead) _readFor = 0;
        else _model.Press(answer);
    }
}

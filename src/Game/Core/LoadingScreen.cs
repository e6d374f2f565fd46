/*
 * Draws the state of a GameLoader and hands the player's answer back to it. The constructor builds
 * the parts once, and each Update then copies the model's values into them. When the model's
 * notice changes, ShowNotice replaces the NoticeWindow, whose buttons call Press on the model.
 * Press clears the notice there, so the window itself goes only in the next Update.
 */
namespace Ostrevia.Game;

/// <summary>Shows what <see cref="GameLoader"/> says, above everything else.</summary>
public sealed class LoadingScreen : Canvas, IUpdated
{
    static readonly TextStyle Title = new(170, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 22, Wraps = false };
    static readonly TextStyle Text = Bars.Text(34);
    static readonly TextStyle Small = Bars.Text(22);

    readonly GameLoader _model;
    readonly View _screen = new() { Inset = 0, Surface = Backdrops.Sky, Solid = true };
    readonly Label _title = new("Ostrevia", Title) { Position = new(0, 190) };
    readonly Label _text = new("", Text);
    readonly Bar _bar = new() { Size = new(720, 44), OnlyForward = true };
    readonly Label _version = new("", Small) { At = Corner.BottomLeft, Position = new(32, 24) };
    readonly Label _userId = new("", Small) { At = Corner.BottomRight, Position = new(-32, 24) };
    NoticeWindow? _notice;

    public LoadingScreen(GameLoader model)
    {
        _model = model;
        Order = 1000;
        Inset = 0;
        _bar.Head.Picture = Assets.Picture("thing_aircraft");
        Add(_screen);
        _screen.Add(_title);
        _screen.Add(new Column(_text, _bar) { Spacing = 24, At = Corner.Bottom, Position = new(0, 130) });
        _screen.Add(_version);
        _screen.Add(_userId);
    }

    public void Update(FrameTime time)
    {
        // Must come before the next line: Active still holds the state of the last Update, so the
        // bar is cleared only when the screen comes back.
        if (_model.IsShown && !_screen.Active) _bar.Clear();
        _screen.Active = _model.IsShown;
        _screen.Opacity = _model.Opacity;
        _text.Text = _model.IsConnecting ? _model.ConnectToServerText : _model.LoadingText;
        _text.Active = _model.DecorIsShown;
        _bar.Active = _model.ProgressIsShown;
        // Closes part of the gap in each call: with a Delta of 0.05 it is a fifth, so a bar at 0
        // goes to 0.1 when the progress is 0.5. The limit of 1 keeps a long frame from
        // overshooting.
        _bar.Part += (_model.Progress - _bar.Part) * Math.Min(1, 4 * time.Delta);
        _version.Text = _model.VersionText;
        _userId.Text = _model.UserIdText;
        ShowNotice();
    }

    void ShowNotice()
    {
        _title.Active = _model.Notice is null;
        // Also returns when both are null. Records compare their button arrays by reference, so an
        // equal text with a new array still gets a new window.
        if (_notice?.Notice == _model.Notice) return;
        _notice?.Destroy();
        // The window is a child of the canvas and not of _screen, so it does not follow the Active
        // and Opacity set above.
        _notice = _model.Notice is null ? null : Add(new NoticeWindow(_model.Notice, _model.Press));
    }
}

sealed class NoticeWindow : Column
{
    static readonly TextStyle Message = new(28, TextWeight.Bold) { Align = TextAlign.Centre };

    public NoticeWindow(Notice notice, Action<NoticeButton> press)
    {
        Notice = notice;
        Surface = Grounds.Paper();
        Padding = new(48, 44);
        Spacing = 32;
        MinSize = new(800, 0);
        Add(new Image(Assets.Picture(notice.Icon)) { Height = 110 });
        Add(new Label(notice.Message, Message) { MaxSize = new(760, float.PositiveInfinity) });
        Add(new Row([.. notice.Buttons.Select(button => MakeButton(button, press))]) { Spacing = 20 });
        if (notice.Title != "") AddBoard(notice.Title);
    }

    public Notice Notice { get; }

    void AddBoard(string title)
    {
        // Replaces the padding from the constructor, with 80 in place of one 44, to make room for
        // the board.
        Padding = new(48, 80, 48, 44);
        Add(new Box(new Label(title, Boards.Title))
        {
            Surface = Boards.Popup, Floats = true, AnchorMin = Corner.TopLeft, AnchorMax = Corner.TopRight, SizeDelta = new(36, 92),
        });
    }

    static Button MakeButton(NoticeButton button, Action<NoticeButton> press) =>
        new(new Label(button.Text, ButtonFaces.Text(button.Colour, 28)))
        {
            Skin = ButtonFaces.Of(button.Colour),
            Padding = new(36, 16),
            MinSize = new(220, 74),
            Action = () => press(button),
        };
}

namespace Ostrevia.Game;

/// <summary>Shows what <see cref="GameLoader"/> says, above everything else.</summary>
public sealed class LoadingScreen : Canvas, IUpdated
{
    static readonly TextStyle Title = new(150, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 18 };
    static readonly TextStyle Waiting = new(34, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 9 };
    static readonly TextStyle Small = new(22) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 7 };

    readonly GameLoader _model;
    readonly View _screen = new() { Inset = 0, Surface = Grounds.Plate(0), Solid = true };
    readonly Label _text = new("", Waiting);
    readonly Bar _bar = new() { Size = new(720, 40), Surface = Grounds.SunkCounter, Filling = Grounds.Green(Grounds.Pill), OnlyForward = true };
    readonly Label _version = new("", Small) { At = Corner.BottomLeft, Position = new(32, 24) };
    readonly Label _userId = new("", Small) { At = Corner.BottomRight, Position = new(-32, 24) };
    NoticeWindow? _notice;

    public LoadingScreen(GameLoader model)
    {
        _model = model;
        Order = 1000;
        Inset = 0;
        Add(_screen);
        _screen.Add(new Label("Ostrevia", Title) { Position = new(0, 160) });
        _screen.Add(new Column(_text, _bar) { Spacing = 20, At = Corner.Bottom, Position = new(0, 130) });
        _screen.Add(_version);
        _screen.Add(_userId);
    }

    public void Update(FrameTime time)
    {
        _screen.Active = _model.IsShown;
        _screen.Opacity = _model.Opacity;
        _text.Text = _model.IsConnecting ? _model.ConnectToServerText : _model.LoadingText;
        _text.Active = _model.DecorIsShown;
        _bar.Active = _model.ProgressIsShown;
        _bar.Part = _model.Progress;
        _version.Text = _model.VersionText;
        _userId.Text = _model.UserIdText;
        ShowNotice();
    }

    void ShowNotice()
    {
        if (_notice?.Notice == _model.Notice) return;
        _notice?.Destroy();
        _notice = _model.Notice is null ? null : Add(new NoticeWindow(_model.Notice, _model.Press));
    }
}

sealed class NoticeWindow : Column
{
    static readonly TextStyle Title = new(36, TextWeight.Black);
    static readonly TextStyle Message = new(26, TextWeight.Bold) { Align = TextAlign.Centre };

    public NoticeWindow(Notice notice, Action<NoticeButton> press)
    {
        Notice = notice;
        Surface = Grounds.Paper();
        Padding = 48;
        Spacing = 36;
        if (notice.Title != "") Add(new Label(notice.Title, Title));
        Add(new Label(notice.Message, Message) { MaxSize = new(760, float.PositiveInfinity) });
        Add(new Row([.. notice.Buttons.Select(button => MakeButton(button, press))]) { Spacing = 20 });
    }

    public Notice Notice { get; }

    static Button MakeButton(NoticeButton button, Action<NoticeButton> press) =>
        new(new Label(button.Text, ButtonFaces.Text(button.Colour, 26)))
        {
            Skin = ButtonFaces.Of(button.Colour),
            Padding = new(32, 16),
            MinSize = new(200, 70),
            Action = () => press(button),
        };
}

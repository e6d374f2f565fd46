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
    Notice? _notice;
    PersonAttentionPopup? _popup;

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
        if (_model.IsShown && !_screen.Active) _bar.Clear();
        _screen.Active = _model.IsShown;
        _screen.Opacity = _model.Opacity;
        _text.Text = _model.IsConnecting ? _model.ConnectToServerText : _model.LoadingText;
        _text.Active = _model.DecorIsShown;
        _bar.Active = _model.ProgressIsShown;
        _bar.Part += (_model.Progress - _bar.Part) * Math.Min(1, 4 * time.Delta);
        _version.Text = _model.VersionText;
        _userId.Text = _model.UserIdText;
        ShowNotice();
    }

    void ShowNotice()
    {
        _title.Active = _model.Notice is null;
        if (_notice == _model.Notice) return;
        _notice = _model.Notice;
        _popup?.Destroy();
        _popup = _notice is null ? null : Add(MakePopup(_notice));
        _popup?.Show();
    }

    /// <summary>It stays until the player has answered.</summary>
    PersonAttentionPopup MakePopup(Notice notice)
    {
        var popup = new PersonAttentionPopup(notice.Buttons.Length > 2 ? 960 : 680);
        popup.CloseButton.Active = false;
        popup.Title.ShowOrHide(notice.Title);
        popup.Icon.ShowOrHide(notice.Icon is { } icon ? Assets.Picture(icon) : null);
        popup.Message.Text = notice.Message;
        foreach (var answer in notice.Buttons)
        {
            var button = popup.Buttons.GetView();
            button.Text = answer.Text;
            button.Colour = answer.Colour;
            button.Action = () => _model.Press(answer);
        }

        return popup;
    }
}

using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A few words that rise on the screen, such as "-50 coins".</summary>
/// <param name="IconName">the key of a picture beside the words; an empty key shows the words alone</param>
public sealed record TextInfo(string Message, string IconName = "");

public interface ITextPopupService
{
    /// <param name="from">the point of the screen at which the words begin</param>
    void LaunchTextPopup(Vector2 from, TextInfo data);

    void LaunchTextPopupNearCursor(TextInfo data);
}

/// <summary>
/// Lets words rise from a point of the screen. While these words are still on their way, the same message shows nothing new: each icon of a
/// reward sends it, and the player needs to read the words only once.
/// </summary>
public sealed record TextPopupMessage(TextInfo TextInfo, Vector2 From);

/// <summary>Lets words rise from the pointer. Nothing in the game sends this message.</summary>
public sealed record TextPopupNearCursorMessage(TextInfo TextInfo);

/// <summary>
/// Lets words rise from a point by a fifth of the screen's height, and fade away. The words lie over all windows and never leave the screen.
/// Words that would end on top of other words stop below them, and words whose start is still covered by others wait for a moment.
/// </summary>
public sealed class TextPopupService : ITextPopupService
{
    const float Rise = 0.2f;

    /// <summary>The time after which words have risen by the height of a line, in seconds.</summary>
    const float SecondsPerLine = 0.2f;

    readonly RootCanvas _root;
    readonly ObjectPoolWithCreator<TextView> _views;
    readonly List<RisingWords> _rising = [];

    public TextPopupService(RootCanvas root, IOverlayController overlay, IMessageService messages)
    {
        _root = root;
        _views = new(() => overlay.WindowsDropParent.Add(new TextView()));
        messages.AddListener<TextPopupMessage>(message =>
        {
            if (!_rising.Exists(other => other.Text == message.TextInfo)) LaunchTextPopup(message.From, message.TextInfo);
        });
        messages.AddListener<TextPopupNearCursorMessage>(message => LaunchTextPopupNearCursor(message.TextInfo));
    }

    public void LaunchTextPopup(Vector2 from, TextInfo data)
    {
        var highest = _root.Size - new Vector2(0, TextView.LineHeight);
        from = Vector2.Clamp(from, Vector2.Zero, highest);
        var goal = Vector2.Clamp(from + new Vector2(0, Rise * _root.Size.Y), Vector2.Zero, highest);
        while (goal.Y > TextView.LineHeight && _rising.Exists(other => Touch(other.Goal, goal))) goal.Y -= TextView.LineHeight;
        from.Y = Math.Min(from.Y, goal.Y);

        var stage = _root.Stage!;
        double start = _rising.Where(other => Touch(other.From, from)).Select(other => other.Start + SecondsPerLine).Append(stage.Now).Max();
        var words = new RisingWords(data, from, goal, start);
        _rising.Add(words);
        if (start > stage.Now) stage.Tweens.Call((float)(start - stage.Now), Show);
        else Show();

        void Show()
        {
            var view = _views.Get();
            view.Drop(data, from, goal, isAtLeft: from.X < _root.Size.X / 2, () =>
            {
                _rising.Remove(words);
                _views.Return(view);
            });
        }
    }

    public void LaunchTextPopupNearCursor(TextInfo data) => LaunchTextPopup(_root.Pointer.Position, data);

    static bool Touch(Vector2 line, Vector2 other) => Vector2.Distance(line, other) < TextView.LineHeight;

    /// <param name="Start">when the words begin to rise, in seconds since the start of the stage</param>
    sealed record RisingWords(TextInfo Text, Vector2 From, Vector2 Goal, double Start);
}

/// <summary>The picture and the words on their way up.</summary>
public sealed class TextView : Row
{
    public const float LineHeight = 46;

    const float Seconds = 1.5f, FadeSeconds = 0.5f;

    readonly Image _icon = new() { Size = new(LineHeight) };
    readonly Label _text = new("", Bars.Text(32));

    public TextView()
    {
        At = Corner.BottomLeft;
        TakesTaps = false;
        Spacing = 8;
        Add(_icon);
        Add(_text);
    }

    /// <param name="isAtLeft">
    /// whether the point lies in the left half of the screen, so the words extend to its right; otherwise to its left
    /// </param>
    public void Drop(TextInfo data, Vector2 from, Vector2 to, bool isAtLeft, Action done)
    {
        _icon.ShowOrHide(Assets.Picture(data.IconName));
        _text.Text = data.Message;
        Active = true;
        Opacity = 1;
        Position = from;
        Pivot = isAtLeft ? Corner.BottomLeft : Corner.BottomRight;
        this.FadeTo(0, FadeSeconds).After(Seconds - FadeSeconds);
        this.MoveTo(to, Seconds).OnComplete(() =>
        {
            Active = false;
            done();
        });
    }
}

/// <summary>
/// Shows several texts one after another. Each starts a little after the text before it, so that the player can read all of them.
/// </summary>
public interface IQueuedTextPopupService : ITextPopupService;

public sealed class QueuedTextPopupService : IQueuedTextPopupService
{
    const float QUEUE_REFRESH_TIME = 0.15f;

    readonly ITextPopupService _backend;
    readonly Queue<Action> _queue = [];
    float _timeLeft;

    public QueuedTextPopupService(ITextPopupService backend, ITimeService timeService)
    {
        _backend = backend;
        timeService.OnFixedUpdate += LaunchNext;
    }

    public void LaunchTextPopup(Vector2 from, TextInfo data) => _queue.Enqueue(() => _backend.LaunchTextPopup(from, data));

    public void LaunchTextPopupNearCursor(TextInfo data) => _queue.Enqueue(() => _backend.LaunchTextPopupNearCursor(data));

    void LaunchNext(float seconds)
    {
        _timeLeft -= seconds;
        if (_timeLeft > 0 || !_queue.TryDequeue(out var launch)) return;
        _timeLeft = QUEUE_REFRESH_TIME;
        launch();
    }
}

public static class RegisterTextPopupService
{
    public static void AddTextPopupService(this ServicesSystem services) => services.Add<ITextPopupService, TextPopupService>();

    public static void AddTextPopupServiceQueue(this ServicesSystem services) =>
        services.Add<IQueuedTextPopupService, QueuedTextPopupService>();
}

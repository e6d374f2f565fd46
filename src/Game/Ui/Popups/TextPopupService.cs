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
/// Lets words rise from a point of the main screen. A window that opens meanwhile covers them. While these words are still on their way, the
/// same message shows nothing new: each icon of a reward sends it, and the player needs to read the words only once.
/// </summary>
public sealed record TextPopupMessage(TextInfo TextInfo, Vector2 From);

/// <summary>Lets words rise from the pointer. Nothing in the game sends this message.</summary>
public sealed record TextPopupNearCursorMessage(TextInfo TextInfo);

/// <summary>
/// Lets words rise from a point by a fifth of the screen's height, and fade away. The words never leave the screen. Words that follow others on
/// the same way wait until these have made room, and stop below them.
/// </summary>
public sealed class TextPopupService : ITextPopupService
{
    const float Rise = 0.2f;

    readonly RootCanvas _root;
    readonly IOverlayController _overlay;
    readonly ObjectPoolWithCreator<TextView> _views = new(() => new TextView());
    readonly List<RisingWords> _rising = [];

    public TextPopupService(RootCanvas root, IOverlayController overlay, IMessageService messages)
    {
        _root = root;
        _overlay = overlay;
        messages.AddListener<TextPopupMessage>(message =>
        {
            if (!_rising.Exists(other => other.Text == message.TextInfo)) Launch(overlay.WorldDropParent, message.From, message.TextInfo);
        });
        messages.AddListener<TextPopupNearCursorMessage>(message => LaunchTextPopupNearCursor(message.TextInfo));
    }

    public void LaunchTextPopup(Vector2 from, TextInfo data) => Launch(_overlay.WindowsDropParent, from, data);

    public void LaunchTextPopupNearCursor(TextInfo data) => LaunchTextPopup(_root.Pointer.Position, data);

    void Launch(Canvas layer, Vector2 from, TextInfo data)
    {
        var highest = _root.Size - new Vector2(0, TextView.LineHeight);
        from = Vector2.Clamp(from, Vector2.Zero, highest);
        var goal = Vector2.Clamp(from + new Vector2(0, Rise * _root.Size.Y), Vector2.Zero, highest);
        var stage = _root.Stage!;
        double start = stage.Now;
        if (_rising.FindLast(other => other.IsInTheWay(from, goal)) is { } last)
        {
            float below = last.Goal.Y - TextView.LineHeight;
            if (goal.Y - from.Y < TextView.LineHeight)
            {
                // At the upper edge of the screen, words hardly rise.
                from.Y = goal.Y = last.From.Y - TextView.LineHeight;
            }
            else if (below > from.Y)
            {
                goal.Y = below;
                start = Math.Max(start, last.TimeAbove(from.Y + TextView.LineHeight));
            }
            else
            {
                start = last.Start + TextView.Seconds;
            }
        }

        var words = new RisingWords(data, from, goal, start);
        _rising.Add(words);
        if (start > stage.Now) stage.Tweens.Call((float)(start - stage.Now), Show);
        else Show();

        void Show()
        {
            var view = layer.Add(_views.Get());
            view.Drop(data, from, goal, isAtLeft: from.X < _root.Size.X / 2, () =>
            {
                _rising.Remove(words);
                _views.Return(view);
            });
        }
    }

    /// <param name="Start">when the words begin to rise, in seconds since the start of the stage</param>
    sealed record RisingWords(TextInfo Text, Vector2 From, Vector2 Goal, double Start)
    {
        public bool IsInTheWay(Vector2 from, Vector2 goal) =>
            Math.Abs(From.X - from.X) < TextView.LineHeight && From.Y < goal.Y + TextView.LineHeight && from.Y < Goal.Y + TextView.LineHeight;

        /// <summary>Returns the time at which the words have risen to a height. They become slower and slower on their way.</summary>
        public double TimeAbove(float height)
        {
            if (height <= From.Y) return Start;
            float part = Math.Min(1, (height - From.Y) / (Goal.Y - From.Y));
            return Start + TextView.Seconds * (1 - MathF.Sqrt(1 - part));
        }
    }
}

/// <summary>The picture and the words on their way up.</summary>
public sealed class TextView : Row
{
    public const float LineHeight = 46, Seconds = 1.5f;

    const float FadeSeconds = 0.5f;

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

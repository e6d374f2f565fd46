using System.Collections.Concurrent;

namespace Ostrevia.Game;

/// <summary>Shows over the left half of the screen what the game logs while this view is open.</summary>
public sealed class ApplicationLogs : LogLines, IUpdated
{
    // The lines that are not shown yet. The queue is needed because other threads write to the log, too.
    readonly ConcurrentQueue<LogEntry> _written = [];

    public ApplicationLogs()
    {
        Inset = 0;
        AnchorMax = new(0.5f, 1);
    }

    public void Update(FrameTime time)
    {
        while (_written.TryDequeue(out var entry)) Append(entry.Message, GetColor(entry.Kind));
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        Log.Written += _written.Enqueue;
    }

    protected override void SwitchedOff()
    {
        Log.Written -= _written.Enqueue;
        base.SwitchedOff();
    }

    static Colour GetColor(LogKind kind) => kind switch
    {
        LogKind.Error or LogKind.Exception => DebugView.Red,
        LogKind.Assert => new("00ffff"),
        LogKind.Warning => new("ffeb04"),
        _ => Colour.White,
    };
}

/// <summary>Shows a line for each tap that reaches the map.</summary>
public sealed class DebugMapEvents : LogLines
{
    readonly IMapControlSystem _control;

    public DebugMapEvents(IMapControlSystem control)
    {
        _control = control;
        At = Corner.Right;
        Size = new(520, 320);
        TakesTaps = false;
        control.OnTileClick += OnTileClick;
        control.OnMapObjectClick += OnMapObjectClick;
        control.OnExpansionClick += OnExpansionClick;
        control.OnMapObjectLongClick += OnLongClick;
    }

    protected override void Destroyed()
    {
        _control.OnTileClick -= OnTileClick;
        _control.OnMapObjectClick -= OnMapObjectClick;
        _control.OnExpansionClick -= OnExpansionClick;
        _control.OnMapObjectLongClick -= OnLongClick;
        base.Destroyed();
    }

    void OnTileClick(Tile tile) => Append($"Tile clicked ${tile}", Colour.White);
    void OnMapObjectClick(MapObject thing) => Append($"MapObject clicked {thing.Transform.Position}", Colour.White);
    void OnExpansionClick(NoExpansionInfo land) => Append($"Expansion clicked {land.Tile}", Colour.White);
    void OnLongClick(MapObject thing) => Append($"Long Tapped on {thing.KeyObject?.Id}", Colour.White);
}

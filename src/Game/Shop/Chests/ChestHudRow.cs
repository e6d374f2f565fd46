using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A row with three groups of chests. Each group is at least as wide as the screen. Its title stays over the visible part of the group, and the
/// skies behind the groups fade into each other.
/// </summary>
public sealed class ChestHudRow : CardRow, IUpdated
{
    public const int Groups = 3;

    const float Gap = 24, SnapAt = 0.3f, SecondsOfScreen = 0.25f;

    /// <summary>
    /// The smallest part of a group that can be seen, as a share of the screen. If less of a group is on the screen, that is only a rounding
    /// error.
    /// </summary>
    const float Unseen = 0.001f;

    static readonly CardKind<ChestSlotModel> Card =
        BoundCards.Kind<ChestSlotModel, ChestSlotView, ChestSlotView.ViewModel>(ChestSlotView.CardSize, () => new());

    readonly LongList<ChestSlotModel>[] _lists;
    readonly Label[] _titles;
    readonly View[] _skies;
    float _before;
    bool _isForward = true;

    /// <param name="titles">the headings over the groups</param>
    /// <param name="skies">the skies behind all groups but the first</param>
    public ChestHudRow(Label[] titles, View[] skies) : base(new Row { Spacing = Gap }, reachesLeftEdge: true)
    {
        _titles = titles;
        _skies = skies;
        _lists = [.. titles.Select(_ => Cards.Add(new LongList<ChestSlotModel>(_ => Card) { Spacing = Gap }))];
        Scroll.Moved += Follow;
        Scroll.LaidOut += Widen;
        Scroll.DragChanged += isDragged =>
        {
            if (!isDragged) Snap(forwardBelow: SnapAt);
        };
    }

    /// <summary>Raised when the row has moved or was laid out, with the number of the group that fills most of the screen.</summary>
    public event Action<int>? GroupShown;

    public void Show(int group, IReadOnlyList<ChestSlotModel> slots) => _lists[group].Items = slots;

    /// <summary>Releases all cards, so that they no longer listen to the game.</summary>
    public void Release()
    {
        foreach (var list in _lists) list.Release();
    }

    /// <summary>Scrolls a card to the left edge, or as near to it as the end of its group allows.</summary>
    public void ScrollTo(int group, int card = 0)
    {
        var (left, right) = Edges(group);
        GlideTo(Math.Min(left + card * (ChestSlotView.CardSize.X + Gap) / Scroll.Width, Math.Max(left, right - 1)));
    }

    /// <summary>Moves the row on when a swipe or the wheel has left it between two groups. The direction stays the same.</summary>
    public void Update(FrameTime time)
    {
        if (!Scroll.IsDragged && !Scroll.IsGliding) Snap(forwardBelow: 0);
    }

    /// <summary>
    /// Returns the horizontal pivot of a group's title. The title is anchored to the middle of the screen: a pivot of 0.5 centres it, and -3
    /// hides it beyond the edge. While an edge of the group is on the screen, the title slides with that edge.
    /// </summary>
    public static float PivotOfTitle(float left, float right) => (left, right) switch
    {
        (0, 0) or (1, 1) => -3,
        ( > 0 and < 1, _) => 0.5f - 2.5f * left,
        (_, > 0 and < 1) => 3 - 2.5f * right,
        _ => 0.5f,
    };

    public static float OpacityOfGroup(float left, float right) => (left, right) switch
    {
        (0, 0) or (1, 1) => 0,
        ( > 0 and < 1, _) => 1 - left,
        (_, > 0 and < 1) => right,
        _ => 1,
    };

    /// <summary>Returns both ends of a group, as shares of the screen.</summary>
    (float Left, float Right) Edges(int group)
    {
        var seen = Scroll.BoundsOf(_lists[group]);
        return ((seen.Left - Scroll.Bounds.Left) / Scroll.Width, (seen.Right - Scroll.Bounds.Left) / Scroll.Width);
    }

    void Widen()
    {
        foreach (var list in _lists) list.MinSize = new(Scroll.Width, 0);
        Follow();
    }

    void Follow()
    {
        if (Scroll.Offset.X != _before) _isForward = Scroll.Offset.X > _before;
        _before = Scroll.Offset.X;
        int most = 0;
        float highest = 0;
        for (int i = 0; i < Groups; i++)
        {
            var (left, right) = Edges(i);
            left = Math.Clamp(left, 0, 1);
            right = Math.Clamp(right, 0, 1);
            float opacity = OpacityOfGroup(left, right);
            _titles[i].Pivot = new(PivotOfTitle(left, right), 0.5f);

            // In a very wide window, the pivot alone would not take the title of a hidden group off the screen.
            _titles[i].Active = opacity > 0;
            if (i > 0) _skies[i - 1].Opacity = opacity;
            if (opacity > highest) (most, highest) = (i, opacity);
        }

        GroupShown.CallEach(most);
    }

    /// <summary>Moves the row to the next group, or back to the end of the group before. The row must never rest between two groups.</summary>
    /// <param name="forwardBelow">
    /// when the border of two groups lies left of this share of the screen, the row moves on to the next group, even after a movement back
    /// </param>
    void Snap(float forwardBelow)
    {
        for (int i = 1; i < Groups; i++)
        {
            float seam = Edges(i).Left;
            if (seam is not (> Unseen and < 1 - Unseen)) continue;
            if (_isForward || seam < forwardBelow) GlideTo(seam);
            else GlideTo(seam - 1 - Gap / Scroll.Width);
            return;
        }
    }

    /// <param name="way">how far the row scrolls, in widths of the screen</param>
    void GlideTo(float way) => Scroll.GlideTo(Scroll.Offset + new Vector2(way * Scroll.Width, 0), Math.Max(0.15f, Math.Abs(way) * SecondsOfScreen));
}

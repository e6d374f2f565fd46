using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A scroll view that rests only on whole pages. Each child of the content is a page.</summary>
public class PagedScrollView : ScrollView
{
    /// <summary>A pause between two swipes, in seconds. It is longer than any pause within a swipe.</summary>
    const float PauseBetweenSwipes = 0.25f;

    bool _slides;
    int _next;
    double _scrolledAt = double.NegativeInfinity;
    int _way;
    bool _isSwipe;

    public PagedScrollView(View content) : base(content) => ElementsBefore = 0;

    /// <summary>The page on which the view rests. While the view moves, this is the page on which it rested last.</summary>
    public int Page { get; private set; }

    /// <summary>Raised with the nearest page, again and again during a drag, and once when the view has come to rest.</summary>
    public event Action<int>? PageShown;

    public int Pages
    {
        get
        {
            int count = 0;
            for (int i = 0; i < Content.Children.Count; i++)
                if (Content.Children[i] is View { Active: true, Floats: false }) count++;
            return count;
        }
    }

    int Nearest => Pages < 2 ? 0 : (int)Math.Clamp(MathF.Ceiling(Math.Max(Part.X, Part.Y) * (Pages - 1) - 0.5f), 0, Pages - 1);

    /// <summary>Shows a page at once, even if the pages have not been laid out yet.</summary>
    public void ShowPage(int page)
    {
        StopMoving();
        _slides = false;
        ShowAtOnce(page);
    }

    public void SlideTo(int page)
    {
        StopMoving();
        _next = Math.Clamp(page, 0, Math.Max(0, Pages - 1));
        _slides = true;
    }

    public override void Update(FrameTime time)
    {
        if (!_slides)
        {
            base.Update(time);
            return;
        }

        var rest = OffsetOfPage(_next) - Offset;
        if (rest.Length() > 1)
        {
            Offset += rest * Math.Min(1, 7.5f * time.Delta);
            return;
        }

        _slides = false;
        ShowAtOnce(_next);
        PageShown.CallEach(Page);
    }

    public override void DragBegan(Pointer pointer)
    {
        _slides = false;
        base.DragBegan(pointer);
    }

    public override void Dragged(Pointer pointer)
    {
        base.Dragged(pointer);
        PageShown.CallEach(Nearest);
    }

    public override void DragEnded(Pointer pointer)
    {
        base.DragEnded(pointer);
        SlideTo(Nearest);
    }

    /// <summary>
    /// Turns one page for each notch of a wheel, or for each swipe on a touchpad. A touchpad sends many parts of notches while a swipe and its
    /// momentum last.
    /// </summary>
    public override void Scrolled(Pointer pointer)
    {
        bool isPart = pointer.Wheel % 1 != 0;
        int way = Math.Sign(pointer.Wheel);
        bool goesOn = (isPart || _isSwipe) && way == _way && Stage!.Now - _scrolledAt < PauseBetweenSwipes;
        (_isSwipe, _way, _scrolledAt) = (isPart || goesOn, way, Stage!.Now);
        if (!goesOn) SlideTo((_slides ? _next : Page) - way);
    }

    protected override void ArrangeChildren(Vector2 corner, Vector2 room)
    {
        base.ArrangeChildren(corner, room);
        if (!IsDragged && !_slides) ShowAtOnce(Math.Min(Page, Math.Max(0, Pages - 1)));
    }

    protected override void JumpToTarget()
    {
        _slides = false;
        base.JumpToTarget();
        Page = Nearest;
        PageShown.CallEach(Page);
    }

    void ShowAtOnce(int page)
    {
        Page = page;
        if (Pages > 1) Offset = OffsetOfPage(page);
    }

    Vector2 OffsetOfPage(int page) => Longest * page / Math.Max(1, Pages - 1);
}

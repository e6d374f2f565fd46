namespace Ostrevia.Game;

/// <summary>
/// A dot for each page, below the pages. The amber dot stands for the page that is seen, and a tap on another dot leads to its page. A single
/// page has no dot.
/// </summary>
public sealed class PageDots : Row
{
    static readonly Colour Seen = new("FFA51E"), Other = new("8FA6C2");

    readonly PagedScrollView _pages;

    public PageDots(PagedScrollView pages)
    {
        _pages = pages;
        pages.PageShown += Show;
        pages.LaidOut += () => Show(pages.Page);
    }

    void Show(int page)
    {
        while (Children.Count < _pages.Pages) Add(MakeDot(Children.Count));
        ShowFirst(_pages.Pages > 1 ? _pages.Pages : 0);
        for (int i = 0; i < Children.Count; i++)
        {
            var dot = Children[i].Find<Image>()!;
            dot.Tint = i == page ? Seen : Other;
            dot.Scale = new(i == page ? 1.3f : 1);
        }
    }

    Button MakeDot(int page) => new(new Image(Marks.Word) { Size = new(14) }) { Size = new(30, 44), Action = () => _pages.SlideTo(page) };
}

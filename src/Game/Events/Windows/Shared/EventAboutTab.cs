namespace Ostrevia.Game;

/// <param name="Title">may be empty</param>
public sealed record EventAboutElement(Picture? Icon, string Title, string Description);

/// <summary>Pictures with texts that say what an event is about.</summary>
public sealed record EventAboutTabModel(IReadOnlyList<EventAboutElement> AboutElements)
{
    public static EventAboutTabModel Of(Entity gameEvent, ILocalizationService texts)
    {
        var pages = gameEvent.Get<ImageTabGroupMetaBeh>();
        if (pages is null) Log.Error("expected beh ImageTabGroupMetaBeh");
        return new([.. (pages?.Items ?? []).Select(page =>
            new EventAboutElement(Assets.Picture($"Images2_0/ArtContent/{page.ImageName}"), texts.Localize(page.Title), texts.Localize(page.Description)))]);
    }
}

/// <summary>The first picture is large; the others stand beside it, one above the other.</summary>
public sealed class EventAboutTabView : Row
{
    readonly Card _first = new(new Column { Width = 880, Spacing = 20 }, pictureWidth: 840, isLarge: true);
    readonly PoolViewProvider<Card> _others;

    public EventAboutTabView()
    {
        Spacing = 28;
        Stretch = true;
        Align = Corner.Middle;
        var others = new Column { Spacing = 24, Grow = 1, Stretch = true };
        _others = new(others, () => new(new Row { Spacing = 24 }, pictureWidth: 364, isLarge: false) { Grow = 1 });
        Add(_first, others);
    }

    public void Show(EventAboutTabModel about)
    {
        _first.Active = about.AboutElements.Count > 0;
        _others.Parent.Active = about.AboutElements.Count > 1;
        _others.Reset();
        foreach (var (index, element) in about.AboutElements.Index()) (index == 0 ? _first : _others.GetView()).Show(element);
    }

    sealed class Card : Box
    {
        const float PosterProportion = 440f / 784;

        readonly Image _picture;
        readonly Label _title;
        readonly Label _description;

        public Card(Line parts, float pictureWidth, bool isLarge)
        {
            var align = isLarge ? TextAlign.Centre : TextAlign.Left;
            _picture = new Image { Size = new(pictureWidth, MathF.Round(pictureWidth * PosterProportion)) };
            _title = new Label("", new(isLarge ? 42 : 32, TextWeight.Black) { Align = align });
            _description = new Label("", new(isLarge ? 28 : 24, TextWeight.Bold) { Align = align });
            Surface = Backgrounds.Paper(30);
            Stretch = true;
            parts.Padding = 20;
            parts.Add(_picture, new Column(_title, _description) { Grow = 1, Spacing = 8, Stretch = true, Align = Corner.Middle });
            Add(parts);
        }

        public void Show(EventAboutElement element)
        {
            _picture.ShowOrHide(element.Icon);
            _title.ShowOrHide(element.Title);
            _description.Text = element.Description;
        }
    }
}

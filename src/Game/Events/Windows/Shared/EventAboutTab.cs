/*
 * Turns the picture pages of an event into cards with a picture, a title and a description. Of
 * reads and localizes the pages into a model, and Show lays them out by their number. One or two
 * pages fill the large cards, while more pages keep the first large and put the rest into pooled
 * small cards. Each card derives its picture height from the width it is given.
 */
namespace Ostrevia.Game;

/// <param name="Title">the title; empty for an element without one</param>
public sealed record RatingEventAboutTabElementModel(Picture? Icon, string Title, string Description);

/// <summary>Explains an event with pictures and texts.</summary>
public sealed record EventAboutTabModel(IReadOnlyList<RatingEventAboutTabElementModel> AboutElements)
{
    public static EventAboutTabModel Of(Entity gameEvent, ILocalizationService texts)
    {
        var pages = gameEvent.Get<ImageTabGroupMetaBeh>();
        // An event without this data is logged but still gives a model with no elements, for which
        // the view hides its cards.
        if (pages is null) Log.Error("expected beh ImageTabGroupMetaBeh");
        return new([.. (pages?.Items ?? []).Select(page =>
            new RatingEventAboutTabElementModel(
                Assets.Picture($"Images2_0/ArtContent/{page.ImageName}"), texts.Localize(page.Title), texts.Localize(page.Description)))]);
    }
}

/// <summary>Shows two pictures side by side. Of more pictures, the first one is large, and the others stand beside it, below each other.</summary>
public sealed class EventAboutTabView : Row
{
    readonly Card _first = new(new Column { Spacing = 20 }, isLarge: true) { Width = 832 };
    readonly Card _second = new(new Column { Spacing = 20 }, isLarge: true) { Width = 832 };
    readonly PoolViewProvider<Card> _others;

    public EventAboutTabView()
    {
        Spacing = 28;
        Stretch = true;
        Align = Corner.Middle;
        var others = new Column { Width = 832, Spacing = 24, Grow = 1, Stretch = true };
        // The factory makes small cards on demand, so the number of further pages is not fixed.
        _others = new(others, () => new(new Row { Spacing = 24 }, isLarge: false) { Height = 240, Grow = 1 });
        Add(_first, _second, others);
    }

    public void Show(EventAboutTabModel about)
    {
        var elements = about.AboutElements;
        _first.Active = elements.Count > 0;
        // The second large card appears for exactly two elements. With three, for example, _first
        // shows element 0 and the column shows elements 1 and 2.
        _second.Active = elements.Count == 2;
        _others.Parent.Active = elements.Count > 2;
        // The pool is reset before the early return, so that cards from an earlier call are not
        // kept when the new model has two elements or fewer.
        _others.Reset();
        // Zip stops at the shorter list, so one element fills only _first. With more than two,
        // _second is filled as well but stays inactive.
        foreach (var (card, element) in ((Card[])[_first, _second]).Zip(elements)) card.Show(element, pictureWidth: 784);
        if (elements.Count <= 2) return;
        // Two small cards get pictures 440 wide; from three on, the width drops to 350 so that the
        // lower cards still fit their pictures.
        foreach (var element in elements.Skip(1)) _others.GetView().Show(element, pictureWidth: elements.Count > 3 ? 350 : 440);
    }

    sealed class Card : Box
    {
        const float PosterProportion = 440f / 784;

        readonly Image _picture = new();
        readonly Label _title;
        readonly Label _description;

        /// <summary>
        /// The kind of line decides the layout: a column puts the picture above the texts, a row
        /// puts it beside them.
        /// </summary>
        public Card(Line parts, bool isLarge)
        {
            var align = isLarge ? TextAlign.Centre : TextAlign.Left;
            // The negative inset lets the mount reach beyond the picture's edges, less one unit
            // that stays under the picture.
            _picture.Add(new View { Inset = -Backgrounds.MountWidth + 1, Surface = Backgrounds.Mount });
            _title = new Label("", new(isLarge ? 44 : 34, TextWeight.Black) { Align = align });
            _description = new Label("", new(isLarge ? 30 : 26, TextWeight.Bold) { Align = align });
            Surface = Backgrounds.Paper(30);
            Stretch = true;
            parts.Padding = 24;
            parts.Add(_picture, new Column(_title, _description) { Grow = 1, Spacing = 8, Stretch = true, Align = Corner.Middle });
            Add(parts);
        }

        public void Show(RatingEventAboutTabElementModel element, float pictureWidth)
        {
            // The height follows from the width and is rounded to a whole number: 784 gives 440,
            // 440 gives 247 and 350 gives 196.
            _picture.Size = new(pictureWidth, MathF.Round(pictureWidth * PosterProportion));
            _picture.ShowOrHide(element.Icon);
            _title.ShowOrHide(element.Title);
            _description.Text = element.Description;
        }
    }
}

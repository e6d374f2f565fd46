namespace Ostrevia.Game;

/// <summary>A pack on a card. Empty texts are not shown.</summary>
public sealed record BankGoodsModel(Picture? Icon, string Name, string Count)
{
    /// <summary>What the player gets in addition to the usual contents, such as "Bonus +100".</summary>
    public string Bonus { get; init; } = "";

    /// <summary>A mark such as "-30%".</summary>
    public string Sale { get; init; } = "";

    /// <summary>Explains the pack when the player presses its info button. The argument is that button. Null hides the button.</summary>
    public Action<View>? OnInfo { get; init; }
}

public sealed class BankGoodsBuilder(ILocalizationService texts, IMessageService messages, IBankInvocator invocator)
{
    /// <summary>Describes a pack. If the pack has no picture of its own, the first thing in it is shown.</summary>
    /// <param name="description">the text about the bonus; if it is empty, the text with the key is used</param>
    /// <param name="offer">the offer of the pack; its badge disappears when the player asks about the pack</param>
    public BankGoodsModel OfPack(Entity? pack, int count, string sale = "", string description = "", string descriptionKey = "", Entity? offer = null)
    {
        var first = GetFirstItem(pack);
        var explained = pack?.Get<Drop>() is { Items.Count: 1 } ? first : pack;
        string bonus = description != "" || descriptionKey == "" ? description : texts.Localize(descriptionKey);
        return new(pack?.GetPicture() ?? first?.GetPicture(), pack?.LocalizeName(texts) ?? "", count == 0 ? "" : texts.LocalizeCount(count))
        {
            Sale = sale,
            Bonus = bonus == "" ? "" : $"{texts.Localize("text_bonus")} {bonus}",
            OnInfo = explained is null ? null : button =>
            {
                if (explained.HasTag(GameConst.CHEST_TAG_ID)) messages.SendMessage(new ChestPreviewWindow(explained, IsPreview: false));
                else messages.SendMessage(new ItemHintPopupMessage(explained, button.ScreenBounds));
                if (offer is not null) invocator.RaiseOnEntityInformed(offer);
            },
        };
    }

    public static Entity? GetFirstItem(Entity? pack) => pack?.Get<Drop>()?.Items.FirstOrDefault()?.GameItem;
}

/// <summary>Shows the count, the name and the bonus of a pack, one below the other.</summary>
public sealed class BankGoodsText : Column
{
    readonly Label _count;
    readonly Label _name;
    readonly Label _bonus;
    readonly Box _bonusPill;

    public BankGoodsText(float countSize, TextAlign align = TextAlign.Centre)
    {
        _count = new("", new(countSize, TextWeight.Black) { Wraps = false, Align = align, LineHeight = 1.1f }) { Narrows = true };
        _name = new("", new(24, TextWeight.Bold) { Colour = Palette.SecondInk, Align = align, LineHeight = 1.1f });
        _bonus = new("", new(22, TextWeight.Black) { Colour = Palette.Good, Align = TextAlign.Centre, LineHeight = 1.05f });
        _bonusPill = new Box(_bonus) { Surface = Backgrounds.Well(), Padding = new(16, 8) };
        Stretch = true;
        Spacing = 2;
        Add(_count, _name, new Box(_bonusPill) { Padding = new(0, 8, 0, 0), Align = align is TextAlign.Centre ? Corner.Middle : Corner.Left });
    }

    public void Show(BankGoodsModel goods)
    {
        _count.ShowOrHide(goods.Count);
        _name.ShowOrHide(goods.Name);
        _bonus.Text = goods.Bonus;
        _bonusPill.Parent!.Active = goods.Bonus != "";
    }
}

/// <summary>Shows the picture of a pack with its sale mark and its info button. The view fills the room that it gets.</summary>
public sealed class BankGoodsPicture : View
{
    public readonly Button Info = Buttons.Info();

    readonly Image _icon;
    readonly LuggageTag _sale = new() { At = Corner.BottomLeft };

    /// <param name="margin">the distance between the edge and the pack, in points</param>
    /// <param name="markMargin">the distance between the edge and the sale mark, and between the edge and the info button, in points</param>
    public BankGoodsPicture(float margin, float markMargin)
    {
        _icon = new Image { Inset = margin };
        _sale.Position = new(markMargin, markMargin);
        Info.At = Corner.TopRight;
        Info.Position = new(-markMargin, -markMargin);
        Add(_icon, _sale, Info);
    }

    public void Show(BankGoodsModel goods)
    {
        _icon.Picture = goods.Icon;
        _sale.Show(goods.Sale, TagColour.Red);
        Info.Active = goods.OnInfo is not null;
        Info.Action = () => goods.OnInfo?.Invoke(Info);
    }
}

/// <summary>Shows one of several packs on a card: a sheet of paper with the picture, and the texts beside or below it.</summary>
public sealed class BankGoodsView : Box
{
    readonly BankGoodsPicture _picture = new(margin: 10, markMargin: 0);
    readonly BankGoodsText _text;

    public BankGoodsView(float pictureSize, bool isRow)
    {
        _text = new(isRow ? 52 : 60, isRow ? TextAlign.Left : TextAlign.Centre) { Grow = isRow ? 1 : 0 };
        _picture.Height = pictureSize;
        Surface = Backgrounds.Paper(24);
        Padding = 16;
        Stretch = true;
        if (isRow) _picture.Width = pictureSize;
        Add<View>(isRow ? new Row(_picture, _text) { Spacing = 18 } : new Column(_picture, _text) { Spacing = 8, Stretch = true, Align = Corner.Middle });

        // The info button stands in the corner of the sheet, where it covers nothing. In the corner of the picture it would lie on the pack.
        Add(_picture.Info).Position = new(-12, -12);
    }

    public void Show(BankGoodsModel goods)
    {
        _picture.Show(goods);
        _text.Show(goods);
    }
}

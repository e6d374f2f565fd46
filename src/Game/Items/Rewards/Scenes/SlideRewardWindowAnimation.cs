using System.Numerics;

namespace Ostrevia.Game;

/// <summary>One reward that crosses the screen.</summary>
public sealed record SlideAnimationElement(Entity Item, string Name, string Count, string RarityText);

/// <summary>
/// Lets rewards cross the screen one after the other. Each arrives with a flash, stays for a moment in a ray in the colour of its rarity, and
/// leaves.
/// </summary>
sealed class SlideRewardWindowAnimation : View
{
    const float ArriveSeconds = 0.4f, LingerSeconds = 0.6f, LeaveSeconds = 0.4f, SkipButtonSeconds = 1, Track = -50;

    /// <summary>The places of the card on its way from the right to the left. The ray moves in the opposite direction.</summary>
    static readonly float[] CardWay = [1100, 40, -40, -1100], RayWay = [-1200, -120, 120, 1200];

    static readonly Vector2 SkipButtonPlace = new(-64, 64), SkipButtonStart = new(100, 64);

    public readonly TextButton SkipButton = Buttons.White(GameConst.BTN_SKIP);

    // Two cards are enough: one that leaves, and one that arrives.
    readonly SlideAnimationItem[] _cards = [new(), new()];
    readonly Image[] _rays = [MakeRay(), MakeRay()];
    readonly Sparks _flash = Celebration.Flash();

    public SlideRewardWindowAnimation()
    {
        Inset = 0;
        SkipButton.At = Corner.BottomRight;
        _flash.Position = new(CardWay[1] + SlideAnimationItem.PictureX, Track);
        Add(_rays[0], _rays[1], _flash, _cards[0], _cards[1], SkipButton);
    }

    /// <param name="canSkip">whether a button comes in with the first reward, with which the player can skip all of them</param>
    public Sequence Play(IReadOnlyList<SlideAnimationElement> elements, bool canSkip)
    {
        var parade = Stage!.Tweens.Sequence();
        if (canSkip && elements.Count > 0) parade.InsertCall(0, ShowSkipButton);
        for (int i = 0; i < elements.Count; i++)
        {
            var element = elements[i];
            var card = _cards[i % _cards.Length];
            var ray = _rays[i % _rays.Length];
            float start = i * (ArriveSeconds + LingerSeconds);
            parade.InsertCall(start, () => Cross(element, card, ray));
            parade.InsertCall(start + ArriveSeconds, () => Flash(element));
        }

        return parade.Pause(elements.Count > 0 ? LingerSeconds + LeaveSeconds : 0);
    }

    public void Clear()
    {
        SkipButton.StopMotions();
        SkipButton.Active = false;
        _flash.Clear();
        foreach (var part in (View[])[.. _cards, .. _rays])
        {
            part.StopMotions();
            part.Active = false;
        }
    }

    static Image MakeRay() => new(Lights.Glow) { Size = new(512), Scale = new(6, 1.3f), TakesTaps = false };

    void ShowSkipButton()
    {
        SkipButton.Active = true;
        SkipButton.Opacity = 0;
        SkipButton.Position = SkipButtonStart;
        SkipButton.FadeTo(1, SkipButtonSeconds);
        SkipButton.MoveTo(SkipButtonPlace, SkipButtonSeconds);
    }

    void Cross(SlideAnimationElement element, SlideAnimationItem card, Image ray)
    {
        ray.Tint = element.Item.GetLight().Fade(0.75f);
        Move(ray, RayWay);
        Move(card, CardWay);
        card.Show(element, ArriveSeconds + LingerSeconds + LeaveSeconds);
    }

    void Flash(SlideAnimationElement element)
    {
        _flash.Colours = [element.Item.GetLight(), Colour.White];
        _flash.Burst(40);
    }

    void Move(View part, float[] way)
    {
        part.StopMotions();
        part.Active = true;
        part.Opacity = 0;
        part.Position = new(way[0], Track);
        Stage!.Tweens.Sequence()
            .Append(part.MoveTo(new(way[1], Track), ArriveSeconds))
            .Join(part.FadeTo(1, ArriveSeconds))
            .Append(part.MoveTo(new(way[2], Track), LingerSeconds).Eased(Eases.Linear))
            .Append(part.MoveTo(new(way[3], Track), LeaveSeconds))
            .Join(part.FadeTo(0, LeaveSeconds))
            .On(part);
    }
}

static class RarityLights
{
    /// <summary>
    /// Returns the colour of the ray for an item: a lighter shade of the colour of its rarity. Usual items, whose colour is white, get a warm
    /// yellow. Rare items get a pale blue, since their own blue would not be seen on the blue ground of the scenes.
    /// </summary>
    public static Colour GetLight(this Entity item) => item.GetRarity() switch
    {
        RarityType.Usual => new("FFE9A0"),
        RarityType.Rare => new("A8ECFF"),
        _ => item.GetRarityColor().Mix(Colour.White, 0.2f),
    };
}

/// <summary>Shows a large card, and beside it the count, the name and the rarity.</summary>
sealed class SlideAnimationItem : View
{
    public const float PictureX = -210;

    const float Drift = 50;

    readonly Spinner _glory = new(Lights.Glory) { Size = new(900), Position = new(PictureX, 0), Speed = -30 };
    readonly ItemCell _picture = new(hasName: false, zoom: 2.6f) { Position = new(PictureX, 0), Count = "" };
    readonly Label _count = new("", Bars.Text(92) with { Align = TextAlign.Left });
    readonly Label _name = new("", Bars.Text(54) with { Align = TextAlign.Left, Wraps = true });
    readonly Label _rarity = new("", Bars.Text(30));
    readonly Image _rarityBack = new(Marks.Word) { KeepsProportions = false, Inset = 0 };
    readonly Column _description;

    public SlideAnimationItem()
    {
        TakesTaps = false;
        var rarity = new Box(_rarityBack, _rarity) { Height = 52, Padding = new(26, 0) };
        _description = new Column(_count, _name, rarity) { Pivot = Corner.Left, Width = 640, Spacing = 8, Align = Corner.Left };
        Add(_glory, _picture, _description);
    }

    public void Show(SlideAnimationElement element, float seconds)
    {
        _glory.Tint = element.Item.GetLight();
        _picture.Icon = element.Item.GetPicture();
        _picture.Rarity = element.Item.GetRarity();
        _count.Text = $"+{element.Count}";
        _name.Text = element.Name;
        _rarity.Text = element.RarityText;
        _rarityBack.Tint = element.Item.GetRarity() is RarityType.Usual ? Palette.SecondInk : element.Item.GetRarityColor();
        _description.StopMotions();
        _description.Position = new(Drift * 1.6f, 0);
        _description.MoveTo(new(Drift * 0.2f, 0), seconds);
    }
}

using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Lets icons of rewards fly from where they were won to where they are counted. The rewards themselves are already in the inventory.
/// </summary>
public interface IDropViewService
{
    /// <summary>Lets icons fly from the pointer.</summary>
    void WorldDrop(List<IDropInfo> drop);

    /// <summary>Lets icons fly from a point of the city.</summary>
    void WorldDrop(Vector3 worldPosition, List<IDropInfo> drop);

    // The next three methods let icons hop out of a window and vanish there, since the window may hide the counters of the main screen.

    /// <summary>Lets icons hop from the pointer.</summary>
    void WindowDrop(List<IDropInfo> drop);

    /// <summary>Lets icons hop from a view. Without a view, they hop from the middle of the screen.</summary>
    void WindowDrop(View? from, List<IDropInfo> drop);

    /// <summary>Lets icons hop from a point of the screen.</summary>
    void WindowDrop(Vector2 position, List<IDropInfo> drop);

    /// <summary>Lets icons fly from a point of the screen to a view.</summary>
    void WindowDrop(Vector2 from, View to, List<IDropInfo> drop);

    // The next three methods let icons fly from a window to the counters of the main screen. Use them only for windows that do not hide the
    // counters.
    void WindowDropAsWorld(List<IDropInfo> drop);
    void WindowDropAsWorld(View? from, List<IDropInfo> drop);
    void WindowDropAsWorld(Vector2 from, List<IDropInfo> drop);

    /// <summary>Whether an icon of this kind is flying, or waits for its turn.</summary>
    bool IsUnderWay(DropType type);
}

/// <summary>
/// Sent when the icon of an item has arrived or vanished. The counter of this item then shows more of the reward.
/// </summary>
public sealed record DropAnimationMessage(IDropInfo DropInfo);

public enum DropStyle { WindowDrop, WorldDrop }

/// <summary>
/// Lets icons of rewards start at the pointer. They fly to the counters, or hop out of a window and vanish there, as the style says.
/// </summary>
public sealed record DropMessage(DropStyle DropStyle, List<IDropInfo> Drop);

public sealed class DropViewService : IDropViewService
{
    const float SecondsBetweenIcons = 0.1f;

    /// <summary>
    /// For each kind of reward, the counter to which its icons fly, and for how many seconds the counter grows when an icon arrives.
    /// </summary>
    static readonly Dictionary<DropType, (Func<IHUDPlaces, View?> Place, float Pulse)> Destinations = new()
    {
        [DropType.Hard] = (hud => hud.HardIconTransform, 0.15f),
        [DropType.Soft] = (hud => hud.SoftIconTransform, 0.15f),
        [DropType.Passengers] = (hud => hud.PassengersIconTransform, 0.15f),
        [DropType.Kerosene] = (hud => hud.ItemsTransform, 0.15f),
        [DropType.Diesel] = (hud => hud.ItemsTransform, 0.15f),
        [DropType.Experience] = (hud => hud.ExperienceTransform, 0.1f),
        [DropType.Item] = (hud => hud.ItemsTransform, 0.08f),
        [DropType.CollectibleItem] = (hud => hud.CollectionsTransform, 0.08f),
        [DropType.EventToken] = (hud => hud.EventsTransform, 0.08f),
        [DropType.Chest] = (hud => hud.ChestsTransform, 0.08f),
    };

    readonly World _city;
    readonly RootCanvas _root;
    readonly IOverlayController _overlay;
    readonly IHUDPlaces _hud;
    readonly IWindowQueueController _windows;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;
    readonly ObjectPool<DropView> _views;
    readonly HUDPanelPuncher _puncher = new();
    readonly List<DropType> _underWay = [];

    public DropViewService(
        World city,
        RootCanvas root,
        IOverlayController overlay,
        IHUDPlaces hud,
        IWindowQueueController windows,
        IMessageService messages,
        ILocalizationService texts)
    {
        _city = city;
        _root = root;
        _overlay = overlay;
        _hud = hud;
        _windows = windows;
        _messages = messages;
        _texts = texts;
        _views = new(overlay.WorldDropParent);
        messages.AddListener<DropMessage>(message =>
        {
            if (message.DropStyle is DropStyle.WindowDrop) WindowDrop(message.Drop);
            else WorldDrop(message.Drop);
        });
    }

    Vector2 Pointer => _root.Pointer.Position;

    public void WorldDrop(List<IDropInfo> drop) => Start(_overlay.WorldDropParent, Pointer, drop, FlyHome);

    public void WorldDrop(Vector3 worldPosition, List<IDropInfo> drop)
    {
        _city.Camera.TryGetScreen(worldPosition, out var from);
        Start(_overlay.WorldDropParent, from, drop, FlyHome);
    }

    public void WindowDrop(List<IDropInfo> drop) => WindowDrop(Pointer, drop);

    public void WindowDrop(View? from, List<IDropInfo> drop) => WindowDrop(MiddleOf(from), drop);

    public void WindowDrop(Vector2 position, List<IDropInfo> drop) => Start(_overlay.WindowsDropParent, position, drop, Vanish);

    public void WindowDrop(Vector2 from, View to, List<IDropInfo> drop) =>
        Start(_overlay.WindowsDropParent, from, drop, (view, piece) => Fly(view, piece, MiddleOf(to), () => Announce(piece)));

    public void WindowDropAsWorld(List<IDropInfo> drop) => WindowDropAsWorld(Pointer, drop);

    public void WindowDropAsWorld(View? from, List<IDropInfo> drop) => WindowDropAsWorld(MiddleOf(from), drop);

    public void WindowDropAsWorld(Vector2 from, List<IDropInfo> drop) => Start(_overlay.WindowsDropParent, from, drop, FlyHome);

    public bool IsUnderWay(DropType type) => _underWay.Contains(type);

    Vector2 MiddleOf(View? view) => view?.ScreenBounds.Centre ?? _root.Size / 2;

    void Start(Canvas layer, Vector2 from, List<IDropInfo> drop, Action<DropView, IDropInfo> fly)
    {
        var pieces = drop.SelectMany(DropFountain.Split).ToList();
        for (int i = 0; i < pieces.Count; i++)
        {
            var piece = pieces[i];
            _underWay.Add(piece.DropType);
            layer.Stage!.Tweens.Call(i * SecondsBetweenIcons, () =>
            {
                var view = layer.Add(_views.Get());
                view.Setup(Assets.Picture(piece.IconName), piece.Count, from);
                fly(view, piece);
            }).On(layer);
        }
    }

    /// <summary>
    /// Lets an icon fly to its counter on the main screen. While the counter can't be seen, for example in the construction mode, the icon hops
    /// and vanishes.
    /// </summary>
    void FlyHome(DropView view, IDropInfo piece)
    {
        var (find, pulse) = Destinations[piece.DropType];
        if (find(_hud) is { IsSeen: true } place) Fly(view, piece, MiddleOf(place), () => Arrive(piece, place, pulse));
        else Vanish(view, piece);
    }

    void Vanish(DropView view, IDropInfo piece) => view.DropBounceWindow().OnComplete(() => End(view, () => Announce(piece)));

    void Fly(DropView view, IDropInfo piece, Vector2 destination, Action arrive)
    {
        var flight = piece.DropType switch
        {
            DropType.Item => view.DropBounce(destination),
            DropType.CollectibleItem => view.DropBounceCollection(destination),
            _ => view.Drop(destination),
        };
        flight.OnComplete(() => End(view, arrive));
    }

    void End(DropView view, Action arrive)
    {
        view.Active = false;
        _views.Return(view);
        arrive();
    }

    void Arrive(IDropInfo piece, View place, float pulse)
    {
        _puncher.ScaleUp(place, pulse);

        // The name of an item is shown only while no window is open, since the name would float across the window. The name starts above the
        // counter, so that it does not cover the counter.
        if (_windows.TopWindow is null && piece is { DropEntity: { } entity, DropType: DropType.Item or DropType.CollectibleItem })
        {
            var above = new Vector2(MiddleOf(place).X - 100, place.ScreenBounds.Max.Y);
            _messages.SendMessage(new TextPopupMessage(new($"+{entity.LocalizeName(_texts)}", piece.IconName), above));
        }

        Announce(piece);
    }

    void Announce(IDropInfo piece)
    {
        _underWay.Remove(piece.DropType);
        if (piece.DropEntity is not null) _messages.SendMessage(new DropAnimationMessage(piece));
    }
}

/// <summary>Divides the amount of a reward among several icons.</summary>
public static class DropFountain
{
    const int MostIcons = 30;

    static readonly int[] Sizes = [1_000_000, 100_000, 10_000, 1_000, 100, 10];

    /// <summary>
    /// Splits an amount: 1234 becomes 1000, 100, 100, 10, 10, 10 and 4. When there would be too many icons, the last one carries the remaining
    /// amount.
    /// </summary>
    public static IEnumerable<IDropInfo> Split(IDropInfo info)
    {
        int rest = info.Count;
        int icons = 1;
        foreach (int size in Sizes)
        {
            for (; rest >= size && icons < MostIcons; icons++)
            {
                yield return Piece(info, size);
                rest -= size;
            }
        }

        if (rest > 0) yield return Piece(info, rest);
    }

    static IDropInfo Piece(IDropInfo info, int count) => new DropBlank(info.DropEntity, info.DropType, info.IconName, count);
}

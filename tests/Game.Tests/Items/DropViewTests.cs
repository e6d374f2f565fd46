/*
 * Runs DropViewService on a windowed stage and checks when flying icons arrive, what is announced
 * and how the counters pulse. The constructor places two counters on a fake HUD and writes
 * arrivals and text popups into one list, so their order can be compared. Tests start a drop, and
 * Play advances the stage frame by frame until the next check.
 */
using System.Numerics;
using static Ostrevia.Game.Tests.TestItems;

namespace Ostrevia.Game.Tests;

public sealed class DropViewTests : IDisposable
{
    readonly WindowStage _windows = new();
    readonly MessageService _messages = new();
    readonly List<string> _heard = [];
    readonly FakeHud _hud = new();
    readonly DropViewService _drops;

    public DropViewTests()
    {
        _hud.SoftIconTransform = _windows.Overlay.HUDParent.Add(new View { At = Corner.TopRight, Size = new(50) });
        // The scale differs from 1 on purpose: after its pulse the counter must return to 0.8, not
        // to a fixed 1.
        _hud.ItemsTransform = _windows.Overlay.HUDParent.Add(new View { At = Corner.BottomRight, Size = new(50), Scale = new(0.8f) });
        _messages.AddListener<DropAnimationMessage>(message => _heard.Add($"{message.DropInfo.Count} arrived"));
        _messages.AddListener<TextPopupMessage>(message => _heard.Add(message.TextInfo.Message));
        _drops = new(_windows.City, _windows.Overlay.HUDParent.Root!, _windows.Overlay, _hud, _windows.Queue, _messages, new KeysAsTexts());
    }

    [Fact]
    public void CoinsFlyToTheirCounterOneAfterTheOther()
    {
        _drops.WorldDrop(Vector3.Zero, [new DropBlank(Coins, 25)]);
        // 25 coins fly as 10, 10 and 5. At this point two have landed and the counter is still
        // swollen; the last one lands within the next second.
        Play(0.95f);
        Assert.Equal(["10 arrived", "10 arrived"], _heard);
        Assert.True(_hud.SoftIconTransform!.Scale.X > 1.1f);
        Play(1);
        Assert.Equal(["10 arrived", "10 arrived", "5 arrived"], _heard);
        Assert.Equal(Vector2.One, _hud.SoftIconTransform.Scale);
        Assert.DoesNotContain(_windows.Overlay.WorldDropParent.Children, view => view.Active);
    }

    [Fact]
    public void ItemsSayTheirNameWhereTheyLandAndOutOfAWindowTheyStay()
    {
        _drops.WindowDropAsWorld(new View(), [new DropBlank(Bricks, 3)]);
        Play(3);
        Assert.Equal(["+n5001", "3 arrived"], _heard);
        Assert.Equal(new Vector2(0.8f), _hud.ItemsTransform!.Scale);

        // From a window the same bricks raise no name popup, and they are still in flight after
        // 0.9 seconds.
        _drops.WindowDrop(new View(), [new DropBlank(Bricks, 3)]);
        Play(0.9f);
        Assert.Equal(2, _heard.Count);
        Play(1);
        Assert.Equal(["+n5001", "3 arrived", "3 arrived"], _heard);
    }

    [Fact]
    public void WithoutACounterARewardEndsWhereItIs()
    {
        // The fake HUD has no place for passengers, so of the two rewards just one reports an
        // arrival.
        _drops.WorldDrop([new DropBlank(Passengers, 2), new DropBlank(DropType.Soft, "Icon_Currency_Soft", 2)]);
        Play(3);
        Assert.Equal(["2 arrived"], _heard);
    }

    public void Dispose() => _windows.Dispose();

    /// <summary>
    /// Steps of 0.01 seconds let animations pass through their stages as in play; Play(0.95f) runs
    /// 95 frames.
    /// </summary>
    void Play(float seconds)
    {
        for (int i = 0; i < seconds * 100; i++) _windows.Stage.Frame(0.01f);
    }

    sealed class FakeHud : IHUDPlaces
    {
        public View? ItemsTransform { get; set; }
        public View? ExperienceTransform => null;
        public View? CollectionsTransform => null;
        public View? SoftIconTransform { get; set; }
        public View? HardIconTransform => null;
        public View? PassengersIconTransform => null;
        public View? EventsTransform => null;
        public View? ChestsTransform => null;
    }
}

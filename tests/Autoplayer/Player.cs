using System.Numerics;

namespace Ostrevia.Autoplayer;

/// <summary>Thrown when the game does not let the player go on, or has ignored a deed.</summary>
public sealed class StuckException(string message) : Exception(message);

/// <summary>Thrown when a lesson or a celebration has come between. The deed is dropped, and thought over later.</summary>
public sealed class InterruptedException : Exception;

/// <summary>
/// Everything that the player can do with the pointer. Each deed names what it expects, so that a button that does nothing is found out.
/// </summary>
public sealed class Player(PlayedGame game, Visit visit, Diary diary)
{
    /// <summary>Seconds for which the player waits for the game's answer, and for a button to come.</summary>
    const float Patience = 8;

    const float Glance = 0.09f, WheelSeconds = 0.25f;

    /// <summary>
    /// Seconds in which the player looks at what a press has done. If he pressed sooner, the game might take that for the rest of a double
    /// click.
    /// </summary>
    const float SecondsAfterPress = 0.5f;

    const int MostNotches = 200, MostWindows = 40;

    /// <summary>Headings and tilts of the camera. From one of them anything is seen, whatever stands in front of it.</summary>
    static readonly (float Heading, float Tilt)[] Looks = [(28.8f, 50), (28.8f, 80), (120, 60), (210, 60), (300, 60)];

    readonly double _end = game.Stage.Now + visit.Length.TotalSeconds;
    readonly HashSet<string> _missed = [];
    double _lastDeed = game.Stage.Now;

    public PlayedGame Game => game;
    public Visit Visit => visit;
    public double SecondsLeft => _end - game.Stage.Now;
    public double SecondsIdle => game.Stage.Now - _lastDeed;
    public HUDView Hud => field ??= game.View<HUDView>();

    Hands Hands => game.Hands;
    bool IsEditing => game.Get<ICityEditorController>().IsActive;
    bool HasWindows => game.Get<IWindowQueueController>().HasWindowsInQueue;

    public void BeBusy() => _lastDeed = game.Stage.Now;

    /// <summary>Notes a deed. It always returns true, so that a habit can end with it.</summary>
    public bool Did(string deed, Entity? thing = null)
    {
        diary.NoteDeed(game, deed, thing);
        return true;
    }

    public StuckException Stuck(string why) => new($"{why}. On top is {game.TopWindow?.GetType().Name ?? "the city"}: {string.Join(" | ", Hands.Texts())}");

    public void Expect(Func<bool> isSo, string what)
    {
        for (double end = game.Stage.Now + Patience; !isSo(); game.Wait(Glance))
        {
            if (game.Get<GameState>().TutorialLeads) throw new InterruptedException();
            if (game.Stage.Now < end) continue;
            throw ComesByItself(game.TopWindow) ? new InterruptedException() : Stuck($"Waited in vain for {what}");
        }
    }

    /// <summary>Waits until a button can be reached, and taps it.</summary>
    public void Press(View button, Func<bool> hasWorked)
    {
        string name = $"the {button.GetType().Name} \"{button.Find<Label>()?.PlainText}\"";
        ExpectFree();

        // A button may have come under the resting pointer, and then takes no click at first.
        if (Hands.SeenOf(button).Contains(game.Get<RootCanvas>().Pointer.Position))
        {
            game.Wait(SecondsAfterPress);
            ExpectFree();
        }

        Hands.Tap(button);
        Expect(hasWorked, $"{name} to do something");
        game.Wait(SecondsAfterPress);

        void ExpectFree() => Expect(() => !IsGliding(button) && Hands.CanTap(button), $"{name} to be free");
    }

    public T Open<T>(View button) where T : WindowView
    {
        Press(button, () => game.TopWindow is T);
        return Window<T>();
    }

    /// <summary>Taps a building or vehicle, and returns the window that opens.</summary>
    public T Open<T>(KeyObject thing) where T : WindowView
    {
        Tap(thing, () => game.TopWindow is T);
        return Window<T>();
    }

    /// <summary>Returns the window on top, once it stands still.</summary>
    public T Window<T>() where T : WindowView
    {
        Expect(() => game.TopWindow is T { IsWindowVisible.Value: true }, typeof(T).Name);
        return (T)game.TopWindow!;
    }

    /// <summary>Returns the model of the window on top.</summary>
    public T Model<T>() where T : WindowModel => game.Get<IWindowQueueController>().GetWindowModel<T>()!;

    public bool HasSeen<T>() where T : WindowView => diary.HasSeen(typeof(T));

    public void Select(PoolViewProvider<TabButton> buttons, TabsModel tabs, int place)
    {
        var tab = tabs.All.CollectionElements[place];
        if (!tab.IsSelected.Value) Press(buttons.Cards[place], () => tab.IsSelected.Value);
    }

    public void Tap(KeyObject thing, Func<bool> hasWorked) => Tap(thing.MapObject!, thing.Entity.Name, hasWorked);

    public void Tap(MapObject thing, string name, Func<bool> hasWorked) =>
        Tap(() => Hands.FreePointOf(thing.Transform), thing.GetVisualCenter(), hasWorked, name);

    public void TapPlate(KeyObject thing, Func<bool> hasWorked)
    {
        var plates = game.Get<IShieldManager>();
        var place = thing.MapObject!.GetVisualCenter();
        Tap(() => plates.GetShield(thing).Select(Hands.FreePointOf).LastOrDefault(), place, hasWorked, $"the plate of {thing.Entity.Name}");
    }

    public void Tap(Tile tile, Func<bool> hasWorked)
    {
        var place = TileMap.ToWorld(tile);
        Tap(() => Hands.FreePointOfGround(game.Get<World>(), place), place, hasWorked, $"the tile {tile}");
    }

    /// <summary>Turns the wheel over a list until something in it can be reached.</summary>
    /// <param name="find">finds the thing; null while it is too far away to have a view</param>
    public T ScrollTo<T>(ScrollView list, Func<T?> find) where T : View
    {
        for (int notch = 0, way = -1; notch < MostNotches; notch++)
        {
            if (find() is { } found && IsInSight(found)) return found;
            Expect(() => Hands.CanTap(list), "a list to be free");
            var before = list.Offset;
            Hands.Wheel(list, 2 * way);
            game.Wait(WheelSeconds);
            if (list.Offset == before) way = -way;
        }

        throw Stuck($"No {typeof(T).Name} is reached by scrolling");
    }

    /// <summary>Presses a button, and says yes should a popup ask back.</summary>
    public void PressAndConfirm(View button, string yesKey, Func<bool> hasWorked)
    {
        Press(button, () => hasWorked() || game.TopWindow is NewAttentionPopup);
        if (!hasWorked()) Answer(yesKey, hasWorked);
    }

    public void Answer(string key, Func<bool> hasWorked)
    {
        var answer = Window<NewAttentionPopup>().Buttons.Cards.FirstOrDefault(button => button.Text == game.Text(key));
        Press(answer ?? throw Stuck($"No button says {key}"), hasWorked);
    }

    /// <summary>Takes what windows offer, closes them, and leaves the construction mode.</summary>
    public void ReturnToCity()
    {
        for (int closed = 0; HasWindows || IsEditing; closed++)
        {
            if (closed > MostWindows) throw Stuck("The windows do not end");
            if (HasWindows) CloseTopWindow();
            else Press(game.View<BuildingHUDView>().Back, () => !IsEditing);
        }
    }

    public void CloseTopWindow()
    {
        var queue = game.Get<IWindowQueueController>();
        var window = Window<WindowView>();
        var request = queue.TopWindow;
        if (window is RewardSceneWindow scene)
        {
            Expect(() => Hands.CanTap(scene.SkipButton) || Hands.CanTap(scene.ButtonOk), "a reward to come");
            if (Hands.CanTap(scene.SkipButton)) Hands.Tap(scene.SkipButton);
            Press(scene.ButtonOk, () => queue.TopWindow != request);
        }
        else if (WayOutOf(window) is { } wayOut) Press(wayOut, () => queue.TopWindow != request);
        else throw Stuck("The window has no way out");
        Expect(() => !window.Active || window.IsWindowVisible.Value || queue.TopWindow?.GetView() == window, "the window to go");
    }

    static bool ComesByItself(WindowView? window) =>
        window is RewardSceneWindow or BuildingCongratsWindow or MasteringStarWindow or RateUsWindow or FriendLoyaltyWindow or OfferPopupV2Window
            or RetentionBoxWindow;

    static bool IsGliding(Node? node) => node is ScrollView { IsGliding: true } || (node is not null && IsGliding(node.Parent));

    /// <summary>
    /// Whether enough of a view is seen. A sliver at the edge of a list is not enough, because the button shrinks away from under the pointer.
    /// </summary>
    bool IsInSight(View view) => Hands.CanTap(view) && (Hands.SeenOf(view).Size / view.ScreenBounds.Size) is { X: > 0.5f, Y: > 0.5f };

    View? WayOutOf(WindowView window) => window switch
    {
        BattlePassRewardWindow rewards => rewards.GetButton,
        QuestsWindow quests => quests.ButtonBack,
        CommercialBuildingWithOrderWindow order => order.AdditionalCloseButton,
        _ => Hands.Sees(window.CloseButton) ? window.CloseButton : null,
    };

    void Tap(Func<Vector2?> findPoint, Vector3 place, Func<bool> hasWorked, string name)
    {
        var camera = game.Get<ICameraSystem>().Camera;
        foreach (var look in Looks)
        {
            camera.Heading = look.Heading;
            camera.Tilt = look.Tilt;
            game.LookAt(place);

            // Plates pop in, and a tap that follows another at once would make a double tap of the two.
            game.Wait(0.4f);
            if (HasWindows || game.Get<GameState>().TutorialLeads) throw new InterruptedException();
            if (findPoint() is not { } point) continue;
            var aimedAt = Hud.Root!.FindAt(point);
            Hands.Tap(point);
            if (!hasWorked() && Hud.Root.FindAt(point) is { } other && other != aimedAt && !HasWindows)
            {
                Did($"tap lost to a {other.GetType().Name}");
                throw new InterruptedException();
            }

            ExpectOfTap(hasWorked, name);
            return;
        }

        throw _missed.Add(name) ? new InterruptedException() : Stuck($"No tap reaches {name}");
    }

    /// <summary>
    /// Waits for what a tap should do. A car or a speech bubble may slip under the pointer or hide the thing, but not twice in a row.
    /// </summary>
    void ExpectOfTap(Func<bool> hasWorked, string name)
    {
        try
        {
            Expect(hasWorked, $"a tap on {name} to do something");
            _missed.Remove(name);
        }
        catch (StuckException) when (_missed.Add(name))
        {
            throw new InterruptedException();
        }
    }
}

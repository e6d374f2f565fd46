using System.Numerics;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Playing;

/// <summary>How a "show me" has ended. The last three kinds are faults.</summary>
public enum EndingKind { ArrowOnButton, ArrowOnMap, FollowsVehicle, Window, Toast, StrayArrow, VehicleOutOfSight, Silence }

/// <param name="Place">the name of the window, or of what the camera looks at</param>
/// <param name="Detail">
/// the texts of the button under the arrow, and then what the button belongs to: a card, the selected vehicle, or the window; without an arrow,
/// the texts of the window
/// </param>
public sealed record Ending(EndingKind Kind, string Place = "", string Detail = "")
{
    public bool IsFault => Kind is EndingKind.StrayArrow or EndingKind.VehicleOutOfSight or EndingKind.Silence;
}

/// <summary>Something to which a player may ask the way.</summary>
/// <param name="Entity">what the player asks about, such as a quest, an item, a building or a flight</param>
/// <param name="IsPlace">
/// whether the player has chosen the place himself, such as a flight; otherwise "show me" has to prefer buildings of the city to farther
/// places, such as the shop
/// </param>
public sealed record Goal(string Kind, Entity Entity, Action Ask, bool IsPlace = false);

/// <summary>Asks "show me" as a player would, and says where this has led him.</summary>
public sealed class ShowMeWalk
{
    /// <summary>
    /// The longest time until an arrow appears, in seconds: a window opens and scrolls meanwhile, or the camera crosses the map.
    /// </summary>
    const float Patience = 4;

    readonly PlayedGame _game;
    readonly IRedirectSystem _redirects;
    readonly IDb _db;
    readonly ArrowController _arrow;
    bool _hasToasted;
    KeyObject? _shown;

    public ShowMeWalk(PlayedGame game)
    {
        _game = game;
        _redirects = game.Get<IRedirectSystem>();
        _db = game.Get<IDb>();
        _arrow = game.Get<IOverlayController>().TutorialParent.Children.OfType<ArrowController>().Single();
        game.Get<IMessageService>().AddListener<ToastMessage>(toast => _hasToasted |= toast.Text == game.Text("text_cannot_complete_action"));
        game.Get<IMessageService>().AddListener<ShowKeyObjectMessage>(message => _shown = message.KeyObject);
    }

    public IEnumerable<Goal> Quests =>
        from entity in _db.GetEntities()
        let quest = entity.Get<Quest>()
        where quest is not null
        select new Goal($"quest {quest.QuestType}", entity, () => _redirects.RedirectQuest(quest));

    /// <summary>
    /// All common items and flight items, and whatever else something in the game data needs. Experience, banknotes and loyalty are left out.
    /// </summary>
    public IEnumerable<Entity> Items => _db.GetEntities()
        .Where(entity => entity.HasTagFromList(COMMON_ITEM_TAG_ID, FLIGHT_ITEM_TAG_ID) || _db.GetEntities().Exists(other => Needs(other, entity)))
        .Where(entity => entity.Id is not (EXPERIENCE_ID or HARD_ID or LOYALTY_ID));

    public IEnumerable<Goal> AllGoals =>
    [
        .. Quests,
        .. Items.Select(item => new Goal("item", item, () => _redirects.FindItem(item))),
        .. Items.SelectMany(item => _redirects.FindSources(item).Select(row => (item, row)))
            .DistinctBy(each => (each.row.KindKey, each.row.Place))
            .Select(each => new Goal($"row {each.row.KindKey}", each.row.Place ?? each.item, () => _redirects.Follow(each.row), IsPlace: true)),
        .. Each("chest", CHEST_TAG_ID, _redirects.FindChest),
        .. Each("orders of", COMMERCIAL_CONTRACT_BUILDING_TAG_ID, _redirects.CompleteOrder),
        .. Each("start flight", FLIGHT_TAG_ID, _redirects.StartAircraftTrip),
        .. Each("finish flight", FLIGHT_TAG_ID, _redirects.FinishAircraftTrip),
        .. Each("start tender", TENDER_TAG_ID, _redirects.StartTruckTrip),
        .. Each("finish tender", TENDER_TAG_ID, _redirects.FinishTruckTrip),
    ];

    /// <summary>Asks "show me", and leaves the screen as it is at the end. If a popup offers to go on, its button is pressed first.</summary>
    public Ending Follow(Action ask)
    {
        Clear();
        _game.Do(ask);
        if (_game.TopWindow is NewAttentionPopup) GoOn();
        return Look();
    }

    /// <summary>Waits until an arrow or a refusal appears, or until the time for that is over. Then says what is on the screen.</summary>
    public Ending Look()
    {
        Settle();
        return _game.TopWindow is { } window ? LookAt(window) : LookAtCity();
    }

    static bool Needs(Entity needy, Entity item) => needy.GetRequirementItems().Exists(line => line.Entity == item)
        || (needy.Get<ConstructionRequirements>()?.Items.Exists(line => line.GameItem == item) ?? false);

    IEnumerable<Goal> Each(string kind, int tag, Func<Entity, bool> redirect) =>
        _db.GetEntitiesByTagId(tag).Select(entity => new Goal(kind, entity, () => redirect(entity), IsPlace: true));

    void Clear()
    {
        _game.CloseWindows();
        _game.Hands.Drag(_game.Get<RootCanvas>().Size / 2, _game.Get<RootCanvas>().Size / 2 + new Vector2(40, 0), seconds: 0.05f);
        _game.Do(_game.Get<IRedirectsArrowService>().Cancel);
        _hasToasted = false;
        _shown = null;
    }

    void GoOn()
    {
        _game.Wait(seconds: 0.5f);
        string[] keys = ["btn_buy", "btn_to_warehouse", "btn_reserve"];
        if (keys.FirstOrDefault(_game.Sees) is { } key) _game.Press(key);
    }

    void Settle()
    {
        for (double end = _game.Stage.Now + Patience; _game.Stage.Now < end && _arrow.Tip is null && !_hasToasted;) _game.Wait(0.1f);
    }

    Ending LookAt(WindowView window)
    {
        string name = window.GetType().Name;
        if (_arrow.Tip is not { } tip) return new(EndingKind.Window, name, TextsOf(window));

        var buttons = new List<Button>();
        window.FindAll(buttons);
        var button = buttons.FindLast(each => _game.Hands.SeenOf(each).Contains(tip));
        if (button is null || !_game.Hands.CanTap(button)) return new(EndingKind.StrayArrow, name);

        View around = button;
        while (around is not Ticket && around.Parent is View parent && parent != window) around = parent;
        string place = around is Ticket ? TextsOf(around) : GetSelectedVehicle()?.KeyObject.Entity.Name ?? TextsOf(window);
        return new(EndingKind.ArrowOnButton, name, $"{TextsOf(button)} on {place}");
    }

    Transport? GetSelectedVehicle()
    {
        var windows = _game.Get<IWindowQueueController>();
        return windows.GetWindowModel<AircraftHangarModel3_0>()?.SelectedTransport ?? windows.GetWindowModel<TruckGarageModel3_0>()?.SelectedTransport;
    }

    Ending LookAtCity()
    {
        if (_hasToasted) return new(EndingKind.Toast);
        if (_shown is null) return _game.Get<ITraceableService>().Traced is { } vehicle ? LookAt(vehicle) : new(EndingKind.Silence);
        bool isSeen = _arrow.Tip is { } tip && _game.Get<RootCanvas>().ScreenBounds.Contains(tip) && _shown.MapObject is { IsActive: true };
        return new(isSeen ? EndingKind.ArrowOnMap : EndingKind.StrayArrow, _shown.Entity.Name);
    }

    Ending LookAt(KeyObject vehicle)
    {
        bool isSeen = vehicle.MapObject is { IsActive: true } body
            && _game.Get<World>().Camera.TryGetScreen(body.GetVisualCenter(), out var point)
            && _game.Get<RootCanvas>().ScreenBounds.Contains(point);
        return new(isSeen ? EndingKind.FollowsVehicle : EndingKind.VehicleOutOfSight, vehicle.Entity.Name);
    }

    string TextsOf(View view)
    {
        var labels = new List<Label>();
        view.FindAll(labels);
        return string.Join(" | ", labels.Where(label => label.Text != "" && _game.Hands.Sees(label)).Select(label => label.PlainText.ReplaceLineEndings(" ")));
    }
}

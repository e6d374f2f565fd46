/*
 * Holds the state of one collection for its card, lays the card out, and binds the two. Subscribe
 * starts listening to the inventory and runs Update, which refreshes counts and completion and
 * gives the button its action; before that, the model has given it none. A tap then claims or
 * redirects through the delegates and services passed to the constructor. The view keeps no
 * reference to the model: the binder has it copy the fixed texts once, and binds the changing
 * values.
 */
namespace Ostrevia.Game;

/// <summary>
/// The card of a collection, with its items and its reward. Its button collects the reward, or leads to the first item that is missing.
/// </summary>
public sealed class CollectionCardModel(
    Collection collection,
    Action<Collection> claim,
    Action closeWindow,
    Func<Entity, Action, CollectionItemModel> makeItem,
    Func<Entity, RewardPreview> makeRewards,
    IInventoryEventsDispatcher inventoryEvents,
    IRedirectSystem redirects,
    ClaimQuestion question,
    ILocalizationService texts) : ISubscribing
{
    /// <summary>
    /// Must equal the number of cells in CollectionCardView.Items, because the binder pairs models
    /// and cells with Zip, which silently drops whatever has no partner.
    /// </summary>
    const int ItemsOfCollection = 5;

    public Collection Collection => collection;
    public string Name { get; } = collection.Entity.LocalizeName(texts);
    public string Description { get; } = collection.Entity.LocalizeDescription(texts);
    public IReadOnlyList<CollectionItemModel> Items { get; } = MakeItems(collection, item => makeItem(item, closeWindow));
    public RewardPreview Rewards { get; } = makeRewards(collection.Entity);
    public ObservableBool IsCompleted { get; } = new();
    public UiViewIconTextButtonModel Button { get; } = new();
    public UiViewRectTransformProvider ButtonRectTransformProvider { get; } = new();
    public AnnoyingBool CardAnimation { get; } = new();

    public void Subscribe()
    {
        inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        Rewards.Subscribe();
        // Comes last so that changes made before the handler was attached are shown as well.
        Update();
    }

    public void Unsubscribe()
    {
        inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        Rewards.Unsubscribe();
    }

    /// <summary>
    /// Static because a property initializer calls it. With any count but 5, say 4, it logs an
    /// error and returns an empty list, so the card keeps its texts and button but shows no items.
    /// </summary>
    static List<CollectionItemModel> MakeItems(Collection collection, Func<Entity, CollectionItemModel> makeItem)
    {
        if (collection.RequireItems.Count == ItemsOfCollection)
            return [.. collection.RequireItems.Select(item => makeItem(item.GameItem))];
        Log.Error("should be 5 items in collection!");
        return [];
    }

    void OnItemCountChanged(Entity item)
    {
        if (collection.RequireItems.Any(required => required.GameItem == item)) Update();
    }

    void Update()
    {
        foreach (var item in Items) item.UpdateCount();
        // Completion is read once, and the same value goes to SetupClaim and picks the action, so
        // the two cannot disagree.
        IsCompleted.Value = collection.Completed;
        Button.SetupClaim(IsCompleted.Value, "btn_find_items", texts);
        Button.Setup(IsCompleted.Value ? Claim : Redirect);
    }

    void Claim()
    {
        CardAnimation.Value = false;
        question.Ask(collection.Entity, () => claim(collection));
    }

    void Redirect()
    {
        // Null means that no item is missing; the window then stays open.
        if (collection.GetFirstRequired() is not { } missing) return;
        closeWindow();
        redirects.FindItem(missing.GameItem);
    }
}

public sealed class CollectionCardView : RewardTicket
{
    public readonly CollectionItemView[] Items = [new(), new(), new(), new(), new()];

    readonly Image _icon = new() { Size = new(84) };
    readonly Label _name = new("", new(30, TextWeight.Black) { Wraps = false }) { Narrows = true };
    readonly Label _description = new("", new(21, TextWeight.Bold) { Colour = Palette.SecondInk, LineHeight = 1.2f }) { Height = 78, AlignY = 1 };

    public CollectionCardView() : base(new(476, 770), pictureHeight: 0)
    {
        Picture.Active = false;
        Face.Spacing = 14;
        var texts = new Column(_name, _description) { Spacing = 2, Grow = 1, Stretch = true };
        // Items 0 to 2 form the upper row, 3 and 4 the lower one.
        Face.Add(new Row(_icon, texts) { Spacing = 16, Align = Corner.TopLeft }, RowOf(Items[..3]), RowOf(Items[3..]));
    }

    public void Show(CollectionCardModel card)
    {
        _icon.Picture = card.Collection.Entity.GetPicture();
        _name.Text = card.Name;
        _description.Text = card.Description;
        // An empty list means that MakeItems rejected the collection. No cell gets a binder then,
        // so all are hidden.
        foreach (var item in Items) item.Active = card.Items.Count > 0;
    }

    static Row RowOf(CollectionItemView[] items) => new(items) { Spacing = 14, Align = Corner.Middle };
}

public sealed class CollectionCardViewModel : ZCViewBinder<CollectionCardModel, CollectionCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            .. Model.Items.Zip(View.Items, (model, view) => new CollectionItemViewModel().Setup(model, view)),
            new ValueBinder<bool>(Model.IsCompleted, isCompleted => View.Look = isCompleted ? TicketState.Done : TicketState.Normal),
            View.Rewards.BinderOf(Model.Rewards.Elements),
            new UiViewButtonBinder().Setup(Model.Button, View.MainButton),
            new UiViewRectTransformBinder(Model.ButtonRectTransformProvider, View.MainButton),
            new AnimatedWhileBinder(Model.CardAnimation, View.CardAnimation),
        ];
    }
}

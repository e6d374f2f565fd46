namespace Ostrevia.Game;

/// <summary>Opens a bubble that explains several items, one below the other.</summary>
public sealed record ItemsHintPopupMessage(IReadOnlyList<Entity> Entities, Rect Beside);

/// <summary>Opens a bubble with texts that are already translated.</summary>
public sealed record HintPopupMessage(string Caption, string Description, Rect Beside);

public sealed record ItemHint(string Title, string Description, Picture? Icon = null);

public sealed class ItemHintPopupModel(Rect beside, IReadOnlyList<ItemHint> items) : WindowModel
{
    public Rect Beside => beside;
    public IReadOnlyList<ItemHint> Items => items;
}

public sealed class ItemHintPopup : BubbleWindow
{
    public ItemHintPopup() : base(440, 18) { }

    public void Show(IReadOnlyList<ItemHint> items)
    {
        foreach (var old in Body.Children.ToArray()) old.Destroy();
        foreach (var item in items)
        {
            var icon = new Image { Size = new(64) };
            icon.ShowOrHide(item.Icon);
            Body.Add(new Column(
                new Row(icon, new Label(item.Title, NameStyle) { Grow = 1 }) { Spacing = 14 },
                new Label(item.Description, TextStyle)) { Spacing = 6, Stretch = true });
        }
    }
}

public sealed class ItemHintPopupViewModel : ZCViewBinder<ItemHintPopupModel, ItemHintPopup>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model.Items);
        View.Beside = Model.Beside;
        return [];
    }
}

public static class ItemHints
{
    /// <summary>Explains an item: a chest by its contents, everything else by a bubble beside the view that was tapped.</summary>
    public static void Explain(this IMessageService messages, Entity item, View tapped)
    {
        if (item.HasTag(GameConst.CHEST_TAG_ID)) messages.SendMessage(new ChestPreviewWindow(item, IsPreview: true));
        else messages.SendMessage(new ItemHintPopupMessage(item, tapped.ScreenBounds));
    }

    /// <summary>Shows where the player finds an item that he needs. Money comes from everywhere, so only a bubble explains it.</summary>
    /// <param name="onLeaving">is called when the player goes to look for the item</param>
    public static void ExplainNeed(this IMessageService messages, Entity need, View tapped, Action onLeaving)
    {
        if (need.IsCurrency()) messages.Explain(need, tapped);
        else messages.SendMessage(new ItemInfoMessage(need, onLeaving));
    }

    /// <summary>Explains something that the player can win. A building is explained by its own window.</summary>
    public static void ExplainPrize(this IMessageService messages, Entity prize, View tapped)
    {
        if (prize.IsBuilding()) messages.SendMessage(new PreviewBuildingInfoWindowMessage(prize));
        else messages.Explain(prize, tapped);
    }
}

public static class ItemHintWindowControllerRegister
{
    public static void AddItemHintWindowController(this ServicesSystem services)
    {
        var queue = services.Get<IWindowQueueController>();
        var texts = services.Get<ILocalizationService>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<ItemHintPopupMessage>(message => Show(message.Beside, Explain(message.Entity)));
        messages.AddListener<ItemsHintPopupMessage>(message => Show(message.Beside, [.. message.Entities.Select(Explain)]));
        messages.AddListener<HintPopupMessage>(message => Show(message.Beside, new ItemHint(message.Caption, message.Description)));

        ItemHint Explain(Entity item) => new(item.LocalizeName(texts), item.LocalizeDescription(texts), item.GetPicture());

        void Show(Rect beside, params IReadOnlyList<ItemHint> items) =>
            queue.Show<ItemHintPopup, ItemHintPopupModel, ItemHintPopupViewModel>(new(beside, items), WindowPlace.OverItsKind);
    }
}

/*
 * Shows the single recipe of a recycling building and lets the player replace the building by its
 * next level. The model's constructor reads the recipe, fills the rows and counters, and offers an
 * upgrade only if the store sells the next level. A click on the upgrade button leads, after a
 * question if the building holds anything, to the checks of cost and limit, then to emptying the
 * building and last to buying. Subclasses say what the building holds and how it is emptied. The
 * view lays out its controls once, and its binders tie them to the model.
 */
namespace Ostrevia.Game;

/// <summary>The services that both recycling windows need.</summary>
public sealed record RecyclingServices(
    BuildingServices Buildings,
    CurrencyPanels Panels,
    IStoreCardBuildingUpgradeService Upgrades,
    ICityParamsConsumptionLimit Limit,
    IMapObjectSystem Map,
    IOverlayController Overlay,
    IDb Db,
    ILocalizationService Texts);

/// <summary>
/// What the windows of the recycling plant and of the toy factory have in common: one recipe, and the offer of the next level.
/// </summary>
public abstract class RecyclingWindowModel : WorkshopWindowModel
{
    const int EventCoinId = 2032;

    readonly KeyObject _building;
    readonly RecyclingServices _services;

    /// <summary>
    /// Runs before the body of a subclass constructor, so nothing here may read Contents or call
    /// TryEmpty. Both are reached only by a click on the upgrade button.
    /// </summary>
    protected RecyclingWindowModel(KeyObject building, RecyclingServices services) : base(building, services.Map, services.Texts, services.Overlay)
    {
        _building = building;
        _services = services;
        // Has to be set before ShowUpgrade runs, which compares this recipe with that of the next
        // level.
        Recipe = RecipeOf(building.Entity);
        // The pattern also fails when there is no recipe at all or when it yields nothing. The
        // window then has neither recipe rows nor counters, but can still offer the upgrade. Of
        // several inputs or outputs, only the first is shown.
        if (Recipe is { RequirementItems: [var input, ..], DropItems: [var output, ..] }) ShowRecipe(input, output);
        else Log.Error("_requireItems empty - check db recycling event");

        var next = building.Entity.GetUpgrade();
        // A missing store page, or a page without the next level, gives null, and the upgrade
        // block is not switched on.
        var offer = services.Db.GetEntitiesById(GameConst.ITEM_SHORTAGE_STORE_ID)?.Get<StorePage>()?.Items.Find(item => item.GoodsGameItem == next);
        if (offer is not null) ShowUpgrade(offer);
    }

    public ObservableCollection<RewardElementModel> ItemFrom { get; } = new();
    public ObservableCollection<RewardElementModel> ItemTo { get; } = new();
    public ObservableBool UpgradeBlockVisibility { get; } = new();
    public ObservableLines<ImprovementsItemModel> BuildingParameters { get; } = new();
    public UiViewTextIconTextButtonModel UpgradeButton { get; } = new();

    protected OrderData? Recipe { get; }
    protected IMessageService Messages => _services.Buildings.Messages;
    protected ILocalizationService Texts => _services.Texts;

    /// <summary>The name of the question before an upgrade, for the analytics.</summary>
    protected abstract string AnalyticWindowName { get; }

    /// <summary>What the player gets when the building is emptied. Goods that depend on chance do not count.</summary>
    protected abstract List<IInventoryItem> Contents { get; }

    /// <summary>Gives the contents to the player. False when there is no room: the player is told so, and the work goes on.</summary>
    protected abstract bool TryEmpty();

    static OrderData? RecipeOf(Entity building) => building.GetRecipe() is { } recipe ? new(recipe) : null;

    void ShowRecipe(IInventoryItem input, IInventoryItem output)
    {
        ItemFrom.Add(new RewardElementModel().Setup(input.Entity, input.Count, Texts, Messages));
        ItemTo.Add(new RewardElementModel().Setup(output.Entity, output.Count, Texts, Messages));
        Counters.Add(_services.Panels.Of(input.Entity.Id));
        // The counter for this coin is added only while the database has an entity for it.
        if (_services.Db.GetEntitiesById(EventCoinId) is not null)
            Counters.Add(_services.Panels.Of(EventCoinId, () => Messages.SendMessage(new OpenBankWindowMessage(BankPageType.Event))));
        Counters.Add(_services.Panels.Hard());
    }

    void ShowUpgrade(StorePage.StorePageItem offer)
    {
        UpgradeBlockVisibility.Value = true;
        UpgradeButton.SetPrice(offer.CurrencyGameItem, offer.Count, Texts);
        UpgradeButton.Setup(() => AskAndUpgrade(offer));
        // The button is already set up here, so a level without a comparable recipe can still be
        // bought, just without the comparison.
        if (Recipe is not { DropItems: [var now, ..] } || RecipeOf(offer.GoodsGameItem) is not { DropItems: [var then, ..] } next) return;

        ImprovementsItemModel[] lines =
        [
            Line("text_event_factory_param_output", now.Entity.GetPicture(), Texts.LocalizeCount(now.Count), Texts.LocalizeCount(then.Count)),
            Line(
                "text_event_factory_param_time",
                Assets.Picture("thing_time"),
                Texts.LocalizeTimeWithoutZeros(Recipe.Interval),
                Texts.LocalizeTimeWithoutZeros(next.Interval)),
        ];
        // Compares the finished texts, so a value that reads the same before and after gets no
        // line. If the output goes from 2 to 3 and the time stays equal, only the output is
        // listed.
        BuildingParameters.Value = Array.FindAll(lines, line => line.CurrentValue != line.NextValue);

        ImprovementsItemModel Line(string key, Picture? icon, string before, string after) => new(Texts.Localize(key), icon, before, after, Palette.Good);
    }

    void AskAndUpgrade(StorePage.StorePageItem offer)
    {
        if (Contents.Count == 0)
        {
            Upgrade(offer);
            return;
        }

        Messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            Texts.Localize("text_event_prod_in_progress_upgrade"),
            new(Texts.Localize(GameConst.BTN_OK), () => Upgrade(offer)),
            new(),
            AnalyticWindowName));
    }

    /// <summary>Upgrades the building. Everything that could refuse the upgrade is checked before the work in the building is ended.</summary>
    void Upgrade(StorePage.StorePageItem offer)
    {
        if (!_services.Buildings.Till.Check(GetCostBeyondContents(offer), CloseWindow)) return;
        if (_services.Limit.FindLack(offer.GoodsGameItem, replaced: _building.Entity) is { } lack)
        {
            Messages.SendMessage(new LimitedConsumptionMessage(lack, CloseWindow, null));
            return;
        }

        // The order matters: the goods from the building help to pay, so they must reach the
        // player before the purchase. If there is no room for them, TryBuy is not called and the
        // window stays open.
        if (TryEmpty() && _services.Upgrades.TryBuy(offer, GameConst.ITEM_SHORTAGE_STORE_ID, _building, CloseWindow)) CloseWindow();
    }

    /// <summary>
    /// Takes what the building holds off the cost, because Upgrade hands it over before buying. For
    /// a cost of 5 planks and 300 coins with 3 planks inside, 2 planks and 300 coins are left to
    /// check. With 5 or more planks inside, planks drop out.
    /// </summary>
    List<IInventoryItem> GetCostBeyondContents(StorePage.StorePageItem offer)
    {
        var contents = Contents;
        var cost = offer.GoodsGameItem.GetConstructionItems();
        // The price joins the materials before the grouping, so an item that occurs in both is
        // checked as one sum.
        cost.Add(new InventoryItem(offer.CurrencyGameItem, offer.Count));
        return
        [
            .. from line in cost
               group line.Count by line.Entity into same
               let count = same.Sum() - contents.Where(item => item.Entity == same.Key).Sum(item => item.Count)
               where count > 0
               select new InventoryItem(same.Key, count),
        ];
    }
}

public abstract class RecyclingWindow : WorkshopWindow
{
    public readonly TextButton UpgradeButton = Buttons.Blue("btn_upgrade");

    readonly RewardRow _itemFrom = new(iconSize: 52, isLine: true);
    readonly RewardRow _itemTo = new(iconSize: 52, isLine: true);
    readonly LineList<ImprovementsItemModel, ImprovementsItemView> _parameters = new(() => new(), (view, line) => view.Show(line));
    readonly Row _upgradeBlock;

    /// <param name="recipeKey">the key of the text that describes the recipe</param>
    protected RecyclingWindow(string recipeKey)
    {
        var arrow = new Image(Assets.Picture("symbol_forward")) { Size = new(28), Tint = Palette.SecondInk };
        var recipe = new Row(_itemFrom, arrow, _itemTo) { Spacing = 20, Align = Corner.Middle };
        var words = Labels.Second(recipeKey, TextAlign.Centre);
        Building.Add(new Column(recipe, words) { Surface = Backgrounds.Well(), Padding = 12, Spacing = 4, Stretch = true });

        var about = Labels.Body("text_event_factory_upgrade_desc");
        // Building is 380 wide, which makes this 360. Together with the block's padding of 20, the
        // text ends where the building's column ends.
        about.Width = Building.Width - 20;
        UpgradeButton.MinSize = new(300, 72);
        _upgradeBlock = new(about, new Box(_parameters) { Grow = 1, Stretch = true }, UpgradeButton)
        {
            Surface = Backgrounds.Row(), Padding = new(20, 12), Spacing = 32,
        };
        Body.Add(_upgradeBlock);
    }

    /// <summary>
    /// The cast picks the overload of the base class. Without it, this method would call itself
    /// without end.
    /// </summary>
    public IZCBinder[] BindersOf(RecyclingWindowModel model) =>
    [
        .. BindersOf((WorkshopWindowModel)model),
        _itemFrom.BinderOf(model.ItemFrom),
        _itemTo.BinderOf(model.ItemTo),
        new BoolBinder(model.UpgradeBlockVisibility, _upgradeBlock),
        _parameters.BinderOf(model.BuildingParameters),
        new UiViewButtonBinder().Setup(model.UpgradeButton, UpgradeButton),
    ];
}

namespace Ostrevia.Game;

/// <summary>The services that all reward scenes need.</summary>
public sealed record RewardSceneServices(
    ILocalizationService Texts,
    IMessageService Messages,
    IWindowQueueController Windows,
    IDropViewService Drops,
    IQualityService Quality,
    IVisitServiceProvider Visits,
    GameState State);

/// <summary>
/// The model of a window that celebrates what the player has already received. It pays nothing: claiming only lets the icons fly.
/// </summary>
public abstract class RewardSceneModel : WindowModel, ISubscribing
{
    IReadOnlyList<IInventoryItem> _items = [];

    protected RewardSceneModel(RewardSceneServices services)
    {
        Services = services;
        AdvancedAnimations = services.Quality.IsAdvancedAnimations;
        SkipButtonVisibility = !services.State.TutorialIsActive;
        ButtonOk.Setup(Claim);
        ToWarehouseButton.Setup(GoToWarehouse);
    }

    public ObservableCollection<ItemModel> RewardCollection { get; } = new();

    /// <summary>The rewards that cross the screen. Each assignment plays the scene from the beginning.</summary>
    public ObservableAnnoyingValue<IReadOnlyList<SlideAnimationElement>> Slides { get; } = new([]);

    public UIViewButtonReceiver ButtonOk { get; } = new();
    public UiViewTextButtonModel ToWarehouseButton { get; } = new();

    /// <summary>
    /// Whether the claim button shines. Nothing in the game sets this value: lessons use <see cref="RewardSceneWindow.ButtonAnimation"/>
    /// instead.
    /// </summary>
    public ObservableBool ButtonAnimation { get; } = new();

    /// <summary>Whether no other window lies above this one.</summary>
    public ObservableBool IsOnTop { get; } = new(true);

    /// <summary>Whether the scene is decorated with things that glitter.</summary>
    public bool AdvancedAnimations { get; }

    /// <summary>Whether the button that leads to the warehouse is shown. It is never shown during a visit.</summary>
    public virtual bool ToWarehouseButtonVisibility => !Services.Visits.IsVisiting;

    public bool SkipButtonVisibility { get; protected init; }

    protected RewardSceneServices Services { get; }

    public virtual void Subscribe() => Services.Windows.OnWindowActivated += OnWindowActivated;

    public void Unsubscribe() => Services.Windows.OnWindowActivated -= OnWindowActivated;

    public override void Close() => Claim(null);

    protected void SetupRewards(IReadOnlyList<IInventoryItem> items)
    {
        var texts = Services.Texts;
        _items = items;
        ToWarehouseButton.NameStorageOf(items.Select(item => item.Entity), texts);
        RewardCollection.Clear();
        foreach (var item in items)
        {
            var cell = new ItemModel().Setup(item.Entity, item.Count, texts, Services.Messages);
            cell.HasInfoSign.Value = true;
            cell.Icon.Value = Assets.Picture(item.Entity.GetSpriteResourceNameArt());
            RewardCollection.Add(cell);
        }

        Slides.Value =
        [
            .. items.Select(item =>
                new SlideAnimationElement(item.Entity, item.Entity.LocalizeName(texts), texts.LocalizeCount(item.Count), item.Entity.LocalizeRarity(texts))),
        ];
    }

    protected virtual void GoToWarehouse()
    {
        CloseWindow();
        Services.Messages.OpenStorageOf(_items.Select(item => item.Entity));
    }

    void Claim(Button? button)
    {
        Services.Drops.WindowDropAsWorld(button, _items.ConvertToListDropInfo());
        CloseWindow();
    }

    void OnWindowActivated(IWindowViewData top) => IsOnTop.Value = top.GetModel() == this;
}

public abstract class RewardSceneViewModel<TModel, TView> : ZCViewBinder<TModel, TView>
    where TModel : RewardSceneModel
    where TView : RewardSceneWindow
{
    public override void Unbind()
    {
        base.Unbind();
        View.Stop();
    }

    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.IsRich = Model.AdvancedAnimations;
        View.CanSkip = Model.SkipButtonVisibility;
        View.Result.ToWarehouseButton.Active = Model.ToWarehouseButtonVisibility;
        return
        [
            View.Result.BinderOf(Model.RewardCollection),
            new ButtonBinder(View.ButtonOk, Model.ButtonOk),
            new UiViewButtonBinder().Setup(Model.ToWarehouseButton, View.Result.ToWarehouseButton),
            new AnimatedWhileBinder(Model.ButtonAnimation, View.ButtonAnimation),
            new ValueBinder<bool>(Model.IsOnTop, View.SetOnTop),
            new ValueBinder<IReadOnlyList<SlideAnimationElement>>(Model.Slides, View.Play),
        ];
    }
}

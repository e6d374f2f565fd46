namespace Ostrevia.Game;

/// <summary>Shows what the city has earned while the player was away. The window itself pays nothing.</summary>
/// <param name="onClose">pays, without a bonus, what was not paid yet; is called whenever the window closes</param>
public sealed class WelcomeBackWindowModel(Action onClose) : WindowModel
{
    public ObservableCollection<WelcomeBackCardMultiItemsModel> Cards { get; } = new();

    /// <summary>Whether there is room for two cards. The room stays when one of them is taken.</summary>
    public ObservableBool IsWide { get; } = new();

    public void Show(IEnumerable<WelcomeBackCardMultiItemsModel> cards)
    {
        Cards.Clear();
        foreach (var card in cards) Cards.Add(card);
        IsWide.Value |= Cards.CollectionElements.Count > 1;
    }

    public override void CloseWindow()
    {
        onClose();
        base.CloseWindow();
    }
}

public sealed class WelcomeBackWindow : WindowView
{
    const float Narrow = 720, Wide = 1220;

    public readonly PoolViewProvider<WelcomeBackCardMultiItemsView> Cards;
    public readonly TextButton GetButton = Buttons.Orange(GameConst.BTN_OK);

    public WelcomeBackWindow() : base(Frames.Popup("text_welcome_back", Wide))
    {
        var cards = new Row { Spacing = 24, Align = Corner.Middle, Stretch = true };
        Cards = new(cards, () => new WelcomeBackCardMultiItemsView());
        GetButton.MinSize = new(320, 72);
        Body.Add(Labels.Body("text_welcome_back_desc", TextAlign.Centre), cards, new Row(GetButton) { Align = Corner.Middle });
    }

    public void MakeRoom(bool isWide) => Body.Width = isWide ? Wide : Narrow;
}

public sealed class WelcomeBackWindowViewModel : ZCViewBinder<WelcomeBackWindowModel, WelcomeBackWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<bool>(Model.IsWide, View.MakeRoom),
        new ButtonBinder(View.GetButton, Model.CloseReceiver),
        new ViewBinder<WelcomeBackCardMultiItemsModel, WelcomeBackCardMultiItemsView, WelcomeBackCardMultiItemsViewModel>(Model.Cards, View.Cards),
    ];
}

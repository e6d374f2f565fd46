/*
 * Holds what the offers of the premium track share: texts and pictures that subclasses fill in, a
 * buy button, and a watch on the pass. Between Subscribe and Unsubscribe, a change of premium or
 * of the running passes leads to CloseWhenOver, which decides whether to close. The window base
 * lays out the scene, and subclasses add their goods to it.
 */
namespace Ostrevia.Game;

/// <summary>The base of windows that offer the premium track. They close when the player has the track, or when the pass is over.</summary>
public abstract class BattlePassOfferModel : WindowModel, ISubscribing
{
    readonly IBattlePass _pass;
    readonly IBattlePassService _passes;
    readonly ILocalizationService _texts;
    /// <summary>
    /// Kept in a field because Unsubscribe has to remove the same observer that Subscribe added.
    /// </summary>
    readonly BoolZCObserver _onPremium;

    protected BattlePassOfferModel(IBattlePass pass, IBattlePassService passes, ILocalizationService texts)
    {
        _pass = pass;
        _passes = passes;
        _texts = texts;
        _onPremium = new(_ => CloseWhenOver());
    }

    public string Caption { get; protected init; } = "";
    public string Description { get; protected init; } = "";
    public AdWindowBackgroundType Background { get; protected init; }
    public Picture? Icon { get; protected init; }

    public void Subscribe()
    {
        _pass.HavePremium.AddObserver(_onPremium);
        _passes.OnBattlePassesChange += CloseWhenOver;
    }

    public void Unsubscribe()
    {
        _pass.HavePremium.RemoveObserver(_onPremium);
        _passes.OnBattlePassesChange -= CloseWhenOver;
    }

    /// <summary>
    /// A null product gives a button without a price, whose tap closes the window and buys nothing.
    /// </summary>
    protected UiViewTextButtonModel MakeBuyButton(BattlePassBillingProductContainer? product)
    {
        return PremiumButton.WithPrice(product?.Price, Buy, _texts);

        void Buy()
        {
            // The window closes before the purchase starts, so the offer is not left open during
            // it.
            CloseWindow();
            product?.Buy();
        }
    }

    void CloseWhenOver()
    {
        // The list also changes when some other pass starts or ends. This pass is then still in
        // it, and the window stays. A pass removed silently raises no event, so it is noticed only
        // at the next change.
        if (_pass.HavePremium.Value || !_passes.BattlePasses.Contains(_pass)) CloseWindow();
    }
}

/// <summary>Shows a painted scene with the picture of the offer on its left, and the text below it.</summary>
public abstract class BattlePassOfferWindow : WindowView
{
    readonly Image _background = new() { KeepsProportions = false, Inset = 0 };
    readonly Image _art = new();
    readonly Label _description = Labels.Body(align: TextAlign.Centre);

    protected BattlePassOfferWindow(float width, float sceneHeight, float artSize) : base(Frames.Popup(width: width))
    {
        // The negative inset puts the mount outside the picture, except for an overlap of 1. A
        // mount 10 wide would get an inset of -9.
        _background.Add(new View { Inset = -Backgrounds.MountWidth + 1, Surface = Backgrounds.Mount });
        _art.Size = new(artSize);
        var atTheEdge = new Box(_art) { Height = sceneHeight, Align = Corner.Bottom };
        Scene = new Row(_background, atTheEdge) { Height = sceneHeight, Padding = new(28, 0), Spacing = 20 };
        Body.Add(Scene, _description);
    }

    /// <summary>
    /// Already holds the background and the art, so what a subclass adds comes after the art.
    /// </summary>
    protected Row Scene { get; }

    public void Show(BattlePassOfferModel offer)
    {
        Title.Text = offer.Caption;
        _description.Text = offer.Description;
        _background.Picture = Assets.Picture(OffersBackgrounds.GetTeaserBackground(offer.Background));
        _art.ShowOrHide(offer.Icon);
    }
}

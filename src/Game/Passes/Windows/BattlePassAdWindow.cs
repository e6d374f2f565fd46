/*
 * Fills the common offer window with one product, one button and a picture of the pass. The model
 * takes texts and pictures from the entity's offer, and the base class handles buying and closing.
 */
namespace Ostrevia.Game;

/// <summary>Sells the premium track alone. <see cref="BattlePassAdTripleWindowModel"/> sells it together with a pack.</summary>
public sealed class BattlePassAdWindowModel : BattlePassOfferModel
{
    public BattlePassAdWindowModel(IBattlePass pass, IBattlePassService passes, ILocalizationService texts) : base(pass, passes, texts)
    {
        // The entity must have this behavior, because it is read without a check.
        var offer = pass.BattlePassEntity.Get<BattlePassAdMetaBeh>()!;
        Caption = texts.Localize(offer.NameKey);
        Description = texts.Localize(offer.DescKey);
        Background = offer.ArtBack;
        Icon = Assets.Picture(offer.ArtLeft);
        PassIcon = Assets.Picture(offer.ArtPass);
        // Without a product the button is still made, with no price, and a tap only closes the
        // window. The window with three packs drops such entries instead.
        Button = MakeBuyButton(pass.GetProductContainer(offer.InApp));
    }

    public Picture? PassIcon { get; }
    public UiViewTextButtonModel Button { get; }
}

public sealed class BattlePassAdWindow : BattlePassOfferWindow
{
    public readonly Image PassIcon = new() { Size = new(200) };
    public readonly TextButton Button = Buttons.Green();

    public BattlePassAdWindow() : base(width: 960, sceneHeight: 440, artSize: 300)
    {
        Scene.Add(PassIcon);
        Button.MinSize = new(320, 72);
        // The base constructor has already filled Body, so the button lands below the scene and
        // the description.
        Body.Add(new Box(Button));
    }
}

public sealed class BattlePassAdWindowViewModel : ZCViewBinder<BattlePassAdWindowModel, BattlePassAdWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        View.PassIcon.ShowOrHide(Model.PassIcon);
        return [new UiViewButtonBinder().Setup(Model.Button, View.Button)];
    }
}

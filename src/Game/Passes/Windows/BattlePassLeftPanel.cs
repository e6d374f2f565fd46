/*
 * Describes the two tracks of a pass and shows them in a column with the token count between them.
 * The model localizes the texts once but passes on the pass's own observables, so the view model's
 * binders follow tokens and premium as they change. BattlePassTracks decides through its layout
 * which track comes first.
 */
namespace Ostrevia.Game;

/// <summary>The kinds of passes. They differ in which track stands on top, which levels look special, and how the levels show progress.</summary>
public enum PassLayout { Mastery, Event, Race }

/// <summary>The keys of the texts about the two tracks of a pass, and how its levels look.</summary>
public sealed record BattlePassTracks(
    string PremiumName = "text_event_premium",
    string PremiumDescription = "text_event_premium_pass_desc",
    string FreeName = "text_event_basic",
    PassLayout Layout = PassLayout.Event)
{
    /// <summary>
    /// Only a race puts the free track first. The panel does this by reversing its column.
    /// </summary>
    public bool IsFreeOnTop => Layout is PassLayout.Race;
}

/// <summary>
/// The panel to the left of the levels of a pass. It shows the two tracks and the player's tokens, and offers the premium track.
/// </summary>
public sealed class BattlePassLeftPanelModel(IBattlePass pass, BattlePassTracks tracks, ILocalizationService texts, IMessageService messages)
{
    public string PremiumName { get; } = texts.Localize(tracks.PremiumName);
    public string PremiumDescription { get; } = texts.Localize(tracks.PremiumDescription);
    public string FreeName { get; } = texts.Localize(tracks.FreeName);
    public bool IsFreeOnTop => tracks.IsFreeOnTop;
    /// <summary>
    /// Chosen by the id of the pass and not by the layout, so two passes with the same layout can
    /// have different icons.
    /// </summary>
    public BattlePassIcons Icons { get; } = BattlePassIcons.Of(pass.BattlePassEntity.Id);
    public Picture? TokenIcon => pass.ViewTokenEntity.GetPicture();
    /// <summary>
    /// The same observable that the pass updates, not a copy, which keeps the count in the panel
    /// current.
    /// </summary>
    public ObservableInt TokenCount => pass.ViewTokenCount;
    public ObservableBool HavePremium => pass.HavePremium;
    public UiViewTextButtonModel BuyPremiumButton { get; } = PremiumButton.Of(pass, texts, messages);
}

public sealed class BattlePassLeftPanel : Column
{
    public readonly Label TokenCount = new("", new(44, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    public readonly TextButton BuyPremiumButton = Buttons.Green();

    readonly Image _tokenIcon = new() { Size = new(60) };
    readonly Image _premiumIcon = new() { Size = new(72) };
    readonly Image _freeIcon = new() { Size = new(132) };
    readonly Label _premiumName = Labels.Heading();
    readonly Label _premiumDescription = Labels.Body(align: TextAlign.Centre);
    readonly Label _freeName = Labels.Heading(align: TextAlign.Centre);
    /// <summary>
    /// Stands in for the buy button once the track is owned.
    /// </summary>
    readonly Row _owned = new(new DoneMark(), Labels.Value("text_premium_owned")) { Spacing = 12, Height = 72, Align = Corner.Middle };

    /// <summary>
    /// Builds the column in the order premium, tokens, free. Sizes and gaps come from
    /// RewardsCardView, so a change there also moves this panel.
    /// </summary>
    public BattlePassLeftPanel()
    {
        Width = 350;
        Spacing = RewardsCardView.Gap;
        Padding = new(0, 0, 0, RewardsCardView.BarRoom);
        Stretch = true;
        // The description takes the spare height, which pushes the button or the owned mark to the
        // bottom of the track.
        _premiumDescription.Grow = 1;
        var heading = new Row(_premiumIcon, _premiumName) { Spacing = 12, Align = Corner.Middle };
        Add(Track(Backgrounds.Amber(30), heading, _premiumDescription, BuyPremiumButton, _owned));
        Add(new Row(_tokenIcon, TokenCount) { Surface = Backgrounds.Plate(30), Height = RewardsCardView.LineHeight, Spacing = 14, Align = Corner.Middle });
        Add(Track(Backgrounds.Paper(30), new Box(_freeIcon), _freeName));
    }

    /// <summary>
    /// Keeps exactly one of the two active: true shows the owned mark and hides the button, false
    /// does the opposite.
    /// </summary>
    public bool HavePremium
    {
        set
        {
            BuyPremiumButton.Active = !value;
            _owned.Active = value;
        }
    }

    public void Show(BattlePassLeftPanelModel panel)
    {
        // For a race the order becomes free, tokens, premium. The token row stays in the middle
        // either way, so nothing has to be added again.
        Reversed = panel.IsFreeOnTop;
        _tokenIcon.Picture = panel.TokenIcon;
        _premiumIcon.Picture = Assets.Picture(panel.Icons.Premium);
        _freeIcon.Picture = Assets.Picture(panel.Icons.Regular);
        _premiumName.Text = panel.PremiumName;
        _premiumDescription.Text = panel.PremiumDescription;
        _freeName.Text = panel.FreeName;
    }

    /// <summary>
    /// Both tracks grow by the same share and have the same minimum height, so neither is favoured
    /// when there is room to spare.
    /// </summary>
    static Column Track(Picture surface, params ReadOnlySpan<View> parts) => new(parts)
    {
        Surface = surface, Grow = 1, MinSize = new(0, RewardsCardView.TrackHeight), Padding = 22, Spacing = 8, Stretch = true, Align = Corner.Middle,
    };
}

public sealed class BattlePassLeftPanelViewModel : ZCViewBinder<BattlePassLeftPanelModel, BattlePassLeftPanel>
{
    /// <summary>
    /// Show sets what stays fixed. The binders cover the button, the token count and the switch
    /// between button and owned mark.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new UiViewButtonBinder().Setup(Model.BuyPremiumButton, View.BuyPremiumButton),
            new IntBinder(Model.TokenCount, count => View.TokenCount.Text = count.Grouped()),
            new ValueBinder<bool>(Model.HavePremium, isOwned => View.HavePremium = isOwned),
        ];
    }
}

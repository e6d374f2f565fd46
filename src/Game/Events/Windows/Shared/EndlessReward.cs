/*
 * Shows a repeating reward with its progress, and lets the player claim it. The model copies
 * progress and claimability from the endless pass into observables whenever Refresh runs, and the
 * binders carry these values to the view. It does not subscribe to the pass itself, so its owner
 * has to call Refresh after tokens or premium change. The view switches between a note with
 * progress and button, and a locked note for players without premium.
 */
namespace Ostrevia.Game;

/// <summary>The reward that repeats after the last level of a pass. Only players with the premium track get it.</summary>
public sealed class EndlessRewardModel
{
    readonly IBattlePass _pass;
    readonly EndlessBattlePass _endless;
    readonly ILocalizationService _texts;

    /// <summary>
    /// The progress values are not filled here; they keep their initial values until the first
    /// Refresh.
    /// </summary>
    public EndlessRewardModel(IBattlePass pass, EndlessBattlePass endless, ILocalizationService texts, IMessageService messages)
    {
        _pass = pass;
        _endless = endless;
        _texts = texts;
        Reward = new ItemModel().Setup(endless.RewardItem, endless.RewardCount, texts, messages);
        ClaimButton.Setup(Claim);
    }

    public ItemModel Reward { get; }
    public Picture? TokenIcon => _pass.TokenEntity.GetPicture();
    /// <summary>
    /// This is the pass's own observable, so the view follows a purchase directly. CanClaim is a
    /// computed copy and changes only in Refresh.
    /// </summary>
    public ObservableBool HavePremium => _pass.HavePremium;
    public ObservableFloat Progress { get; } = new();
    public ObservableString ProgressText { get; } = new();
    public ObservableBool CanClaim { get; } = new();
    public UIViewButtonReceiver ClaimButton { get; } = new();

    /// <summary>
    /// Reads the current numbers anew each time, so repeated calls do no harm. Without premium,
    /// CanClaim is false even if a reward has been reached.
    /// </summary>
    public void Refresh()
    {
        Progress.Value = ProgressSliderModel.PartOfWay(_endless.CurrentProgress, 0, _endless.Price);
        ProgressText.Value = $"{_texts.LocalizeCount(_endless.CurrentProgress)}/{_texts.LocalizeCount(_endless.Price)}";
        CanClaim.Value = HavePremium.Value && _endless.HaveNewReward();
    }

    void Claim()
    {
        // Collecting changes what the pass reports, so the bar, the text and the button are read
        // again right afterwards.
        _pass.CollectEndlessRewards();
        Refresh();
    }
}

public sealed class EndlessRewardView : Column
{
    public readonly ItemCell Reward = new(zoom: 1.6f);
    public readonly Image TokenIcon = new() { Size = new(48) };
    public readonly ProgressBar Progress = new(BarColour.Amber) { Grow = 1 };
    public readonly TextButton ClaimButton = Buttons.Blue(GameConst.BTN_CLAIM);

    readonly Column _open;
    readonly Column _locked;

    public EndlessRewardView()
    {
        Surface = Festive.Card(FestiveColour.Violet);
        Width = 330;
        Padding = new(16, 26, 16, 16);
        Spacing = 16;
        Stretch = true;
        var caption = new KeyLabel("text_event_endless_reward", Bars.Text(34) with { Wraps = true });
        _open = Note(new Row(TokenIcon, Progress) { Spacing = 8 }, ClaimButton);
        _locked = Note(
            new Box(new Image(Assets.Picture("thing_lock")) { Size = new(72) }),
            Labels.Body("text_event_endless_reward_no_bp_desc", TextAlign.Centre));
        // Both notes are added here, and the HavePremium setter then keeps exactly one of them
        // active.
        Add(caption, new Box(Reward) { Grow = 1 }, _open, _locked);
    }

    public bool HavePremium
    {
        set
        {
            _open.Active = value;
            _locked.Active = !value;
        }
    }

    public bool CanClaim
    {
        set
        {
            // The button is hidden rather than greyed out while there is nothing to claim, and the
            // bar turns from amber to green when there is. Since the button is inside _open, it
            // also disappears with that note when premium is missing.
            ClaimButton.Active = value;
            Progress.Filling = Bars.Fill(value ? BarColour.Green : BarColour.Amber);
        }
    }

    static Column Note(params ReadOnlySpan<View> parts) => new(parts) { Surface = Backgrounds.Paper(22), Padding = 18, Spacing = 12, Stretch = true };
}

public sealed class EndlessRewardViewModel : ZCViewBinder<EndlessRewardModel, EndlessRewardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The icon is set once when the binders are created; the other values below come through
        // binders.
        View.TokenIcon.Picture = Model.TokenIcon;
        return
        [
            new ItemBinder().Setup(Model.Reward, View.Reward),
            new ValueBinder<bool>(Model.HavePremium, isOwned => View.HavePremium = isOwned),
            new ValueBinder<bool>(Model.CanClaim, canClaim => View.CanClaim = canClaim),
            new SliderBinder(Model.Progress, View.Progress),
            new StringBinder(Model.ProgressText, View.Progress.Text),
            new ButtonBinder(View.ClaimButton, Model.ClaimButton),
        ];
    }
}

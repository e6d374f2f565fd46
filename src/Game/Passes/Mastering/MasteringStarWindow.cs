/*
 * Shows a star of a mastery pass in a window and then sends its picture to a counter on the main
 * screen. The controller builds the model with a kind that supplies text, icons and counter, and
 * the view model copies the fixed values and binds the changing ones. Closing goes through Close,
 * which raises IsStarFlying to hide the frame and hands AnimationContent to the flight.
 * OnStarArrived then ends the window. The redirect button calls CloseWindow itself, so no star
 * flies, and asks by message for the pass to be opened.
 */
namespace Ostrevia.Game;

/// <summary>How the stars of a mastery pass are announced, and where the main screen counts them.</summary>
public sealed record MasteringStarKind(string DescriptionKey, string RegularIcon, string PremiumIcon, Func<IMainScreen, View?> Counter)
{
    /// <summary>
    /// The counter is a function because this instance is static and knows no main screen. It is
    /// called only when the star takes off, and may then return null.
    /// </summary>
    static readonly MasteringStarKind Flights = new(
        "text_mastery_star_recieve",
        "IconsClean/Compend_Regular_Icon",
        "IconsClean/Compend_Prem_Icon",
        hud => hud.MasteringTransform);

    static readonly MasteringStarKind Contracts = new(
        "text_contracts_mastery_star_receive",
        "ImagesSorted/Windows/CommercialBuildingWithOrderWindow/Ico_Mastering_Truck_Reg",
        "ImagesSorted/Windows/CommercialBuildingWithOrderWindow/Ico_Mastering_Truck_Prem",
        hud => hud.MasteringCargoTransform);

    /// <summary>Returns the kind of stars for a pass. Null when the pass is no mastery pass.</summary>
    public static MasteringStarKind? Of(int battlePassId) => battlePassId switch
    {
        GameConst.FLIGHTS_BATTLE_PASS => Flights,
        GameConst.CARGO_BATTLE_PASS => Contracts,
        _ => null,
    };
}

/// <summary>
/// Congratulates the player on a new star. The star flies to its counter before the window closes, unless the player goes straight to the pass.
/// </summary>
public sealed class MasteringStarWindowModel : WindowModel
{
    readonly MasteringStarKind _kind;
    readonly IMainScreen _hud;

    public MasteringStarWindowModel(
        MasteringStarWindowMessage star,
        MasteringStarKind kind,
        IBattlePassService passes,
        IMainScreen hud,
        IWindowQueueController queue,
        ILocalizationService texts,
        IMessageService messages)
    {
        _kind = kind;
        _hud = hud;
        Description = texts.Localize(kind.DescriptionKey);
        SubjectName = star.Entity.LocalizeName(texts);
        MasteringLevel = star.MasteringLevel;
        // A pass that is not running gives null here, which counts as not premium, so the regular
        // icon is used. The choice is made once and does not follow a later purchase.
        Icon = Assets.Picture(passes.GetBattlePass(star.BattlePassId)?.HavePremium.Value is true ? kind.PremiumIcon : kind.RegularIcon);
        ButtonRedirect.Setup(() =>
        {
            // Once the star flies the window is already on its way to closing, so a tap must not
            // also open the pass.
            if (IsStarFlying.Value) return;
            CloseWindow();
            // A contract star also closes the building's order window, if the queue has one,
            // before the pass is asked for. A flight star leaves other windows alone.
            if (star.BattlePassId == GameConst.CARGO_BATTLE_PASS) queue.GetWindowModel<CommercialBuildingWithOrderWindowModel>()?.CloseWindow();
            messages.SendMessage(new OpenBattlePassWindowMessage(star.BattlePassId));
        });
    }

    /// <summary>Raised when the star has arrived, and the window is about to close.</summary>
    public event Action? StarAnimationCompleted;

    public string Description { get; }

    /// <summary>The name of the destination or the building.</summary>
    public string SubjectName { get; }

    public int MasteringLevel { get; }
    public Picture? Icon { get; }
    public UIViewButtonReceiver ButtonRedirect { get; } = new();
    public ObservableBool OkButtonShineAnimation { get; } = new();
    public ObservableBool IsStarFlying { get; } = new();
    /// <summary>
    /// Bound to the star's image in the window. Without a view here, Close skips the flight.
    /// </summary>
    public UiViewRectTransformProvider IconTransformForAnimation { get; } = new();
    /// <summary>
    /// Stays null until Close finds both ends of the flight, and is set at most once.
    /// </summary>
    public ObservableValue<AnimationContent?> AnimationContent { get; } = new(null);

    /// <summary>
    /// Has to be called by whoever makes the model. The controller does so before queueing the
    /// window, and only when the window follows the tutorial.
    /// </summary>
    public void HighlightCongratulationButton() => OkButtonShineAnimation.Value = true;

    /// <summary>
    /// Starts the flight instead of closing at once. The window really closes in OnStarArrived,
    /// which the animation calls back, or which runs immediately when there is no icon view or no
    /// counter.
    /// </summary>
    public override void Close()
    {
        // The flag is never reset, so a second call does nothing and the star cannot start twice.
        // A model therefore serves for one showing.
        if (IsStarFlying.Value) return;
        IsStarFlying.Value = true;
        if (IconTransformForAnimation.View is { } from && _kind.Counter(_hud) is { } to) AnimationContent.Value = new(from, to, Icon, OnStarArrived);
        else OnStarArrived();
    }

    void OnStarArrived()
    {
        // Listeners are told first, while the window has not yet been closed.
        StarAnimationCompleted.CallEach();
        CloseWindow();
    }
}

public sealed class MasteringStarWindow : WindowView
{
    const float StarSize = 220;

    public readonly Image Star = new() { Size = new(StarSize) };
    public readonly TextButton ButtonOk = Buttons.Blue("btn_coongrats");
    public readonly TextButton ButtonRedirect = Buttons.Blue("btn_to_mastery");
    /// <summary>
    /// Made in the constructor, because it needs the finished button.
    /// </summary>
    public readonly UIAnimationShine OkButtonShine;
    public readonly UIAnimationArcMovement Flight;

    readonly Frame _frame;
    readonly Label _description = Labels.Body(align: TextAlign.Centre);
    readonly Label _subject = new("", new(36, TextWeight.Black) { Align = TextAlign.Centre });
    /// <summary>
    /// Has room for the highest mastery level. Show sets how many of the stars are reached.
    /// </summary>
    readonly Stars _stars = new(48, GameConst.MAX_MASTERING_LEVEL);

    public MasteringStarWindow() : this(Frames.Popup("text_congratulations")) { }

    /// <summary>
    /// Takes the frame as a parameter so that the base and the field share one object. IsStarAlone
    /// needs it later to fade the frame.
    /// </summary>
    MasteringStarWindow(Frame frame) : base(frame)
    {
        _frame = frame;
        var rays = new Spinner(Lights.Glory) { At = Corner.Middle, Size = new(330), Speed = -14, TakesTaps = false };
        Star.Add(Celebration.Glitter());
        ButtonOk.MinSize = ButtonRedirect.MinSize = new(280, 72);
        Body.Add(
            new Box(rays, Star) { Surface = Festive.Card(FestiveColour.Blue, rays: false), Height = 330 },
            new Column(_description, _subject, new Box(_stars)) { Spacing = 8, Stretch = true },
            new Row(ButtonRedirect, ButtonOk) { Spacing = 20, Align = Corner.Middle });
        OkButtonShine = new(ButtonOk);
        // The flying picture is added to the window and not to Body, so it stays visible when the
        // frame turns transparent. It starts inactive, which avoids a second star beside the one
        // on the card.
        Flight = new(Add(new Image { Size = new(StarSize), Active = false, TakesTaps = false }));
    }

    /// <summary>Whether only the star is visible, as it is while it flies.</summary>
    public bool IsStarAlone { set => _frame.Opacity = value ? 0 : 1; }

    /// <summary>
    /// Copies only what is fixed when the model is made. Flight and shine change later and go
    /// through binders.
    /// </summary>
    public void Show(MasteringStarWindowModel star)
    {
        Star.Picture = star.Icon;
        _description.Text = star.Description;
        _subject.Text = star.SubjectName;
        _stars.Count = star.MasteringLevel;
    }
}

public sealed class MasteringStarWindowViewModel : ZCViewBinder<MasteringStarWindowModel, MasteringStarWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new UiViewRectTransformBinder(Model.IconTransformForAnimation, View.Star),
            new ValueBinder<bool>(Model.IsStarFlying, isFlying => View.IsStarAlone = isFlying),
            new ValueBinder<AnimationContent?>(Model.AnimationContent, View.Flight),
            new AnimatedWhileBinder(Model.OkButtonShineAnimation, View.OkButtonShine),
            new ButtonBinder(View.ButtonOk, Model.CloseReceiver),
            new ButtonBinder(View.ButtonRedirect, Model.ButtonRedirect),
        ];
    }
}

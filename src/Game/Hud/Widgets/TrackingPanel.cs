/*
 * Runs a panel with two ways out: the flight window, and the truck contracts for players of a high
 * enough level. IsActive holds the whole open state, and the view model binds it to the paper's
 * animation and to an area button behind it. A click on that area closes the panel and is then
 * passed on to a plate under the pointer. SetLevel has to supply the player's level, which starts
 * at 0.
 */
namespace Ostrevia.Game;

/// <summary>Unfolds above the radar. While nothing is under way it leads to hangar and garage.</summary>
public sealed class TrackingPanelModel
{
    const int GarageLevel = 6;

    int _level;

    public TrackingPanelModel(IMessageService messages, ILocalizationService texts, RootCanvas root)
    {
        CloseBackgroundReceiver.Setup(() =>
        {
            // Closing has to come first. IsActive also drives the area button, and while that
            // button is active the search under the pointer could meet it instead of the plate.
            ClosePanel();
            PressPlateUnderPointer(root);
        });
        GoToHangarButtonReceiver.Setup(() => LeaveFor(messages, new OpenFlightWindowMessage()));
        GoToGarageButtonReceiver.Setup(() =>
        {
            // At level 5 a popup names level 6 and the panel stays open. At level 6 the panel
            // closes and the contract window is requested.
            if (_level >= GarageLevel) LeaveFor(messages, new OpenTruckContractWindowMessage());
            else messages.SendMessage(new OkPopupMessage(texts.LocalizeFormat("text_available_from_lvl", GarageLevel), "available_from_lvl"));
        });
    }

    public ObservableBool IsActive { get; } = new();
    public UIViewButtonReceiver CloseBackgroundReceiver { get; } = new();
    public UIViewButtonReceiver GoToHangarButtonReceiver { get; } = new();
    public UIViewButtonReceiver GoToGarageButtonReceiver { get; } = new();

    public void SetLevel(int level) => _level = level;

    /// <summary>Closes it when it is open.</summary>
    public void ShowPanel() => IsActive.Value = !IsActive.Value;

    public void ClosePanel() => IsActive.Value = false;

    /// <summary>Plates are seen through the panel's background, so the click that closes the panel was meant for them too.</summary>
    static void PressPlateUnderPointer(RootCanvas root)
    {
        // The node found may be a part inside a plate, so the loop climbs through the parents. It
        // ends at a plate or at null, and null presses nothing.
        Node? met = root.FindAt(root.Pointer.Position);
        while (met is not (null or BaseShieldView)) met = met.Parent;
        (met as BaseShieldView)?.Press();
    }

    void LeaveFor<TMessage>(IMessageService messages, TMessage window)
    {
        ClosePanel();
        messages.SendMessage(window);
    }
}

public sealed class TrackingPanelView : View
{
    public readonly Button CloseBackground = Buttons.Area();
    public readonly TextButton GoToHangarButton = Buttons.Green("btn_to_hangar", 58);
    public readonly TextButton GoToGarageButton = Buttons.Blue("btn_to_garage", 58);
    public readonly AnimatedVisibilityReceiver Animation;

    public TrackingPanelView()
    {
        var emptyState = new Column(Labels.Body("text_transport_radar_desc"), GoToHangarButton, GoToGarageButton) { Spacing = 16, Stretch = true };
        // The height above the screen's edge is the margin, the radar's size and a gap of 16.
        var paper = new Column(Labels.Heading("text_transport_radar_caption"), emptyState)
        {
            Surface = Backgrounds.Paper(30), Width = 420, Padding = 24, Spacing = 8, Stretch = true, Solid = true, Active = false,
            At = Corner.BottomLeft, Position = new(HudLook.Margin, HudLook.Margin + RadarWidgetView.RadarSize + 16),
        };
        Animation = new(paper, new UIAnimationBubble(paper));
        Inset = 0;
        CloseBackground.Inset = 0;
        Add(CloseBackground, paper);
    }
}

public sealed class TrackingPanelViewModel : ZCViewBinder<TrackingPanelModel, TrackingPanelView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.IsActive, View.CloseBackground),
        new BoolBinder(Model.IsActive, View.Animation),
        new ButtonBinder(View.CloseBackground, Model.CloseBackgroundReceiver),
        new ButtonBinder(View.GoToHangarButton, Model.GoToHangarButtonReceiver),
        new ButtonBinder(View.GoToGarageButton, Model.GoToGarageButtonReceiver),
    ];
}

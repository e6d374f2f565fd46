namespace Ostrevia.Game;

/// <summary>
/// Tells a returning player that flights have orders. The lesson begins in the open list of flights, which stays open. If the player closes the
/// list before the guide has spoken, the lesson comes when he opens the list again.
/// </summary>
public sealed class ContractTutorialForOldPlayers : BaseTutorial
{
    readonly TS_contract_tutorial_1_7_show_flights _lesson;

    public ContractTutorialForOldPlayers(ServiceContainer service) : this(service, new(service)) { }

    ContractTutorialForOldPlayers(ServiceContainer service, TS_contract_tutorial_1_7_show_flights lesson)
        : base(
            TutorialType.ContractTutorialForOldPlayers,
            "contract_tutorial_for_old_players",
            [new TS_contract_tutorial_wait_close_all_windows(service), lesson]) => _lesson = lesson;

    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.ContractTutorialForOldPlayersFinished |= _lesson.HasSpoken;
}

sealed class TS_contract_tutorial_wait_close_all_windows(ServiceContainer service) : WaitForCityStep(service, "contract_tutorial_wait_close_all_windows", new())
{
    protected override bool IsWindowInTheWay => Service.WindowQueueController.TopWindow?.GetModel() is not SelectFlightModel2;

    protected override void DoUpdate()
    {
        if (Service.WindowQueueController.HasWindowsInQueue) base.DoUpdate();
        else CanContinueTutorial = false;
    }
}

/// <summary>Lets the guide speak. If all flights are locked, there is no arrow.</summary>
sealed class TS_contract_tutorial_1_7_show_flights(ServiceContainer service) : WindowDialogStep<SelectFlightModel2>(
    service, "tutorial_1_7_show_flights", "text_tutorial_old_contract_flights", DialogService.DialogCharacterPosition.Right)
{
    public bool HasSpoken { get; private set; }

    protected override bool TalksAtTop => true;

    protected override void Show(SelectFlightModel2 model, WindowView view)
    {
        HasSpoken = true;
        if (((SelectFlightWindow2)view).Cards.Cards.FirstOrDefault(card => card.State is not FlightCardState.Disable) is not { } open) return;
        open.Attract();
        ArrowSetTarget(new(-100, 0));
        ArrowButton(ArrowType.Left, open);
        FinishOnMissClick();
    }
}

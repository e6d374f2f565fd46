namespace Ostrevia.Game;

/// <summary>Tells a returning player, in the open choice of flights, that flights have orders. The window stays open.</summary>
public sealed class ContractTutorialForOldPlayers(ServiceContainer service)
    : BaseTutorial(TutorialType.ContractTutorialForOldPlayers, "contract_tutorial_for_old_players",
    [
        new TS_contract_tutorial_wait_close_all_windows(service),
        new TS_contract_tutorial_1_7_show_flights(service),
    ])
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.ContractTutorialForOldPlayersFinished = true;
}

sealed class TS_contract_tutorial_wait_close_all_windows(ServiceContainer service) : WaitForCityStep(service, "contract_tutorial_wait_close_all_windows", new())
{
    protected override bool IsWindowInTheWay => Service.WindowQueueController.TopWindow?.GetModel() is not (null or SelectFlightModel2);
}

/// <summary>Where all flights are locked, the guide talks without an arrow.</summary>
sealed class TS_contract_tutorial_1_7_show_flights(ServiceContainer service) : WindowDialogStep<SelectFlightModel2>(
    service, "tutorial_1_7_show_flights", "text_tutorial_old_contract_flights", DialogService.DialogCharacterPosition.Right)
{
    protected override bool TalksAtTop => true;

    protected override void Show(SelectFlightModel2 model, WindowView view)
    {
        if (((SelectFlightWindow2)view).Cards.Cards.FirstOrDefault(card => card.State is not FlightCardState.Disable) is not { } open) return;
        open.Attract();
        ArrowSetTarget(new(-100, 0));
        ArrowButton(ArrowType.Left, open);
        FinishOnMissClick();
    }
}

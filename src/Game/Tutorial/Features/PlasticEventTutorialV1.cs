using static Ostrevia.Game.DialogService.DialogCharacterPosition;
using static Ostrevia.Game.PlasticEventTutorialV1;

namespace Ostrevia.Game;

/// <summary>
/// Explains the recycling festival. The player follows the plastic from a truck's trip through the recycling plant and a toy factory to the
/// pass of the event. The window with the pass stays open after the lesson.
/// </summary>
public sealed class PlasticEventTutorialV1(ServiceContainer service, ITransportSystem fleet, TutorialStart start)
    : BaseTutorial(TutorialType.PlasticEvent, "plastic_event",
    [
        new V1_TS_1_0_wait_close_all_windows(service, start),
        new V1_TS_1_1_event_tutorial_start(service) { Entrance = BaseTutorialStep.CalmEntrance },
        new V1_TS_1_2_event_tutorial_open_trips(service, fleet),
        new FactoryTapStep(service, "v1_1_3_event_tutorial_show_recycling", PlantId, "text_plastic_event_tutorial_show_recycling", Right),
        new WindowDialogStep<RecyclingPlantWindowModel>(
            service, "v1_1_4_event_tutorial_start_production", "text_plastic_event_tutorial_start_production", Right),
        new V1_TS_1_4_1_event_tutorial_recycling_click(service),
        new FactoryTapStep(service, "v1_1_5_event_tutorial_show_factory", ToyFactoryId, "text_plastic_event_tutorial_show_factory", Left),
        new WindowDialogStep<RecyclingToysFactoryWindowModel>(
            service, "v1_1_6_event_tutorial_start_production", "text_plastic_event_tutorial_start_toys_production", Right),
        new V1_TS_1_6_1_event_tutorial_production_click(service),
        new V1_TS_1_7_event_tutorial_finish(service, start.Event!),
    ])
{
    public const int PlantId = GameConst.RECYCLING_FACTORY_ID, ToyFactoryId = 1982;

    public static KeyObject? Find(ServiceContainer service, int buildingId) => service.MapObjectSystem.FindByEntityId(buildingId).FirstOrDefault();

    /// <summary>
    /// Notes that the lesson is finished. If the lesson has only waited for its beginning, nothing is noted, and the lesson comes again with
    /// the next festival.
    /// </summary>
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) =>
        profile.PlasticEventTutorialFinished |= CurrentStep is not V1_TS_1_0_wait_close_all_windows;
}

/// <summary>
/// Waits until the player has finished what he is doing. If the time of the festival runs out meanwhile, the step ends the lesson, because no
/// event finishes during a lesson.
/// </summary>
sealed class V1_TS_1_0_wait_close_all_windows(ServiceContainer service, TutorialStart start)
    : WaitForCityStep(service, "v1_1_0_wait_close_all_windows", start)
{
    readonly IGameEvent _festival = start.Event!;

    protected override void DoUpdate()
    {
        if (_festival.LeftTime.Value > 0) base.DoUpdate();
        else CanContinueTutorial = false;
    }
}

/// <summary>Gives the player waste and granules, so that he can start both factories in this lesson.</summary>
sealed class V1_TS_1_1_event_tutorial_start(ServiceContainer service) : BaseTutorialStep(service, "v1_1_1_event_tutorial_start")
{
    const int WasteId = 2005, WasteCount = 20, GranulesId = 2006;
    const float SecondsToDialog = 1;

    protected override void Exec()
    {
        Service.InventoryService.AddItem(WasteId, WasteCount, new TutorialContext());
        Service.InventoryService.AddItem(GranulesId, 1, new TutorialContext());
        ShowWhole(Find(Service, PlantId));
        After(SecondsToDialog, () => SayAndFinish("text_plastic_event_tutorial_start"));
    }
}

/// <summary>Shows the trip of the event, but does not send a truck.</summary>
sealed class V1_TS_1_2_event_tutorial_open_trips(ServiceContainer service, ITransportSystem fleet)
    : WindowDialogStep<SelectTenderModel>(service, "v1_1_2_event_tutorial_open_trips", "text_plastic_event_tutorial_open_trips", Right)
{
    const int TENDER_ID = 2008;

    protected override bool IsPossible => IdleTruck is not null;

    Transport? IdleTruck => fleet.GetTransports(TransportType.Truck).FirstOrDefault(truck => truck.IsFree);

    protected override void Exec() => Service.MessageService.SendMessage(new OpenSelectTruckContractWindowMessage(IdleTruck!));

    protected override void Show(SelectTenderModel model, WindowView view)
    {
        model.SelectTender(TENDER_ID, useArrow: false);
        OnFinish(model.CloseWindow);
    }
}

sealed class FactoryTapStep(ServiceContainer service, string stepName, int buildingId, string key, DialogService.DialogCharacterPosition position)
    : MapTapStep(service, stepName, secondsToArrow: 0.8f)
{
    const float SecondsToDialog = 0.5f;

    protected override KeyObject? Target => Find(Service, buildingId);

    protected override void Explain() => After(SecondsToDialog, () => Say(key, position));
}

/// <summary>
/// Lets the player start a factory, and shows how it begins to work. The step ends at once when there is no button to press, because the
/// factory is already working.
/// </summary>
abstract class FactoryButtonStep<TWindow>(ServiceContainer service, string stepName, int buildingId) : WindowButtonStep<TWindow>(service, stepName)
    where TWindow : RecyclingWindow
{
    const float SecondsToWatch = 1.5f;

    bool _isWatching;

    protected override void Exec()
    {
        base.Exec();
        OnFinish(() => Service.WindowQueueController.GetWindowViewData<TWindow>()?.GetModel().Close());
    }

    protected override void DoUpdate()
    {
        if (_isWatching) return;
        if (Window is { IsWindowVisible.Value: true } window && FindButton(window) is null) Finish();
        else base.DoUpdate();
    }

    protected override void PointAt(Button button)
    {
        Highlight(new UIAnimationShine(button));
        PointAtThisAlone(ArrowType.Down, button);
    }

    protected override void Press(Button button)
    {
        _isWatching = true;
        button.Press();
        After(SecondsToWatch, Finish);
    }

    protected override void OpenAgain()
    {
        if (Find(Service, buildingId) is { } factory) Service.ClickInstructionSystem.ClickByMapObject(factory);
    }
}

sealed class V1_TS_1_4_1_event_tutorial_recycling_click(ServiceContainer service)
    : FactoryButtonStep<RecyclingPlantWindow>(service, "v1_1_4_1_event_tutorial_recycling_click", PlantId)
{
    protected override Button? FindButton(RecyclingPlantWindow window) =>
        window.Cards.Find<SlotCardView>()?.ReadyToRecycleButton is { IsOn: true } button ? button : null;
}

sealed class V1_TS_1_6_1_event_tutorial_production_click(ServiceContainer service)
    : FactoryButtonStep<RecyclingToysFactoryWindow>(service, "v1_1_6_1_event_tutorial_production_click", ToyFactoryId)
{
    protected override Button? FindButton(RecyclingToysFactoryWindow window) => window.AddOneButton;
}

sealed class V1_TS_1_7_event_tutorial_finish(ServiceContainer service, IGameEvent gameEvent)
    : WindowDialogStep<PlasticEventWindowModel>(service, "v1_1_7_event_tutorial_finish", "text_plastic_event_tutorial_finish", Right)
{
    protected override void Exec() => Service.MessageService.SendMessage(new PlasticEventWindowMessage(gameEvent, EventWindowTab.BattlePass));
}

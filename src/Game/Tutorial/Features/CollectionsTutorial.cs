namespace Ostrevia.Game;

/// <summary>Waits until a collection is complete, and leads the player to it. At present only developers can start this tutorial.</summary>
public sealed class CollectionsTutorial(ServiceContainer service, Collection collection) : BaseTutorial(TutorialType.Collections, "collections_hard",
[
    new TS_8_0_wait_collection_ready(service, collection),
    new WaitForCityStep(service, "8_0_wait_close_all_windows", new()),
    new TS_8_2_focus_collections_button(service),
    new TS_8_3_show_collections_window(service, collection),
])
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.CollectionsTutorialFinished = true;
}

/// <summary>Waits until the collection is complete. Meanwhile the player can do what he likes.</summary>
sealed class TS_8_0_wait_collection_ready(ServiceContainer service, Collection collection) : BaseTutorialStep(service, "8_0_wait_collection_ready")
{
    protected override bool WaitsForPlayer => true;

    protected override void Exec() => Service.State.TutorialWaitsForWindows = true;

    protected override void DoUpdate()
    {
        if (collection.Completed) Finish();
    }
}

/// <summary>Lets the guide speak, and darkens everything but the button of the collections.</summary>
sealed class TS_8_2_focus_collections_button(ServiceContainer service) : BaseTutorialStep(service, "8_2_focus_collections_button")
{
    protected override bool WaitsForPlayer => true;

    protected override void Exec()
    {
        Say("text_collection_tutorial");
        Service.BlackoutService.ShowTarget(Service.Hud.View.OrdersWidget.OrdersButton, Click);
        OnFinish(Service.BlackoutService.Hide);
    }
}

sealed class TS_8_3_show_collections_window(ServiceContainer service, Collection collection) : BaseTutorialStep(service, "8_3_show_collections_window")
{
    protected override void Exec()
    {
        Service.MessageService.SendMessage(new CollectionsWindowMessage(collection.Entity.Id));
        Finish();
    }
}

namespace Ostrevia.Game;

/// <summary>Waits until a collection is complete, and leads the player to it. At present only developers can start this tutorial.</summary>
public sealed class CollectionsTutorial(ServiceContainer service, Collection collection)
    : BaseTutorial(TutorialType.Collections, "collections_hard", Steps(service, collection))
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.CollectionsTutorialFinished = true;

    static BaseTutorialStep[] Steps(ServiceContainer service, Collection collection)
    {
        var speech = new TS_8_1_show_orlena_collections(service);
        return
        [
            new TS_8_0_wait_collection_ready(service, collection),
            new WaitForCityStep(service, "8_0_wait_close_all_windows", new()),
            speech,
            new TS_8_2_focus_collections_button(service, speech),
            new TS_8_3_show_collections_window(service, collection),
        ];
    }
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

/// <summary>Lets the guide speak. Her words stay until the next step ends.</summary>
sealed class TS_8_1_show_orlena_collections(ServiceContainer service) : BaseTutorialStep(service, "8_1_show_orlena_collections")
{
    public IWindowViewData? Dialog { get; private set; }

    protected override void Exec()
    {
        Dialog = Service.DialogService.ShowDialog(new() { MessageLocalizationKey = "text_collection_tutorial" });
        Finish();
    }
}

/// <summary>Darkens everything but the button of the collections.</summary>
sealed class TS_8_2_focus_collections_button(ServiceContainer service, TS_8_1_show_orlena_collections speech)
    : BaseTutorialStep(service, "8_2_focus_collections_button")
{
    protected override bool WaitsForPlayer => true;

    protected override void Exec()
    {
        Service.BlackoutService.ShowTarget(Service.Hud.View.OrdersWidget.OrdersButton, Click);
        OnFinish(Service.BlackoutService.Hide);
        OnFinish(() => Service.DialogService.Hide(speech.Dialog));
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

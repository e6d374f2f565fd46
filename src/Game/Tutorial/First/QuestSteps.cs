using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

sealed class V7_TS_4_1_city_focus(ServiceContainer service) : BaseTutorialStep(service, "v7_4_1_city_focus")
{
    protected override void Exec()
    {
        FocusOn(Service.FindBuilding(CULTURE_BUILDING_TAG_ID));
        Service.TutorialZoomController.SmoothZoom(Service.TutorialZoomController.GetTutorialCameraZoom());
        Finish();
    }
}

/// <summary>
/// Shows the quests. A tap on the first quest opens the shop. Outside the tutorial, the quest would also show an arrow in the shop. Here the
/// next step shows its own arrow.
/// </summary>
sealed class V7_TS_4_2_orlena_first_quest(ServiceContainer service) : QuestRowStep(service, "v7_4_2_orlena_first_quest")
{
    protected override void Exec()
    {
        base.Exec();
        Service.Hud.ShowTwo();
        Service.Hud.ShowThree();
        Say("4_2_orlena_first_quest", DialogService.DialogCharacterPosition.Right);
    }

    protected override void Use(Button row)
    {
        HideDialog();
        V7_TS_4_3_click_on_quest_1.OpenShop(Service);
    }
}

/// <summary>Lets the player buy a diner.</summary>
sealed class V7_TS_4_3_click_on_quest_1(ServiceContainer service) : WindowButtonStep<ShopWindow>(service, "v7_4_3_click_on_quest_1")
{
    public static void OpenShop(ServiceContainer service) => service.MessageService.SendMessage(new ShowShopEntityMessage(service.GetEntity(DINER_ENTITY_ID)));

    protected override Button? FindButton(ShopWindow window)
    {
        List<ShopCardBigView> cards = [];
        window.FindAll(cards);
        return cards.Find(card => card is { IsOn: true, Content.IsLocked: false })?.BuyButton;
    }

    protected override void PointAt(Button button) => ArrowButton(ArrowType.Left, button);

    protected override void OpenAgain() => OpenShop(Service);
}

/// <summary>Lets the player put the diner down where the editor suggests it. The diner is then built within a second.</summary>
sealed class V7_TS_4_3_click_on_quest_2(ServiceContainer service) : ButtonStep(service, "v7_4_3_click_on_quest_2")
{
    protected override void Exec()
    {
        base.Exec();
        Service.SetTutorialConstructionTime(DINER_ENTITY_ID);
    }

    protected override Button? FindButton() => Service.Root.Find<BuildingHUDView>()?.Save is { IsOn: true } save ? save : null;

    protected override void PointAt(Button button) => PointAtThisAlone(ArrowType.Down, button);

    protected override void Retry() => GoBack();
}

/// <summary>Lets the player claim the quest, as soon as the diner is built.</summary>
sealed class V7_TS_4_5_quest_complete(ServiceContainer service) : QuestRowStep(service, "v7_4_5_quest_complete")
{
    protected override Button? FindButton() =>
        Service.HUDController.GetQuestModels() is [var first, ..] && first.Quest.IsCompleted() ? base.FindButton() : null;

    protected override void Use(Button row) => row.Press();
}

sealed class V7_TS_5_1_lvl_up(ServiceContainer service) : RewardSceneStep<AnimatedLevelWindow>(service, "v7_5_1_lvl_up")
{
    const float SecondsToClose = 0.5f;

    protected override void Exec()
    {
        base.Exec();
        Service.SetRealConstructionTime(DINER_ENTITY_ID);
    }

    protected override void PointAt(Button button)
    {
        Highlight(Window!.ButtonAnimation);
        ArrowSetTarget(new(-100, 0), new(600, 300));
        ArrowButton(ArrowType.Left, button);
    }

    protected override void Press(Button button)
    {
        button.Press();
        After(SecondsToClose, Finish);
    }
}

/// <summary>
/// Lets the player do what he likes. An arrow points at the quests, and the first one shines until he clicks it. The arrow comes back until he
/// has asked where a quest can be done.
/// </summary>
sealed class V7_TS_6_1_arrow_on_quests_1(ServiceContainer service) : BaseTutorialStep(service, "v7_6_1_arrow_on_quests")
{
    protected override void Exec()
    {
        Service.Hud.SetSoundButtonActive(false);
        Service.Hud.ShowAll();
        Service.FocusProvider.ClearTarget();
        PointAtQuests(Service);
        if (Service.Hud.View.QuestsWidget.Quests.FirstRow is { } row) ShineUntilClicked(row);
        Finish();
    }

    static void ShineUntilClicked(QuestMiniView row)
    {
        row.Animation.Show();
        row.Clicked += Stop;

        void Stop()
        {
            row.Clicked -= Stop;
            row.Animation.Hide();
        }
    }

    public static void PointAtQuests(ServiceContainer service) => service.AnnoyingArrowService.StartAnnoying(
        ArrowType.Left, () => service.ArrowServiceUtils.FindQuests(service.HUDController), service.ArrowService.Hide, startImmediately: true);
}

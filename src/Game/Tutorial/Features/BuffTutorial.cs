using static Ostrevia.Game.BuffTutorial;
using static Ostrevia.Game.DialogService.DialogCharacterPosition;

namespace Ostrevia.Game;

/// <summary>Gives the player a boost, lets him use it from the warehouse, and shows where he finds running boosts.</summary>
public sealed class BuffTutorial(ServiceContainer service, TutorialStart start) : BaseTutorial(TutorialType.Buffs, "buffs_hard",
[
    new WaitForCityStep(service, "20_0_wait_close_all_windows", start),
    new TS_20_0_prestart_actions(service),
    new TS_20_1_buff_storage_click(service) { Entrance = BaseTutorialStep.CalmEntrance },
    new TS_20_2_buff_click(service),
    new TS_20_3_buff_info(service),
    new TS_20_4_buff_window_open(service),
])
{
    public const int BUFF_ID = 1189;

    /// <summary>Whether the player can use the boost. He cannot while this boost or another one with the same effect is running.</summary>
    public static bool CanUseBuff(ServiceContainer service) => service.BuffSystem.GetSameEffectBuff(service.GetEntity(BUFF_ID)) is null;

    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.BuffsTutorialFinished = true;
}

sealed class TS_20_0_prestart_actions(ServiceContainer service) : BaseTutorialStep(service, "20_0_prestart_actions")
{
    protected override void Exec()
    {
        Service.Provide(BUFF_ID);
        Finish();
    }
}

/// <summary>
/// Points at the button of the warehouse in the menu. The dialog covers the menu, so the arrow appears only when the player has tapped the
/// dialog away.
/// </summary>
sealed class TS_20_1_buff_storage_click(ServiceContainer service) : WarehouseButtonStep(service, "20_1_buff_storage_click")
{
    protected override bool IsPossible => CanUseBuff(Service);

    protected override bool WaitsForPlayer => true;

    protected override void Exec()
    {
        base.Exec();
        SayMeanwhile("text_tutorial_buff_storage_click");
    }

    protected override Button? FindButton() => IsTalking ? null : base.FindButton();
}

sealed class TS_20_2_buff_click(ServiceContainer service) : WarehouseCardStep(service, "20_2_buff_click", BUFF_ID)
{
    protected override bool IsPossible => base.IsPossible && CanUseBuff(Service);

    protected override void Exec()
    {
        base.Exec();
        OnFinish(() => Warehouse?.CloseWindow());
    }
}

sealed class TS_20_3_buff_info(ServiceContainer service) : ButtonStep(service, "20_3_buff_info")
{
    BuffsWidgetView Widget => Service.Hud.View.BuffsWidget;

    protected override bool IsPossible => Service.BuffSystem.BuffsCount() > 0;

    protected override Button? FindButton() => Widget.BuffsButton;

    protected override void PointAt(Button button)
    {
        Say("text_tutorial_buff_info", Right);
        Highlight(Widget.AnimationShine);
        PointAtThisAlone(ArrowType.Left, button);
    }

    protected override void Press(Button button)
    {
        Finish();
        button.Press();
    }
}

sealed class TS_20_4_buff_window_open(ServiceContainer service)
    : WindowDialogStep<BuffsWindowModel>(service, "20_4_buff_window_open", "text_tutorial_buff_window_open", Right)
{
    protected override void Show(BuffsWindowModel model, WindowView view) => OnFinish(() => model.GetButtonAnimation.Value = true);
}

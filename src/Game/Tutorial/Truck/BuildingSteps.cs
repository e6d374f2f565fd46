using static Ostrevia.Game.DialogService;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Lets the player tap the block of land that he gets for free.</summary>
sealed class V2_TS_10_2_new_expansion_show(ServiceContainer service, TruckErrand errand) : BaseTutorialStep(service, "v2_10_2_new_expansion_show")
{
    const float SecondsToDialog = 0.8f, SecondsToArrow = 1.2f, AbovePadlock = 5;

    protected override bool IsPossible => Service.ExpansionsSystem.TryGetUpExpansionForBuying(out _);

    protected override void Exec()
    {
        var block = errand.ChooseLand();
        Service.FocusProvider.SetTarget(() => block.Centre);
        OnFinish(Service.FocusProvider.ClearTarget);
        KeepMarked(block);
        After(SecondsToDialog, () => Say("text_tutorial_free_expansion", DialogCharacterPosition.Right));
        After(SecondsToArrow, () => ArrowObject(block.Centre with { Y = AbovePadlock }));
    }

    protected override void Click()
    {
        Finish();
        Service.ExpansionsSystem.TryShowExpandWindow(errand.Land!.Value);
    }

    void KeepMarked(Expansion block)
    {
        Service.MarkerSystem.MarkWithCustomVfx(block.Centre, GroundHighlight.KeyOf((Expansion.Size, Expansion.Size)));
        After(GroundHighlight.Seconds, () => KeepMarked(block));
    }
}

/// <summary>Lets the player take the land, which is free during a tutorial.</summary>
sealed class V2_TS_10_3_expansion_click(ServiceContainer service, TruckErrand errand) : WindowButtonStep<ExpansionWindow>(service, "v2_10_3_expansion_click")
{
    protected override bool IsPossible => errand.Land is not null;

    protected override Button? FindButton(ExpansionWindow window) => window.SecondButton;

    protected override void PointAt(Button button)
    {
        Highlight(Window!.SecondButtonAnimation);
        PointAtThisAlone(ArrowType.Left, button);
    }

    protected override void OpenAgain() => Service.ExpansionsSystem.TryShowExpandWindow(errand.Land!.Value);
}

sealed class V2_TS_11_1_warehouse_click(ServiceContainer service) : WarehouseButtonStep(service, "v2_11_1_warehouse_click")
{
    protected override void Exec()
    {
        base.Exec();
        Service.Provide(ITALIAN_RESTAURANT);
    }
}

/// <summary>Lets the player put the restaurant down where the editor suggests it. The restaurant is then built within a second.</summary>
sealed class V2_TS_11_3_restaurant_build(ServiceContainer service, TruckErrand errand) : ButtonStep(service, "v2_11_3_restaurant_build")
{
    BuildingHUDView? Editor => Service.Root.Find<BuildingHUDView>();

    /// <summary>
    /// Whether the editor is still open. If there is no place for the restaurant, the editor has closed again, and the restaurant stays in the
    /// warehouse.
    /// </summary>
    protected override bool IsPossible => Service.CityEditor.IsActive;

    protected override bool TalksAtTop => true;

    protected override void Exec()
    {
        base.Exec();
        Service.SetTutorialConstructionTime(ITALIAN_RESTAURANT);
        OnFinish(() => Service.SetRealConstructionTime(ITALIAN_RESTAURANT));
    }

    protected override void DoUpdate()
    {
        base.DoUpdate();
        if (errand.Restaurant is { } restaurant && !Service.ComponentsService.IsSite(restaurant)) Finish();
    }

    protected override Button? FindButton() => Editor?.Save is { IsOn: true } save ? save : null;

    protected override void PointAt(Button button)
    {
        Say("text_tutorial_almost_done");
        Highlight(Editor!.SaveAnimation);
        PointAtThisAlone(ArrowType.Left, button);
    }

    protected override void Press(Button button)
    {
        HideDialog();
        button.Press();
    }

    protected override void Retry()
    {
        Service.CityEditor.CloseWindow();
        Finish();
    }
}

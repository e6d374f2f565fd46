/*
 * Builds a lesson of three steps: a wait for the city, a look at a building, and the warehouse
 * window. BaseTutorial runs them in list order. The second step remembers where the camera was,
 * and the third reads that to bring the player back.
 */
using System.Numerics;
using static Ostrevia.Game.DialogService.DialogCharacterPosition;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Shows a returning player a workshop on land that he does not own yet, or else the city hall. Then shows a workshop in his warehouse, if
/// there is one.
/// </summary>
public sealed class ExpansionsTutorialForOldPlayers(ServiceContainer service, TutorialStart start)
    : BaseTutorial(TutorialType.ExpansionsTutorialForOldPlayers, "expansions_tutorial_for_old_players", Steps(service, start))
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.ExpansionsTutorialForOldPlayersFinished = true;

    static BaseTutorialStep[] Steps(ServiceContainer service, TutorialStart start)
    {
        // Kept in a variable because the last step needs this same object to read its
        // TargetPosition.
        var sight = new TS_expansion_tutorial_1(service) { Entrance = BaseTutorialStep.CalmEntrance };
        return
        [
            new WaitForCityStep(service, "expansion_tutorial_wait_close_all_windows", start),
            sight,
            new TS_expansion_tutorial_2(service, sight) { Entrance = BaseTutorialStep.CalmEntrance },
        ];
    }
}

sealed class TS_expansion_tutorial_1 : SightStep
{
    public TS_expansion_tutorial_1(ServiceContainer service) : base(service, "expansion_tutorial_1", CITY_HALL_TAG_ID, "expansion_tutorial_1", Left) =>
        HasArrow = false;

    /// <summary>The place at which the player was looking before this step.</summary>
    public Vector3 TargetPosition { get; private set; }

    /// <summary>
    /// A workshop counts only if it has a map object and that object is disabled. If none does, the
    /// sight of the tag given to the base constructor is used.
    /// </summary>
    protected override KeyObject? Sight =>
        Service.MapObjectSystem.FindByTag(PRODUCTION_WITH_SLOT_TAG_ID).FirstOrDefault(workshop => workshop.MapObject is { Enabled: false }) ?? base.Sight;

    protected override void Exec()
    {
        // Must be read before base.Exec, so that no camera move of this step gets into it.
        TargetPosition = Service.CameraSystem.Camera.Pivot;
        base.Exec();
    }
}

sealed class TS_expansion_tutorial_2(ServiceContainer service, TS_expansion_tutorial_1 before)
    : WindowDialogStep<WarehouseModel>(service, "expansion_tutorial_2", "expansion_tutorial_2", Right)
{
    /// <summary>
    /// Looked up anew at each call; null if no stored workshop has a count above 0 and passes the
    /// warehouse's check.
    /// </summary>
    Entity? Stored => Service.InventoryService.GetEntityByTagId(PRODUCTION_WITH_SLOT_TAG_ID)
        .FirstOrDefault(item => item.Count > 0 && Service.WarehouseSettings.CheckEntity(item.Entity))?.Entity;

    protected override bool IsPossible => Stored is not null;

    /// <summary>
    /// Relies on IsPossible, since Stored must not be null here.
    /// </summary>
    protected override void Exec() => Service.MessageService.SendMessage(new OpenWarehouseWindowByEntityMessage(Stored!));

    protected override void Show(WarehouseModel model, WindowView view)
    {
        Service.CameraSystem.Focus(before.TargetPosition);
        OnFinish(model.CloseWindow);
    }
}

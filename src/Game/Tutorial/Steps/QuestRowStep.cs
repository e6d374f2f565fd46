/*
 * Waits until the first quest row is on, points the arrow at it, and passes the tap to the derived
 * class's Use.
 */
namespace Ostrevia.Game;

/// <summary>Points at the first quest on the main screen.</summary>
public abstract class QuestRowStep(ServiceContainer service, string stepName) : ButtonStep(service, stepName)
{
    const float SecondsAfterTap = 0.3f;

    QuestMiniList Quests => Service.Hud.View.QuestsWidget.Quests;

    protected override Button? FindButton() => Quests.FirstRow is { IsOn: true } row ? row : null;

    protected override void PointAt(Button button)
    {
        // Not null here, since FindButton has just returned this row.
        Highlight(Quests.FirstRow!.Animation);
        ArrowSetTarget(new(-100, 0), new(600, 300));
        ArrowButton(ArrowType.Left, button);
    }

    protected sealed override void Press(Button button)
    {
        Use(button);
        // Until then the step counts as pressed, so DoUpdate shows no new arrow.
        After(SecondsAfterTap, Finish);
    }

    protected abstract void Use(Button row);
}

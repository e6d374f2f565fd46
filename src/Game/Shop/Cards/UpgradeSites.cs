/*
 * Finds the building whose next level is the given one while its upgrade runs, and leads the
 * player there with the camera and a marker.
 */
namespace Ostrevia.Game;

/// <summary>Finds buildings that are being upgraded, and shows them to the player.</summary>
public sealed class UpgradeSites(IMapObjectSystem map, IComponentsService components, IMarkerSystem markers, IMessageService messages)
{
    /// <summary>
    /// The site still carries its old level, so the level after it is compared. Null if none
    /// matches.
    /// </summary>
    public KeyObject? Find(Entity level) =>
        map.Buildings.FirstOrDefault(other => other.Entity.GetUpgrade() == level && components.HasActiveComponent<UpgradeBuildingComponent>(other));

    public void Show(KeyObject site)
    {
        if (site.MapObject is not { } place) return;
        messages.SendMessage(new FocusTargetMessage(place.GetCameraFocusPosition()));
        markers.MarkKeyObject(site);
    }
}

using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

sealed partial class Catalogue
{
    /// <summary>
    /// Adds all aeroplanes. Each line lists the liveries of one shape. If the player can buy an aeroplane of this shape, it has the first
    /// livery. All other liveries belong to guests.
    /// </summary>
    void AddAircraft()
    {
        Vehicles(PropellerPlanes.Sparrow, (30, Coral, Yellow));
        Vehicles(PropellerPlanes.Dragonfly, (5701, Teal, Yellow));
        Vehicles(PropellerPlanes.Swallow, (5702, Navy, Red));
        Vehicles(PropellerPlanes.Kingfisher, (5703, Blue, Orange), (244, Orange, Teal));
        Vehicles(PropellerPlanes.Lark, (5704, Green, Yellow), (589, Blue, Yellow));
        Vehicles(PropellerPlanes.Biplane, (142, Plum, Yellow));
        Vehicles(PropellerPlanes.Freighter, (280, Yellow, Navy));

        Vehicles(Jets.CoastAlbatross, (5705, Teal, Sky), (281, Rose, Plum));
        Vehicles(Jets.CloudFerry, (5706, Coral, Sky), (588, Green, Butter));
        Vehicles(Jets.MoonAlbatross, (5707, 0x8FA3C7, Butter));
        Vehicles(Jets.EveningStarling, (5708, Navy, Orange));
        Vehicles(Jets.StarlingRoyal, (5709, Poppy, Yellow), (591, Plum, Yellow));
        Vehicles(Jets.StarlingStardust, (5710, Plum, Rose));
        Vehicles(Jets.GrandHawk, (5711, Blue, Yellow), (590, Coral, Navy));
        Vehicles(Jets.HawkHorizon, (5712, Teal, Orange));
        Vehicles(Jets.HawkWanderer, (5713, Poppy, Navy));
    }
}

/*
 * Maps the id of a pass to its pair of picture keys by a fixed switch. The panel beside the levels
 * turns these keys into pictures.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>The keys of the pictures for the free and the premium track of a pass.</summary>
public sealed record BattlePassIcons(string Regular, string Premium)
{
    /// <summary>
    /// Only the races and the recycling event use this prefix. The other keys are written out in
    /// full.
    /// </summary>
    const string Folder = "Images2_0/Icons/";

    /// <summary>
    /// Never returns null. An id without a case of its own falls to the last line, so a new event
    /// shows that pair until it gets a case.
    /// </summary>
    public static BattlePassIcons Of(int battlePassId) => battlePassId switch
    {
        FLIGHTS_BATTLE_PASS => new("IconsClean/Compend_Regular_Icon3", "IconsClean/Compend_Prem_Icon3"),
        CARGO_BATTLE_PASS => new("Ico_Mastering_Truck_Reg", "Ico_Mastering_Truck_Prem"),
        FLIGHT_RACE_PVP_EVENT_ID => new(Folder + "Ico_Token_Weekly_Flight", Folder + "Ico_Token_Weekly_Flight_Prem"),
        CONTRACT_RACE_PVP_EVENT_ID => new(Folder + "Ico_Token_Weekly_Truck", Folder + "Ico_Token_Weekly_Truck_Prem"),
        LOGISTIC_RACE_PVP_EVENT_ID => new(Folder + "Ico_Token_Weekly_All", Folder + "Ico_Token_Weekly_All_Prem"),
        PLASTIC_RECYCLING_EVENT_ID => new(Folder + "Ico_CarToken_Silver", Folder + "Ico_CarToken_Gold"),
        SCIENCE_EVENT_ID => new("Ico_Token_Science", "Ico_Token_Science_Prem"),
        ZANTOR_SCHOOL_EVENT_ID => new("NewbieEventWindow/Art_Token_Newbie_Reg", "NewbieEventWindow/Art_Token_Newbie_Prem"),
        _ => new("EventWindow/Ico_Token_BigBusiness", "EventWindow/Ico_Token_BigBusiness_Prem"),
    };
}

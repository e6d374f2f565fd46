using System.Globalization;

namespace Ostrevia.Game;

// The requests of the game to its servers. Only the sign-in, the log and the analytics have their requests elsewhere. Many fields of a request
// take their names from the parameters of these methods, so a parameter must not be renamed.

public static class CmdGameParams
{
    public static CmdDCurl Command(IResultHandler handler) => new(handler, ServerType.CDN, "params.json");
}

public static class CmdTimeTableData
{
    public static CmdDCurl Command(IResultHandler handler) => new(handler, ServerType.CDN, "timetable.json");
}

public static class CmdInitProfile
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.init_profile");
}

public static class CmdGetMyProfile
{
    public static CmdDASBase Command(IResultHandler? handler, int num) =>
        new(handler, ServerType.Profile, "das.get_private_profile", new { num });
}

public static class CmdGetPublicProfile
{
    public static CmdDASBase Command(IResultHandler? handler, string userId) =>
        new(handler, ServerType.Profile, "das.get_public_profile", user: userId);
}

public static class CmdGetInfoProfile
{
    public static CmdDASBase Command(IResultHandler? handler, string userId) =>
        new(handler, ServerType.Profile, "das.get_profile_info", user: userId);
}

public static class CmdSetProfile
{
    /// <summary>Saves the private and the public profile on the server. Both are sent in Base64.</summary>
    public static CmdDASBase Command(IResultHandler? handler, byte[] privateProfile, byte[] publicProfile, int num, string version) =>
        new(handler, ServerType.Profile, "das.set_profile_v2", new { privateProfile, publicProfile, num, version });
}

/// <summary>What other players see of a player without visiting his city.</summary>
public readonly record struct ProfileData(string Name, int IconId, int Status, int Population, int FlightMastering, int TruckMastering);

public static class CmdSetInfoProfile
{
    public static CmdDASBase Command(IResultHandler? handler, ProfileData data)
    {
        var info = new
        {
            name = data.Name,
            icon = data.IconId,
            status = data.Status,
            population = data.Population,
            flight_mastering = data.FlightMastering,
            truck_mastering = data.TruckMastering,
        };
        return new(handler, ServerType.Profile, "das.set_profile_info_v3", new { info });
    }
}

public static class CmdSetLevelProfile
{
    public static CmdDASBase Command(IResultHandler? handler, int level) =>
        new(handler, ServerType.Profile, "das.set_profile_level", new { level });
}

public static class CmdRemoveAccount
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.remove_account");
}

public static class CmdGetServerDirective
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.get_directive");
}

public static class CmdAcceptServerDirective
{
    public static CmdDASBase Command(IResultHandler? handler, int ts) =>
        new(handler, ServerType.Profile, "das.accept_directive", new { ts });
}

public static class CmdPreparedReward
{
    public static CmdDASBase Command(IResultHandler? handler, string key) =>
        new(handler, ServerType.Profile, "das.prepared_message", new { key });
}

public static class CmdAcceptServerMessage
{
    public static CmdDASBase Command(IResultHandler? handler, int msgId) =>
        new(handler, ServerType.Profile, "das.message_accept", new { msgId });
}

public static class CmdSendGift
{
    public static CmdDASBase Command(IResultHandler? handler, int target) =>
        new(handler, ServerType.Profile, "das.gift_send", new { target });
}

public static class CmdListGift
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.gift_list");
}

public static class CmdAcceptGift
{
    public static CmdDASBase Command(IResultHandler? handler, int giftId) =>
        new(handler, ServerType.Profile, "das.gift_accept", new { giftId });
}

public static class CmdAcceptAllGift
{
    public static CmdDASBase Command(IResultHandler? handler, int[] ids) =>
        new(handler, ServerType.Profile, "das.gift_all_accept", new { ids });
}

public static class CmdAddGuestClick
{
    public static CmdDASBase Command(IResultHandler? handler, long objId, string userId) =>
        new(handler, ServerType.Profile, "das.guest_add_click", new { objId }, userId);
}

public static class CmdGetGuestClick
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.guest_get_click");
}

public static class CmdClearGuestClick
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.guest_clear_click");
}

public static class CmdFriendLogin
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Friends, "cln_cs_login");
}

public static class CmdFriendList
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Friends, "cln_get_contact_lists_ext");
}

/// <summary>Asks for players who may become friends.</summary>
public static class CmdRandomFriendList
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Friends, "cln_get_leaderboard",
        new { table = GameConst.RATING_WEEK_TABLE, gameMode = "default", start = 0, count = 10, resolveNick = 1, category = "counter" });
}

// Requests that concern two players. Some of these requests send the id of the other player as a number, others send it as a text.

public static class CmdRequestContact
{
    public static CmdDASBase Command(IResultHandler? handler, int userId) =>
        new(handler, ServerType.Friends, "cln_request_for_contact", new { apprUid = userId, Contacts.groupName });
}

public static class CmdCancelRequestContact
{
    public static CmdDASBase Command(IResultHandler? handler, int userId) =>
        new(handler, ServerType.Friends, "cln_cancel_request_for_contact", new { apprUid = $"{userId}", Contacts.groupName });
}

public static class CmdApproveRequestContact
{
    public static CmdDASBase Command(IResultHandler? handler, int userId) =>
        new(handler, ServerType.Friends, "cln_approve_request_for_contact", new { requestorUid = $"{userId}", Contacts.groupName });
}

public static class CmdRejectRequestContact
{
    public static CmdDASBase Command(IResultHandler? handler, int userId) =>
        new(handler, ServerType.Friends, "cln_reject_request_for_contact", new { requestorUid = userId, Contacts.groupName });
}

public static class CmdRemoveFriend
{
    public static CmdDASBase Command(IResultHandler? handler, int userId) =>
        new(handler, ServerType.Friends, "cln_break_approval_contact", new { requestorUid = userId, Contacts.groupName });
}

static class Contacts
{
    public const string groupName = "ZantorCity";
}

public static class CmdLeaderboard
{
    /// <param name="handler">is told how the request has ended</param>
    /// <param name="gameMode">the thing for which players get points, such as a destination</param>
    /// <param name="group">the number of the group in which the player competes</param>
    /// <param name="history">1 for a season that has ended; otherwise 0</param>
    /// <param name="tableIndex">the number of the season</param>
    /// <param name="table">the table on the server, such as the one for weekly ratings</param>
    public static CmdDASBase Command(IResultHandler? handler, string gameMode, int group, int history, int tableIndex, string table) =>
        new(handler, ServerType.Friends, "cln_get_leaderboard",
            new { table, gameMode, start = 0, count = 30, resolveNick = 0, category = "counter", group, history, tableIndex });
}

public static class CmdGetAllProfileInfo
{
    public static CmdDASBase Command(IResultHandler? handler, List<int> users) =>
        new(handler, ServerType.Friends, "get_public_users_info",
            new { appid = NetworkSystem.AppId, __body__ = new { tags = (string[])["friend_info"], users } });
}

/// <summary>Adds to the player's score. The answer describes the present season, so a call that adds 0 only asks for the season.</summary>
public static class CmdAddEventLeaderBoard
{
    public static CmdDASBase Command(IResultHandler? handler, string mode, int counter, string table, string stats, bool useFilter)
    {
        string[] tables = [table], modes = [mode];
        var body = new Dictionary<string, object> { ["$tables"] = tables, ["$mode"] = modes, ["counter"] = counter };
        if (useFilter) body["$filter"] = stats == "" ? new { tables, modes } : new { tables, modes, stats };
        return new(handler, ServerType.Ratings, "ClnChangeStats", new { __body__ = body });
    }
}

public static class CmdLevelUp
{
    public static CmdDASBase Command(IResultHandler? handler, int level) =>
        new(handler, ServerType.Ratings, "ClnChangeStats", new Dictionary<string, object>
        {
            ["$tables"] = (string[])["global"],
            ["$mode"] = (string[])["default"],
            ["level"] = new Dictionary<string, int> { ["$set"] = level },
        });
}

// Nothing in the game sends the requests below.

/// <summary>Asks for the present season of a table and for the player's group in it. An empty text leaves that part of the question out.</summary>
public static class CmdGetStats
{
    public static CmdDASBase Command(IResultHandler? handler, string mode, string table, string stat)
    {
        var body = new Dictionary<string, string[]>();
        if (table != "") body["tables"] = [table];
        if (mode != "") body["modes"] = [mode];
        if (stat != "") body["stats"] = [stat];
        return new(handler, ServerType.Ratings, "GetStats", new { __body__ = body });
    }
}

/// <summary>Asks which values the server of the ratings keeps of a player.</summary>
public static class CmdGetDescription
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Ratings, "GetUserStatDescList", new { });
}

/// <summary>Asks the server to forget the player's saved city.</summary>
public static class CmdResetProfile
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.reset_profile");
}

public static class CmdLastActiveGift
{
    public static CmdDASBase Command(IResultHandler? handler) => new(handler, ServerType.Profile, "das.gift_last_active");
}

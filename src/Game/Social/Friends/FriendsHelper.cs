using Json = System.Collections.Generic.Dictionary<string, object?>;

namespace Ostrevia.Game;

/// <summary>Reads the servers' answers about people and gifts. Its methods throw when a number has the wrong type.</summary>
public static class FriendsHelper
{
    public enum RequestsType { Approved, My, ToMe }

    public static List<FriendInfo> GetRequestsFromServer(Json? reply, RequestsType type) =>
        [.. reply.GetDictionary("result").GetObjects(GetCommandNameByRequestsType(type)).Select(person => new FriendInfo { Uid = person.GetInt("uid") })];

    public static List<FriendInfo> ParseRandomFriends(Json? reply) =>
        [.. Members(reply).Where(row => row.ContainsKey("_id")).Select(row => new FriendInfo { Uid = row.GetInt("_id") })];

    public static List<GiftInfo> ParseGifts(Json? reply) =>
    [
        .. from gift in reply.GetDictionary("result").GetObjects("value")
           let details = gift.GetDictionary("v")
           select new GiftInfo { Id = gift.GetInt("k"), Uid = details.GetInt("user_id"), ReceivingTime = details.GetInt("ts") },
    ];

    /// <summary>Reads profiles. The key is the id of the person. If an id occurs twice, the first profile counts.</summary>
    public static Dictionary<int, FriendProfileData> ParseAllProfileDataSuccessHandler(Json? reply)
    {
        Dictionary<int, FriendProfileData> profiles = [];
        foreach (var user in Members(reply))
            if (user.GetDictionary("friend_info") is { } info) profiles.TryAdd(info.GetInt("uid"), ParseProfile(info));
        return profiles;
    }

    /// <summary>Reads the answer to a search. Null when nobody was found.</summary>
    public static FriendInfo? ParseFoundPerson(Json? reply) =>
        reply.GetDictionary("result").GetDictionary("value") is { } info && info.GetInt("uid") is not 0 and var uid
            ? new() { Uid = uid, ProfileData = ParseProfile(info) }
            : null;

    /// <summary>Gives people their new profiles. People without a new profile keep the old one.</summary>
    public static void UpdateProfileData(IEnumerable<MessageInfoWithProfileData> records, Dictionary<int, FriendProfileData> profiles)
    {
        foreach (var record in records)
            if (profiles.TryGetValue(record.Uid, out var profile)) record.ProfileData = profile;
    }

    /// <summary>Finds the JSON objects in the list with this name. Other entries of the list are skipped.</summary>
    public static IEnumerable<Json> GetObjects(this Json? data, string name) => data.GetList(name)?.OfType<Json>() ?? [];

    static IEnumerable<Json> Members(Json? reply) => reply.GetDictionary("result")?.Values.OfType<Json>() ?? [];

    static string GetCommandNameByRequestsType(RequestsType type) => type switch
    {
        RequestsType.Approved => "#ZantorCity#approved",
        RequestsType.My => "#ZantorCity#myRequests",
        _ => "#ZantorCity#requestsToMe",
    };

    static FriendProfileData ParseProfile(Json info) => new()
    {
        Name = info.GetString("name") ?? "",
        Level = info.GetInt("level"),
        IconId = info.GetInt("icon") switch { 0 => GameConst.AVATAR_MALE, 1 => GameConst.AVATAR_FEMALE, var icon => icon },
        Status = info.GetInt("status"),
        LastTimeInGame = info.GetInt("lastLogin"),
        Population = info.GetInt("population"),
        FlightMastering = info.GetInt("flight_mastering"),
        TruckMastering = info.GetInt("truck_mastering"),
    };
}

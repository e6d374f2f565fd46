using System.Globalization;
using Field = (string Key, object? Value);

namespace Ostrevia.Game;

/// <summary>Creates the events for all tables of the analytics. Fields with the value null are left out.</summary>
public interface IAnalytic
{
    /// <summary>Sets the services that know the player. Until then, events lack most fields about him.</summary>
    void SetDependence(AnalyticPlayer player);

    /// <summary>Completes an event, and stores it for the upload.</summary>
    void Add(PortTable table, params ReadOnlySpan<Field> fields);

    /// <summary>Does the first half of <see cref="Add"/>: joins these fields with the common fields of the table.</summary>
    Dictionary<string, object?> Compose(PortTable table, params ReadOnlySpan<Field> fields);

    /// <summary>Does the second half of <see cref="Add"/>: adds the default fields if the table has them, and stores the event.</summary>
    void Store(PortTable table, Dictionary<string, object?> data);
}

/// <summary>The services that know the player. They are created later than the first events.</summary>
public sealed record AnalyticPlayer(
    IPlayerLevelController Level,
    IInventoryService Inventory,
    IAnalyticPurchaseService Purchases,
    IDefaultQualityResolutionResolver Quality,
    ProfileIdV1 Profile,
    SettingsStorageV1 Settings);

public sealed class Analytic(AnalyticStorage storage, ITimeService time, SettingsStore settings) : IAnalytic
{
    static readonly string PlatformName = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    readonly string _guid = settings.GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY);
    AnalyticPlayer? _player;
    int _lastId;

    int? Uid => int.TryParse(_player?.Profile.ExtID, CultureInfo.InvariantCulture, out int uid) && uid > 0 ? uid : null;

    /// <summary>Returns null for an empty text, so that the event gets no field for it.</summary>
    public static string? UnlessEmpty(string? text) => text == "" ? null : text;

    public static string PriceText(float price) => price.ToString("0.00", CultureInfo.InvariantCulture);

    public static string QualityText(bool isHigh) => isHigh ? "high" : "low";

    public void SetDependence(AnalyticPlayer player) => _player = player;

    public void Add(PortTable table, params ReadOnlySpan<Field> fields) => Store(table, Compose(table, fields));

    public Dictionary<string, object?> Compose(PortTable table, params ReadOnlySpan<Field> fields)
    {
        var data = new Dictionary<string, object?>();
        Append(data, fields);
        foreach (var common in table.GetCommonFields()) Append(data, Read(common));
        return data;
    }

    public void Store(PortTable table, Dictionary<string, object?> data)
    {
        if (table.HasDefaultFields())
        {
            Append(data, ("eventTime", time.NowUtcUnixTime), ("eventNum", ++_lastId), ("guid", _guid));
            Append(data, ("uid", Uid), ("playerLevel", _player?.Level.CurrentLevel));
        }

        storage.AddAnalyticEvent(new() { Data = data, TableId = (int)table });
    }

    static void Append(Dictionary<string, object?> data, params ReadOnlySpan<Field> fields)
    {
        foreach (var (key, value) in fields)
            if (value is not null) data[key] = value;
    }

    Field[] Read(CommonFields common) => common switch
    {
        CommonFields.SessionId => [("sessionId", time.SessionId)],
        CommonFields.Platform => [("platform", PlatformName)],
        CommonFields.AppVersion => [("gameVersion", GameVersion.Text)],
        CommonFields.Uid => [("uid", Uid)],
        _ when _player is null => [],
        CommonFields.Revenue => [("revenue_usd", PriceText(_player.Purchases.RevenueUsd))],
        CommonFields.VideoSettings =>
            [("videoSettingFps", UnlessEmpty(_player.Quality.AnalyticAnalyzeResult)), ("videoSettingUser", QualityText(_player.Settings.HdEnabled))],
        CommonFields.Currencies => [Total("totalCoins", GameConst.SOFT_ID), Total("totalBanknotes", GameConst.HARD_ID)],
        CommonFields.Supplies =>
        [
            Total("totalPassengers", GameConst.PASSENGERS_ID),
            Total("totalFuelAir", GameConst.AIRCRAFT_OIL_ID),
            Total("totalFuelTruck", GameConst.TRUCK_OIL_ID),
        ],
        _ => throw new ArgumentOutOfRangeException(nameof(common)),
    };

    Field Total(string key, int itemId) => (key, _player?.Inventory.GetItemCount(itemId));
}

public static class AnalyticInstaller
{
    /// <summary>
    /// Adds the services that store and upload the events. They are added before there is a profile, because they also report the start of the
    /// game.
    /// </summary>
    public static void AddAnalyticEvents(this ServicesSystem services)
    {
        var storage = services.New<AnalyticStorage>();
        services.Add<IAnalytic, Analytic>(storage);
        services.Add<IAnalyticProfileLoginTable, AnalyticProfileLoginTable>(services.New<AnalyticNetwork>(storage));
    }
}

/*
 * Turns each container of the profile into MessagePack bytes and back, and supplies the container
 * that a new player starts with. BaseLoader does the work for a pair of interface and class, and
 * subclasses change it only through two hooks. A stored container is decoded by Read, then Load
 * checks its class and calls Repair. A new one comes from Default, which calls Fill. Neither path
 * runs the other's hook, so a new value in Fill does not reach containers that are already saved.
 */
using System.Buffers;
using System.Globalization;
using MessagePack;

namespace Ostrevia.Game;

/// <summary>Reads and writes one kind of container. It also repairs loaded containers, and creates the container of a new player.</summary>
public interface IProfileLoader
{
    Type GetKind();
    Type GetResultType();
    /// <summary>
    /// Null when the data holds nil in place of a container. Load throws on null, so check the
    /// result before passing it on.
    /// </summary>
    IDataContainer? Read(ref MessagePackReader reader);
    void Write(IBufferWriter<byte> writer, IDataContainer container);
    IDataContainer Load(IDataContainer container);
    IDataContainer Default();
}

/// <typeparam name="T">the interface of the container</typeparam>
/// <typeparam name="TK">the class of the container</typeparam>
public abstract class BaseLoader<T, TK> : IProfileLoader
    where T : IDataContainer
    where TK : class, T, new()
{
    public Type GetKind() => typeof(T);

    public Type GetResultType() => typeof(TK);

    public IDataContainer? Read(ref MessagePackReader reader) => MessagePackSerializer.Deserialize<T?>(ref reader, SaveFormat.Options);

    /// <summary>
    /// The cast makes MessagePack choose its formatter by the interface, as Read does. Written as
    /// TK, the bytes could have a form that Read does not expect. Both sides also have to use the
    /// same options.
    /// </summary>
    public void Write(IBufferWriter<byte> writer, IDataContainer container) =>
        MessagePackSerializer.Serialize(writer, (T)container, SaveFormat.Options);

    /// <summary>
    /// Accepts only the class TK. Null, or another class that implements T, ends in the exception,
    /// so a loader that moves to a new container class must first learn to convert the old one. The
    /// result is the same object, repaired in place.
    /// </summary>
    public IDataContainer Load(IDataContainer container)
    {
        if (container is not TK current)
            throw new InvalidOperationException($"Unsupported container for {container}->{typeof(TK)} migration");
        Repair(current);
        return current;
    }

    public IDataContainer Default()
    {
        var container = new TK();
        Fill(container);
        // Comes after Fill, once all starting values are set, just as the migrations call SetDirty
        // after their changes.
        container.SetDirty();
        return container;
    }

    /// <summary>
    /// Changes the container in place. Load calls it for each container of the right class, so an
    /// override must leave sound data as it is.
    /// </summary>
    protected virtual void Repair(TK loaded) { }

    /// <summary>Sets what a new player has beyond the initial values of the container.</summary>
    protected virtual void Fill(TK container) { }
}

/// <summary>
/// The loaders from here to FlightsLoader override neither hook: Load hands the container back
/// unchanged, and Default gives the initial values of its class.
/// </summary>
public sealed class KeyObjectManagerLoader : BaseLoader<IKeyObjectManagerStorage, KeyObjectManagerStorageV1>;
public sealed class AnalyticsLoader : BaseLoader<IAnalyticsStorage, AnalyticsStorageV1>;
public sealed class QuestsLoader : BaseLoader<IQuestsStorage, QuestsStorageV1>;
public sealed class TransportLoader : BaseLoader<ITransportStorage, TransportStorageV1>;
public sealed class BureauLoader : BaseLoader<IBureauStorage, BureauStorageV1>;
public sealed class RoadmapLoader : BaseLoader<IRoadmapStorage, RoadmapStorageV1>;
public sealed class MasteringLoader : BaseLoader<IMasteringStorage, MasteringStorageV1>;
public sealed class BattlePassLoader : BaseLoader<IBattlePassStorage, BattlePassStorageV1>;
public sealed class ReserveLoader : BaseLoader<IReserveStorage, ReserveStorageV1>;
public sealed class VisitLoader : BaseLoader<IVisitStorage, VisitStorageV1>;
public sealed class OffersLoader : BaseLoader<IOffersStorage, OffersStorageV1>;
public sealed class OfferTriggerLoader : BaseLoader<IOfferTriggerStorage, OfferTriggerStorageV1>;
public sealed class FuelGenerationLoader : BaseLoader<IFuelGenerationStorage, FuelGenerationStorageV1>;
public sealed class EventsLoader : BaseLoader<IEventsStorage, EventsStorageV1>;
public sealed class OfflineGenerationLoader : BaseLoader<IOfflineGenerationStorage, OfflineGenerationStorageV1>;
public sealed class FestivalSquareLoader : BaseLoader<IFestivalSquareStorage, FestivalSquareStorageV1>;
public sealed class TimeTableLoader : BaseLoader<ITimeTableStorage, TimeTableStorageV1>;
public sealed class InGameAdLoader : BaseLoader<IInGameAdStorage, InGameAdStorageV1>;
public sealed class CollectionsLoader : BaseLoader<ICollectionStorage, CollectionStorageV1>;
public sealed class BuffsLoader : BaseLoader<IBuffStorage, BuffStorageV1>;
public sealed class RatingsLoader : BaseLoader<IRatingsStorage, RatingsStorageV1>;
public sealed class FriendsLoader : BaseLoader<IFriendsStorage, FriendsStorageV1>;
public sealed class RewardChainLoader : BaseLoader<IRewardChainStorage, RewardChainStorageV1>;
public sealed class PointsLoader : BaseLoader<IPointsStorage, PointsStorageV1>;
public sealed class FlightsLoader : BaseLoader<IFlightsStorage, FlightsStorageV1>;

public sealed class ProfileLoader(string guid, ITimeService time) : BaseLoader<IProfileId, ProfileIdV1>
{
    protected override void Fill(ProfileIdV1 container)
    {
        // Both ids start out as the one guid that the loader was created with.
        container.GUID = container.ExtID = guid;
        container.Version = 1;
        container.AppVersion = GameVersion.Text;
        container.FirstTime = true;
        // Unix time in seconds, kept as text. The invariant culture keeps the player's language
        // settings out of the saved form.
        container.FirstLoginTime = time.NowUtcUnixTime.ToString(CultureInfo.InvariantCulture);
        container.UserName = "";
    }
}

public sealed class TimeLoader(ITimeService time) : BaseLoader<ITimeStorage, TimeStorageV1>
{
    /// <summary>The longest time that a minimised game may wait for its player before it is closed, in seconds.</summary>
    const int LongestPause = 365 * ITimeService.DayInSeconds;

    /// <summary>
    /// In milliseconds, like GameDateTime and ClockAhead, which are both held against it.
    /// PauseStartTime is in seconds, so HasPossibleDate divides by 1000 before comparing.
    /// ClockAhead may be negative, and it goes through double because Math.Abs throws on the
    /// smallest value of a signed integer type.
    /// </summary>
    static readonly long LatestDate = new DateTimeOffset(9000, 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();

    /// <summary>
    /// Whether the date of a save can be right. Every save also notes when the player last left the game, which is about the same time. A single
    /// wrong bit could put the clock of the city forward or back by centuries.
    /// </summary>
    public static bool HasPossibleDate(TimeStorageV1 saved) =>
        saved.GameDateTime >= 0 && saved.GameDateTime <= LatestDate
        && Math.Abs((double)saved.ClockAhead) <= LatestDate
        && Math.Abs(saved.GameDateTime / 1000.0 - saved.PauseStartTime) <= LongestPause;

    protected override void Repair(TimeStorageV1 loaded)
    {
        // For example, a GameDateTime of 1,700,000,000,000 with a PauseStartTime of 1,700,000,600
        // is 600 seconds apart and stays. With a PauseStartTime of 0 the gap is far more than 365
        // days, so the date is replaced.
        if (HasPossibleDate(loaded)) return;
        Log.Error("Mended the save: its date is impossible, so today's takes its place.");
        // Must be set first, since the next line derives GameDateTime from it. The two then agree
        // exactly, and the container passes HasPossibleDate when it is loaded again.
        loaded.PauseStartTime = time.NowUtcUnixTime;
        (loaded.GameDateTime, loaded.ClockAhead) = (1000 * loaded.PauseStartTime, 0);
    }
}

public sealed class AdvLoader : BaseLoader<IAdvStorage, AdvStorageV1>
{
    /// <summary>
    /// The places that have an entry in a new container. A place added here later is still missing
    /// from older saves, since Repair does not add it.
    /// </summary>
    static readonly AdvPlace[] Places =
    [
        AdvPlace.None, AdvPlace.Test, AdvPlace.BankSoft, AdvPlace.BankHard,
        AdvPlace.ItemInfo, AdvPlace.ItemShortage, AdvPlace.BankAircraftOil, AdvPlace.BankTruckOil,
    ];

    protected override void Fill(AdvStorageV1 container)
    {
        foreach (var place in Places) container.Items.Add(place, new());
    }
}

public sealed class AudioLoader : BaseLoader<IAudioStorage, AudioStorageV1>
{
    protected override void Fill(AudioStorageV1 container)
    {
        container.MusicVolume = container.SoundVolume = container.MasterVolume = 1;
        container.MusicEnabled = container.SoundEnabled = container.MasterEnabled = true;
    }
}

public sealed class ExpansionLoader : BaseLoader<IExpansionsStorage, ExpansionsStorageV1>
{
    /// <summary>
    /// A square of two by two expansions. At the 4 tiles per side that
    /// UnlockedBuildingsDefaultMigration reckons with, it reaches from tile 0 to 7 on both axes:
    /// tile (7, 5) gives (1, 1), which is owned.
    /// </summary>
    protected override void Fill(ExpansionsStorageV1 container) => container.Expansions.AddRange([(0, 0), (1, 0), (1, 1), (0, 1)]);
}

public sealed class InventoryLoader : BaseLoader<IInventoryStorage, InventoryStorageV1>
{
    /// <summary>
    /// These numbers are stored in the save as item ids. Changing one would give new players a
    /// different item from the one in existing saves.
    /// </summary>
    const int SOFT_ID = 35;
    const int HARD_ID = 15;
    const int FUEL_ID = 6;
    const int KEROSIN_ID = 53;
    const int PASSAGERS_ID = 12;

    /// <summary>
    /// Keep one entry for each id: SavedItems.Add raises only the first entry it finds, so a second
    /// one would split the count.
    /// </summary>
    protected override void Fill(InventoryStorageV1 container) => container.Items.AddRange(
    [
        new() { ID = SOFT_ID, Count = 10_000 },
        new() { ID = HARD_ID, Count = 20 },
        new() { ID = FUEL_ID, Count = 300 },
        new() { ID = PASSAGERS_ID, Count = 19 },
        new() { ID = KEROSIN_ID, Count = 80 },
    ]);
}

public sealed class SettingsLoader : BaseLoader<ISettingsStorage, SettingsStorageV1>
{
    protected override void Fill(SettingsStorageV1 container)
    {
        container.ConfirmPopupsEnabled = container.VibrationEnabled = container.NotificationsEnabled = true;
        container.HdEnabled = container.QuestsWidgetModelVisibility = true;
    }
}

public sealed class RateUsLoader : BaseLoader<IRateUsStorage, RateUsStorageV1>
{
    protected override void Fill(RateUsStorageV1 container)
    {
        container.LevelToShow = 5;
        container.Enabled = true;
        // The field counts seconds, so two days are stored as 172,800.
        container.ShowDelayInSeconds = 2 * ITimeService.DayInSeconds;
    }
}

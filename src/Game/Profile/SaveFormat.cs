using System.Globalization;
using System.Reflection;
using MessagePack;
using MessagePack.Formatters;
using MessagePack.Resolvers;

namespace Ostrevia.Game;

/// <summary>
/// The form in which saved records are written. A package does most of the work, and this class adds what is special in this game.
/// </summary>
sealed class SaveFormat : IFormatterResolver
{
    // How deep records may be nested, which is more than any save needs. The limit is for other players' cities and the server's copy, which
    // come from outside.
    const int DeepestNesting = 100;

    public static readonly MessagePackSerializerOptions Options = new MessagePackSerializerOptions(new SaveFormat())
        .WithSecurity(MessagePackSecurity.UntrustedData.WithMaximumObjectGraphDepth(DeepestNesting));

    public IMessagePackFormatter<T>? GetFormatter<T>() => Cache<T>.Formatter;

    static class Cache<T>
    {
        public static readonly IMessagePackFormatter<T>? Formatter =
            Create() ?? GeneratedMessagePackResolver.Instance.GetFormatter<T>() ?? StandardResolver.Instance.GetFormatter<T>();

        static IMessagePackFormatter<T>? Create()
        {
            var type = typeof(T);
            if (type.IsInterface && type.IsDefined(typeof(UnionAttribute), inherit: false)) return Make(typeof(UnionFormatter<>));
            if (!type.IsGenericType) return null;
            var definition = type.GetGenericTypeDefinition();
            return definition == typeof(List<>) || definition == typeof(Dictionary<,>) ? Make(typeof(PresentFormatter<>))
                : definition == typeof(ValueTuple<,>) ? Make(typeof(PairFormatter<>))
                : null;
        }

        static IMessagePackFormatter<T> Make(Type formatter) =>
            (IMessagePackFormatter<T>)Activator.CreateInstance(formatter.MakeGenericType(typeof(T)))!;
    }
}

/// <summary>Reads null as an empty list or dictionary.</summary>
sealed class PresentFormatter<T> : IMessagePackFormatter<T> where T : new()
{
    static readonly IMessagePackFormatter<T> Inner = StandardResolver.Instance.GetFormatterWithVerify<T>();

    public void Serialize(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) =>
        Inner.Serialize(ref writer, value, options);

    public T Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        Inner.Deserialize(ref reader, options) ?? new();
}

/// <summary>Refuses null with a message that says what is missing.</summary>
sealed class PairFormatter<T> : IMessagePackFormatter<T>
{
    static readonly IMessagePackFormatter<T> Inner = StandardResolver.Instance.GetFormatterWithVerify<T>();

    public void Serialize(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) =>
        Inner.Serialize(ref writer, value, options);

    public T Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        reader.IsNil ? throw new InvalidOperationException("Data is Nil, ValueTuple can not be null.") : Inner.Deserialize(ref reader, options);
}

/// <summary>Always writes the key of a union in five bytes, as all older saves do.</summary>
sealed class UnionFormatter<T> : IMessagePackFormatter<T?> where T : class
{
    static readonly UnionCase<T>[] Cases = [.. typeof(T).GetCustomAttributes<UnionAttribute>().Select(UnionCase<T>.Create)];

    public void Serialize(ref MessagePackWriter writer, T? value, MessagePackSerializerOptions options)
    {
        if (FindCase(value) is not { } known)
        {
            writer.WriteNil();
            return;
        }

        writer.WriteArrayHeader(2);
        writer.WriteInt32(known.Key);
        known.Write(ref writer, value!, options);
    }

    public T? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
    {
        if (reader.TryReadNil()) return null;
        if (reader.ReadArrayHeader() != 2)
            throw new InvalidOperationException($"Invalid Union data was detected. Type:global::{UnionNames.Find(typeof(T))}");

        options.Security.DepthStep(ref reader);
        int key = reader.ReadInt32();
        T? value = null;
        if (Array.Find(Cases, known => known.Key == key) is { } found) value = found.Read(ref reader, options);
        else reader.Skip();
        reader.Depth--;
        return value;
    }

    static UnionCase<T>? FindCase(T? value)
    {
        foreach (var known in Cases)
            if (value?.GetType() == known.Type) return known;
        return null;
    }
}

/// <summary>The full names under which the log and older reports know the kinds of containers.</summary>
static class UnionNames
{
    const string Namespace = "Game.Pack.ProfileService.";

    static readonly string[] InContainers =
    [
        "BattlePass.IBattlePassStorage", "Buffs.IBuffStorage", "Collections.ICollectionStorage", "Events.IEventsStorage", "Events.ITimeTableStorage",
        "FestivalSquare.IFestivalSquareStorage", "Flights.IFlightsStorage", "FuelGeneration.IFuelGenerationStorage", "InGameAd.IInGameAdStorage",
        "Mastering.IMasteringStorage", "OfferTrigger.IOfferTriggerStorage", "Offers.IOffersStorage", "OfflineGeneration.IOfflineGenerationStorage",
        "Points.IPointsStorage", "RateUs.IRateUsStorage", "Ratings.IRatingsStorage", "RewardChains.IRewardChainStorage",
    ];

    public static string Find(Type kind) =>
        kind == typeof(IKeyObjectManagerStorage) ? kind.Name
        : Array.Find(InContainers, name => name.EndsWith($".{kind.Name}", StringComparison.Ordinal)) is { } name ? $"{Namespace}Containers.{name}"
        : Namespace + kind.Name;
}

abstract class UnionCase<T>(int key, Type type)
{
    public int Key => key;
    public Type Type => type;

    public static UnionCase<T> Create(UnionAttribute attribute) =>
        (UnionCase<T>)Activator.CreateInstance(typeof(UnionCase<,>).MakeGenericType(typeof(T), attribute.SubType), attribute.Key)!;

    public abstract void Write(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options);
    public abstract T? Read(ref MessagePackReader reader, MessagePackSerializerOptions options);
}

sealed class UnionCase<T, TRecord>(int key) : UnionCase<T>(key, typeof(TRecord)) where TRecord : T
{
    public override void Write(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) =>
        options.Resolver.GetFormatterWithVerify<TRecord>().Serialize(ref writer, (TRecord)value!, options);

    public override T? Read(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        options.Resolver.GetFormatterWithVerify<TRecord>().Deserialize(ref reader, options);
}

/// <summary>
/// The form in which records are read that were JSON in between. JSON allows only texts as the keys of a dictionary, so a number may come as text.
/// </summary>
sealed class JsonFormat : IFormatterResolver
{
    public static readonly MessagePackSerializerOptions Options = SaveFormat.Options.WithResolver(new JsonFormat());

    public IMessagePackFormatter<T>? GetFormatter<T>() => Cache<T>.Formatter;

    static class Cache<T>
    {
        public static readonly IMessagePackFormatter<T>? Formatter = Create();

        static IMessagePackFormatter<T>? Create()
        {
            var formatter = SaveFormat.Options.Resolver.GetFormatter<T>();
            return formatter is not null && (typeof(T) == typeof(int) || typeof(T).IsEnum) ? new NumberFormatter<T>(formatter) : formatter;
        }
    }
}

/// <summary>Reads a whole number also from a text.</summary>
/// <typeparam name="T">int, or an enum that is stored as int</typeparam>
sealed class NumberFormatter<T>(IMessagePackFormatter<T> inner) : IMessagePackFormatter<T>
{
    public void Serialize(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) => inner.Serialize(ref writer, value, options);

    public T Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        reader.NextMessagePackType is MessagePackType.String
            ? (T)(object)int.Parse(reader.ReadString()!, CultureInfo.InvariantCulture)
            : inner.Deserialize(ref reader, options);
}

using System.Buffers;
using System.Text;
using MessagePack;

namespace Ostrevia.Game;

/// <summary>The header of a saved profile.</summary>
[MessagePackObject]
public sealed class ProfileDataInfo
{
    /// <summary>Nothing reads this value.</summary>
    [Key(0)] public int Version;

    [Key(1)] public List<DataContainerInfo> Containers = [];
}

[MessagePackObject]
public struct DataContainerInfo
{
    [Key(0)] public int Version;
    [Key(1)] public string Kind;
    [Key(2)] public string ActualType;
    [Key(3)] public string Group;
}

/// <summary>The content of the two files of a profile.</summary>
/// <param name="Private">a header and all containers</param>
/// <param name="Public">the containers that other players may see</param>
public sealed record ProfileFiles(byte[] Private, byte[] Public);

/// <summary>Reads a container from JSON when the game itself cannot read it. Nothing in the game uses this interface at present.</summary>
public interface IJsonFallbackDeserializer
{
    /// <typeparam name="T">the interface of the container</typeparam>
    /// <typeparam name="TK">the class of the container</typeparam>
    IDataContainer Parse<T, TK>(string containerJson) where T : IDataContainer where TK : T;
}

/// <summary>Refuses every container.</summary>
public sealed class NullJsonFallback : IJsonFallbackDeserializer
{
    public IDataContainer Parse<T, TK>(string containerJson) where T : IDataContainer where TK : T =>
        throw new InvalidDataException("Can not parse");
}

/// <summary>Turns a profile into bytes and back.</summary>
public sealed class ProfileSerializer(ProfileContainerLookupTable lookupTable, IJsonFallbackDeserializer? jsonFallback = null)
{
    public const string PRIVATE_PROFILE = "PrivateProfile.bin";
    public const string PUBLIC_PROFILE = "PublicProfile.bin";

    /// <summary>The copy of the private file from which the game last loaded a city without a failure.</summary>
    public const string LOADED_PROFILE = "LoadedProfile.bin";

    // The most bytes that a profile may have, about fifty times the size of a large city. A manipulated file cannot demand more memory.
    const int LargestProfile = 16 << 20;

    readonly IJsonFallbackDeserializer _jsonFallback = jsonFallback ?? new NullJsonFallback();
    readonly ArrayBufferWriter<byte> _private = new();
    readonly ArrayBufferWriter<byte> _public = new();

    /// <summary>
    /// Returns the options with which saved records are written and read, also in other files. The options protect the game from manipulated
    /// content.
    /// </summary>
    public static MessagePackSerializerOptions GetOptions() => SaveFormat.Options;

    /// <summary>Returns the content of both files. Throws when it is too large to be read again, so that it replaces no good save.</summary>
    public ProfileFiles Serialize(Profile profile)
    {
        _private.ResetWrittenCount();
        _public.ResetWrittenCount();
        MessagePackSerializer.Serialize(_private, GetProfileInfo(profile), SaveFormat.Options);
        foreach (var container in profile.GetContainers())
        {
            int start = _private.WrittenCount;
            var kind = container.GetContainerType();
            lookupTable.GetLoader(kind).Write(_private, container);
            if (lookupTable.ResolveGroup(kind) == ProfileContainerLookupTable.Public) _public.Write(_private.WrittenSpan[start..]);
        }

        CheckSize(_private.WrittenCount);
        return new(_private.WrittenSpan.ToArray(), _public.WrittenSpan.ToArray());
    }

    /// <summary>Reads a private file. A missing container is replaced by that of a new player.</summary>
    public Profile DeserializeFromBinary(byte[] content)
    {
        var reader = Open(content);
        var header = MessagePackSerializer.Deserialize<ProfileDataInfo?>(ref reader, SaveFormat.Options);
        if (header is null or { Containers.Count: 0 }) throw new InvalidDataException("The profile is empty.");

        var builder = new ProfileBuilder(lookupTable);
        foreach (var info in header.Containers)
        {
            var loader = lookupTable.GetLoader(lookupTable.ResolveType(info.Kind));
            if (reader.IsNil) throw new InvalidDataException($"{info.Kind} is missing.");
            builder.Add(loader.Read(ref reader) ?? throw new UnknownTypeException(info.ActualType));
        }

        return builder.GetProfile();
    }

    /// <summary>Reads a single container of a private file. Null when the file has no container of this kind.</summary>
    public static T? Read<T>(byte[] content) where T : class, IDataContainer
    {
        var reader = Open(content);
        foreach (var info in MessagePackSerializer.Deserialize<ProfileDataInfo>(ref reader, SaveFormat.Options).Containers)
        {
            if (info.Kind == typeof(T).Name) return MessagePackSerializer.Deserialize<T?>(ref reader, SaveFormat.Options);
            reader.Skip();
        }

        return null;
    }

    /// <summary>Finds out where the last container of a private file ends. Throws when the file ends before it.</summary>
    public static int FindEnd(byte[] file)
    {
        var reader = Open(file);
        int containers = MessagePackSerializer.Deserialize<ProfileDataInfo>(ref reader, SaveFormat.Options).Containers.Count;
        for (int i = 0; i < containers; i++) reader.Skip();
        return (int)reader.Consumed;
    }

    /// <summary>Takes the content of the public file out of a private file.</summary>
    public static ProfileFiles Split(byte[] content)
    {
        var reader = Open(content);
        var shared = new ArrayBufferWriter<byte>();
        foreach (var info in MessagePackSerializer.Deserialize<ProfileDataInfo>(ref reader, SaveFormat.Options).Containers)
        {
            var container = reader.ReadRaw();
            if (info.Group == ProfileContainerLookupTable.Public) shared.Write(container.FirstSpan);
        }

        return new(content, shared.WrittenSpan.ToArray());
    }

    /// <summary>Reads a public file: what a visitor sees of another player's city.</summary>
    public static (MapStorageV1? Map, RoadsStorageV1? Roads, TransportStorageV1? Transport) DeserializePublic(byte[] content)
    {
        var reader = Open(content);
        return (
            (MapStorageV1?)MessagePackSerializer.Deserialize<IMapStorage?>(ref reader, SaveFormat.Options),
            (RoadsStorageV1?)MessagePackSerializer.Deserialize<IRoadsStorage?>(ref reader, SaveFormat.Options),
            (TransportStorageV1?)MessagePackSerializer.Deserialize<ITransportStorage?>(ref reader, SaveFormat.Options));
    }

    static MessagePackReader Open(byte[] content)
    {
        CheckSize(content.Length);
        return new(content);
    }

    static void CheckSize(int bytes)
    {
        if (bytes > LargestProfile) throw new InvalidDataException("The profile is too large.");
    }

    ProfileDataInfo GetProfileInfo(Profile profile) => new()
    {
        Version = 1,
        Containers = [.. profile.GetContainers().Select(container => new DataContainerInfo
        {
            Version = container.GetVersion(),
            Kind = container.GetContainerType().Name,
            ActualType = container.GetType().Name,
            Group = lookupTable.ResolveGroup(container.GetContainerType()),
        })],
    };

    // Nothing in the game uses the members below.

    /// <summary>Always throws, since a profile can only be saved whole.</summary>
    public ProfileFiles SerializeOnlyChanged(Profile profile) => throw new NotImplementedException("A profile can only be saved whole.");

    /// <summary>
    /// Writes a profile as text. The first line is the header in JSON. Two lines follow for each container: its group and kind, and its content in
    /// JSON.
    /// </summary>
    public string SerializeToJson(Profile profile)
    {
        var header = GetProfileInfo(profile);
        var text = new StringBuilder(MessagePackSerializer.SerializeToJson(header, SaveFormat.Options)).Append('\n');
        foreach (var (info, container) in header.Containers.Zip(profile.GetContainers()).GroupBy(row => row.First.Group).SelectMany(group => group))
        {
            var content = new ArrayBufferWriter<byte>();
            lookupTable.GetLoader(container.GetContainerType()).Write(content, container);
            text.Append($"//{info.Group}-{info.Kind}\n{MessagePackSerializer.ConvertToJson(content.WrittenMemory, SaveFormat.Options)}\n");
        }

        return text.ToString();
    }

    /// <summary>
    /// Reads the text of a profile. A container that is missing, or whose content makes no sense, is replaced by that of a new player. Throws when
    /// a line is no JSON, and when the fallback cannot read what is left to it: the containers for videos and for friends.
    /// </summary>
    public Profile DeserializeFromJson(string save)
    {
        string[] lines = save.Split('\n');
        byte[] header = MessagePackSerializer.ConvertFromJson(lines[0], SaveFormat.Options);
        MessagePackSerializer.Deserialize<ProfileDataInfo>(header, SaveFormat.Options);

        var builder = new ProfileBuilder(lookupTable);
        for (int i = 1; i + 1 < lines.Length; i += 2)
        {
            string kind = lines[i].TrimStart('/').Trim().Split('-')[1];
            byte[] content = MessagePackSerializer.ConvertFromJson(lines[i + 1], SaveFormat.Options);
            try
            {
                builder.Add((IDataContainer)MessagePackSerializer.Deserialize(lookupTable.ResolveType(kind), content, JsonFormat.Options)!);
            }
            catch (Exception exception)
            {
                if (kind == nameof(IAdvStorage)) builder.Add(_jsonFallback.Parse<IAdvStorage, AdvStorageV1>(lines[i + 1]));
                else if (kind == nameof(IFriendsStorage)) builder.Add(_jsonFallback.Parse<IFriendsStorage, FriendsStorageV1>(lines[i + 1]));
                else Log.Exception(exception, $"{kind} cannot be read from JSON");
            }
        }

        Log.Info("Save Restored!");
        return builder.GetProfile();
    }
}

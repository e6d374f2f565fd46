using System.Buffers;
using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Ostrevia.LocalServer;

/// <summary>What the servers remember of their one player from one run of the game to the next.</summary>
public sealed class ServerState
{
    public string Login { get; init; } = "";
    public int Level { get; set; }
    public PublicCard? Card { get; set; }

    /// <summary>The player's friend code. It is computed from the login, so it stays the same even if this state is lost.</summary>
    [JsonIgnore]
    public int UserId => 10_000_000 + Convert.ToInt32(Login[..6], 16);

    /// <summary>The unix time at which the player's game first asked the servers for something.</summary>
    public long Founded { get; set; }

    public Circle Circle { get; init; } = new();

    public List<Score> Scores { get; init; } = [];

    /// <summary>Orders of the server that the game has not carried out yet.</summary>
    public List<Directive> Directives { get; init; } = [];
}

/// <summary>What other players see of this player.</summary>
public sealed record PublicCard(string Name, int Icon, int Status, int Population, int FlightMastering, int TruckMastering);

public sealed record Directive(int TypeId, int Ts, string Data);

/// <summary>Keeps the servers' state beside the saved city.</summary>
sealed class StateFile
{
    public static readonly JsonSerializerOptions Format = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };

    /// <summary>
    /// Refuses a file with incomplete records, or with null where a value belongs. The last good copy of the file is then read instead.
    /// </summary>
    static readonly JsonSerializerOptions Strict = new(Format)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { RefuseMissingElements } },
    };

    const string FileName = "servers.json";

    readonly PlayerFolder _folder;
    readonly ArrayBufferWriter<byte> _content = new();
    byte[] _saved;
    Task<bool> _saving = Task.FromResult(true);

    public StateFile(PlayerFolder folder)
    {
        _folder = folder;
        State = Read();
        _saved = Content().ToArray();
    }

    public ServerState State { get; private set; }

    /// <summary>Begins with an empty state when another player signs in.</summary>
    public void StartFor(string login)
    {
        if (State.Login != login) State = new() { Login = login };
    }

    /// <summary>Writes the state on another thread, if it has changed. When this fails, the next call tries again.</summary>
    public void SaveChanges()
    {
        var content = Content();
        bool failed = _saving is { IsCompleted: true, Result: false };
        if (content.SequenceEqual(_saved) && !failed) return;
        _saved = content.ToArray();
        _saving = _folder.WriteLater(FileName, _saved);
    }

    /// <summary>Returns the state as bytes. They are valid until the next call.</summary>
    ReadOnlySpan<byte> Content()
    {
        _content.ResetWrittenCount();
        using (var writer = new Utf8JsonWriter(_content)) JsonSerializer.Serialize(writer, State, Format);
        return _content.WrittenSpan;
    }

    // Reads the state. If the state is lost, the player loses friends and gifts, but never the city.
    ServerState Read() => _folder.ReadOrDefault(FileName, content => JsonSerializer.Deserialize<ServerState>(content, Strict)) ?? new();

    /// <summary>Refuses lists that contain null. The JSON package itself refuses null in members, but not in the elements of lists.</summary>
    static void RefuseMissingElements(JsonTypeInfo type)
    {
        if (type.Kind is not JsonTypeInfoKind.Enumerable) return;
        type.OnDeserialized = list =>
        {
            if (((IEnumerable)list).Cast<object?>().Contains(null)) throw new JsonException($"A {type.ElementType} is missing.");
        };
    }
}

using System.Reflection;
using MessagePack;
using MessagePack.Formatters;
using MessagePack.Resolvers;

namespace Ostrevia.Game;

/// <summary>How every saved record is written. What the package does by itself it does; the rest stands here.</summary>
sealed class SaveFormat : IFormatterResolver
{
    // Friends' cities and the server's copy come from outside: no more nesting than a save can need.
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
            return definition == typeof(List<>) || definition == typeof(Dictionary<,>) ? Make(typeof(PresentFormatter<>)) : null;
        }

        static IMessagePackFormatter<T> Make(Type formatter) =>
            (IMessagePackFormatter<T>)Activator.CreateInstance(formatter.MakeGenericType(typeof(T)))!;
    }
}

/// <summary>Reads a list or dictionary that is not there as an empty one.</summary>
sealed class PresentFormatter<T> : IMessagePackFormatter<T> where T : new()
{
    static readonly IMessagePackFormatter<T> Inner = StandardResolver.Instance.GetFormatterWithVerify<T>();

    public void Serialize(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) =>
        Inner.Serialize(ref writer, value, options);

    public T Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        Inner.Deserialize(ref reader, options) ?? new();
}

/// <summary>Writes the key of a union in five bytes, whatever its value, as all saves have it.</summary>
sealed class UnionFormatter<T> : IMessagePackFormatter<T?> where T : class
{
    static readonly UnionAttribute[] Cases = [.. typeof(T).GetCustomAttributes<UnionAttribute>()];

    public void Serialize(ref MessagePackWriter writer, T? value, MessagePackSerializerOptions options)
    {
        var type = value?.GetType();
        if (Array.Find(Cases, known => known.SubType == type) is not { } found)
        {
            writer.WriteNil();
            return;
        }

        writer.WriteArrayHeader(2);
        writer.WriteInt32(found.Key);
        MessagePackSerializer.Serialize(found.SubType, ref writer, value, options);
    }

    public T? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
    {
        if (reader.TryReadNil()) return null;
        if (reader.ReadArrayHeader() != 2)
            throw new InvalidOperationException($"Invalid Union data was detected. Type:global::{typeof(T).FullName}");

        options.Security.DepthStep(ref reader);
        int key = reader.ReadInt32();
        T? value = null;
        if (Array.Find(Cases, known => known.Key == key) is { } found)
            value = (T?)MessagePackSerializer.Deserialize(found.SubType, ref reader, options);
        else
            reader.Skip();
        reader.Depth--;
        return value;
    }
}

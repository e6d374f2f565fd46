using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Ostrevia.Game;

/// <summary>The form in which a value is written in the database.</summary>
public enum JsonForm
{
    /// <summary>
    /// The form that suits the type of the property: a whole number, true or false, a text, a fraction, the id of an entity, the number of an
    /// enumeration's member, or a list.
    /// </summary>
    ByType,
    Whole,
    Truth,

    /// <summary>1 for true, 0 for false.</summary>
    Flag,
    Text,

    /// <summary>The key of a translated text.</summary>
    TextKey,

    /// <summary>The key of a picture.</summary>
    AssetKey,

    /// <summary>A text such as "0.25". A number without quotation marks reads as 0.</summary>
    Fraction,
    FractionOrWhole,

    /// <summary>A whole number, or a text whose fraction is cut off.</summary>
    WholeOrFraction,

    /// <summary>A chance, written as a fraction in a text or as a whole number. A number above 1 is a percentage.</summary>
    Chance,
    Entity,
    Choice,
    List,
}

/// <summary>What happens to an entry of a list when the entry is no JSON object.</summary>
public enum OddEntry { ReadAsEmpty, LeftOut, Refused }

/// <summary>Names the JSON key from which a property is read. The property belongs to a record, or to an entry in a list of a record.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class JsonAttribute(string name, JsonForm form = JsonForm.ByType) : Attribute
{
    public string Name { get; } = name;
    public JsonForm Form { get; } = form;

    /// <summary>An older name of the key, which is read when the present one is missing.</summary>
    public string? FormerName { get; init; }

    /// <summary>The id of the entity that the property gets when the key is missing.</summary>
    public int DefaultId { get; init; }

    /// <summary>Whether an entry is left out of its list when this value is missing, empty or an unknown entity.</summary>
    public bool Required { get; init; }

    /// <summary>Whether an entity or a list may be missing. <see cref="Record.HasLinksTo"/> ignores optional entities.</summary>
    public bool Optional { get; init; }

    /// <summary>Whether the value may be something else than a list, such as null. The list is then empty.</summary>
    public bool Nullable { get; init; }

    public OddEntry OddEntries { get; init; }

    /// <summary>The folder in which the asset lies. Nothing reads this value: the code that shows the asset adds the folder itself.</summary>
    public string Folder { get; init; } = "";

    /// <summary>Whether lists are sorted by this value of their entries.</summary>
    public bool Sorts { get; init; }
}

/// <summary>An entry of a record that calculates something as soon as all its values were read.</summary>
public interface IAfterReading
{
    void AfterReading();
}

/// <summary>The keys of a record, or of an entry in a record's list, in the order in which they are written.</summary>
public sealed class RecordLayout
{
    static readonly ConcurrentDictionary<Type, RecordLayout> Layouts = new();
    readonly RecordKey[] _requiredFirst;

    RecordLayout(Type type)
    {
        Type = type;
        Keys = [..
            from property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            let json = property.GetCustomAttribute<JsonAttribute>()
            where json is not null
            select new RecordKey(property, json)];
        _requiredFirst = [.. Keys.Where(key => key.Json.Required), .. Keys.Where(key => !key.Json.Required)];
        SortKey = Keys.FirstOrDefault(key => key.Json.Sorts);
    }

    public Type Type { get; }
    public IReadOnlyList<RecordKey> Keys { get; }

    /// <summary>The key by which a list of such entries is sorted.</summary>
    internal RecordKey? SortKey { get; }

    public static RecordLayout Of(Type type) => Layouts.GetOrAdd(type, static type => new RecordLayout(type));

    /// <summary>Fills an object from JSON. False when a required value is missing, empty or an unknown entity.</summary>
    internal bool Read(object target, Dictionary<string, object?>? data, IResolver resolver)
    {
        foreach (var key in _requiredFirst)
            if (!key.Read(target, data, resolver)) return false;
        (target as IAfterReading)?.AfterReading();
        return true;
    }

    internal Dictionary<string, object?> Write(object source, Dictionary<string, object?> data)
    {
        foreach (var key in Keys)
            if (key.Write(source) is { } value) data[key.Name] = value;
        return data;
    }

    /// <summary>Whether the record refers to the entity. Optional entities do not count, but the entries of optional lists do.</summary>
    internal bool Links(object source, int entityId) => Keys.Any(key => key.Links(source, entityId));
}

/// <summary>One key of a record and its property.</summary>
public sealed class RecordKey
{
    // The field behind the property, which is set without the setter. There are hundreds of setters, and compiling them would make the start
    // slower.
    readonly FieldInfo _field;
    readonly Type _type;
    readonly Parser _parse;

    internal RecordKey(PropertyInfo property, JsonAttribute json)
    {
        Json = json;
        _type = property.PropertyType;
        _field = property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)
            ?? throw new InvalidOperationException($"{property.DeclaringType.Name}.{property.Name} is no automatic property.");
        Form = json.Form is not JsonForm.ByType ? json.Form : FormOf(_type);
        Items = Form is JsonForm.List ? RecordLayout.Of(_type.GenericTypeArguments[0]) : null;
        _parse = ParserOf(Form);
    }

    /// <summary>
    /// Reads the value of a key. A missing key gives 0, false or an empty text. For a missing entity or list, the attribute of the property
    /// decides.
    /// </summary>
    delegate object? Parser(Dictionary<string, object?>? data, string name, IResolver resolver);

    public string Name => Json.Name;
    public JsonForm Form { get; }

    /// <summary>The attribute of the property, which says how the value is written.</summary>
    public JsonAttribute Json { get; }

    /// <summary>The enumeration that contains the possible values of a <see cref="JsonForm.Choice"/>. Null for all other forms.</summary>
    public Type? Choices => Form is JsonForm.Choice ? _type : null;

    /// <summary>The keys that each entry of a <see cref="JsonForm.List"/> has. Null for all other forms.</summary>
    public RecordLayout? Items { get; }

    static JsonForm FormOf(Type type) =>
        type == typeof(int) || type == typeof(long) ? JsonForm.Whole
        : type == typeof(bool) ? JsonForm.Truth
        : type == typeof(string) ? JsonForm.Text
        : type == typeof(float) ? JsonForm.Fraction
        : type == typeof(Entity) ? JsonForm.Entity
        : type.IsEnum ? JsonForm.Choice
        : JsonForm.List;

    /// <summary>Reads the value into an object. False when the key is required, but missing, empty or an unknown entity.</summary>
    internal bool Read(object target, Dictionary<string, object?>? data, IResolver resolver)
    {
        string name = Json.FormerName is { } former && !Has(data, Name) ? former : Name;
        if (Json.Required && !Has(data, name)) return false;
        object? value = _parse(data, name, resolver);
        if (Json.Required && value is null or "") return false;
        _field.SetValue(target, value);
        return true;
    }

    static bool Has(Dictionary<string, object?>? data, string name) => data?.ContainsKey(name) is true;

    Parser ParserOf(JsonForm form) => form switch
    {
        JsonForm.Whole when _type == typeof(long) => (data, name, _) => (long)data.GetInt(name),
        JsonForm.Whole => (data, name, _) => data.GetInt(name),
        JsonForm.Truth => (data, name, _) => data.GetBool(name),
        JsonForm.Flag => (data, name, _) => data.GetInt(name) == 1,
        JsonForm.Fraction => (data, name, _) => data.GetFloat(name),
        JsonForm.FractionOrWhole => (data, name, _) => data.GetFloatPreviousInt(name),
        JsonForm.WholeOrFraction => (data, name, _) => data.GetIntPreviousFloat(name),
        JsonForm.Chance => (data, name, _) => Chance(data.GetFloatPreviousInt(name)),
        JsonForm.Choice => (data, name, _) => Enum.ToObject(_type, data.GetInt(name)),
        JsonForm.Entity => ParseEntity,
        JsonForm.List => ParseList,
        _ => (data, name, _) => data.GetString(name) ?? "",
    };

    Entity? ParseEntity(Dictionary<string, object?>? data, string name, IResolver resolver)
    {
        if (Has(data, name)) return resolver.GetEntityById(data.GetInt(name));
        return Json.Optional ? null : resolver.GetEntityById(Json.DefaultId);
    }

    IList ParseList(Dictionary<string, object?>? data, string name, IResolver resolver)
    {
        List<object> items = [];
        foreach (var entry in EntriesOf(data, name))
        {
            object item = Activator.CreateInstance(Items!.Type)!;
            if (Items.Read(item, entry, resolver)) items.Add(item);
        }

        if (Items!.SortKey is { } key) items = [.. items.OrderBy(item => (int)key._field.GetValue(item)!)];
        var list = (IList)Activator.CreateInstance(_type)!;
        items.ForEach(item => list.Add(item));
        return list;
    }

    /// <summary>
    /// Finds the entries of a list. An entry that is no JSON object gives null, unless <see cref="JsonAttribute.OddEntries"/> says that such
    /// entries are left out or refused.
    /// </summary>
    IEnumerable<Dictionary<string, object?>?> EntriesOf(Dictionary<string, object?>? data, string name)
    {
        object? value = null;
        if (data?.TryGetValue(name, out value) is false) return Json.Optional ? [] : throw new KeyNotFoundException($"The list \"{name}\" is missing.");
        if (value is not List<object?> entries) return Json.Nullable ? [] : throw new InvalidCastException($"\"{name}\" is no list.");

        var maps = entries.ConvertAll(entry => entry as Dictionary<string, object?>);
        if (Json.OddEntries is OddEntry.LeftOut) return maps.OfType<Dictionary<string, object?>>();
        if (Json.OddEntries is OddEntry.Refused && maps.Contains(null)) throw new InvalidCastException($"An entry of \"{name}\" is no object.");
        return maps;
    }

    static float Chance(float value) => value > 1 ? Math.Min(value / 100, 1) : value;

    internal object? Write(object source)
    {
        object? value = _field.GetValue(source);
        return Form switch
        {
            JsonForm.Whole or JsonForm.WholeOrFraction or JsonForm.Choice => Convert.ToInt64(value, CultureInfo.InvariantCulture),
            JsonForm.Flag => value is true ? 1L : 0L,
            JsonForm.Fraction or JsonForm.FractionOrWhole or JsonForm.Chance => ((float)value!).ToString("G7", CultureInfo.InvariantCulture),
            JsonForm.Entity => value is Entity entity ? (long)entity.Id : Json.Optional ? null : 0L,
            JsonForm.List => ((IList)value!).Cast<object>().Select(item => (object?)Items!.Write(item, [])).ToList(),
            _ => value,
        };
    }

    internal bool Links(object source, int entityId) => Form switch
    {
        JsonForm.Entity => !Json.Optional && (_field.GetValue(source) as Entity)?.Id == entityId,
        JsonForm.List => ((IList)_field.GetValue(source)!).Cast<object>().Any(item => Items!.Links(item, entityId)),
        _ => false,
    };
}

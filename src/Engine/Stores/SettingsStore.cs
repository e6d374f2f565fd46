using System.Globalization;
using System.Text.Json;

namespace Ostrevia.Engine;

/// <summary>
/// Keeps texts and whole numbers by key, from one run of the game to the next. A change is only kept after a call of <see cref="Save"/>.
/// </summary>
public sealed class SettingsStore
{
    const string FileName = "settings.json";
    static readonly JsonSerializerOptions Readable = new() { WriteIndented = true };

    readonly PlayerFolder _folder;
    readonly SortedDictionary<string, string> _values;
    bool _changed;
    Task<bool> _saving = Task.FromResult(true);

    public SettingsStore(PlayerFolder folder)
    {
        _folder = folder;
        _values = new(Read(), StringComparer.Ordinal);
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetText(string key, string missing = "") => _values.GetValueOrDefault(key, missing);

    public long GetNumber(string key, long missing = 0) =>
        long.TryParse(GetText(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number) ? number : missing;

    public void Set(string key, string text)
    {
        if (_values.TryGetValue(key, out string? old) && old == text) return;
        _values[key] = text;
        _changed = true;
    }

    public void Set(string key, long number) => Set(key, number.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => _changed |= _values.Remove(key);

    /// <summary>Writes the changes, if there are any, on another thread. When this fails, the next call tries again.</summary>
    public void Save()
    {
        bool failed = _saving is { IsCompleted: true, Result: false };
        if (!_changed && !failed) return;
        _changed = false;
        _saving = _folder.WriteLater(FileName, JsonSerializer.SerializeToUtf8Bytes(_values, Readable));
    }

    Dictionary<string, string> Read()
    {
        var values = _folder.ReadOrDefault(FileName, content => JsonSerializer.Deserialize<Dictionary<string, string>>(content)) ?? [];
        return values.Where(entry => entry.Value is not null).ToDictionary();
    }
}

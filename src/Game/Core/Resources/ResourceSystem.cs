using System.Numerics;
using System.Text.Json;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Finds the assets of the game by key: pictures, texts, settings, and new instances of views and models. No asset has to be loaded first. So
/// callbacks run before the call returns, and awaits do not wait. A missing asset is null, except in <see cref="LoadStringAsync"/>.
/// </summary>
public interface IResourceSystem
{
    /// <typeparam name="T"><see cref="Picture"/> for a picture, string for a text, bytes for a file, or a class of settings</typeparam>
    void LoadAsync<T>(string resourceName, Action<T?>? onComplete) where T : class;

    /// <summary>Loads an asset that the game cannot do without: a missing one is an error in the log.</summary>
    void LoadAsyncWithResult<T>(string resourceName, Action<T?>? onComplete) where T : class;

    void InstantiateAsync<T>(string resourceName, Action<T?>? onComplete) where T : class;
    void InstantiateAsync<T>(string resourceName, Node parent, Action<T?>? onComplete) where T : class;
    void InstantiateAsync<T>(string resourceName, Vector3 position, Quaternion rotation, Action<T?>? onComplete) where T : class;
    Task<T?> LoadAsync<T>(string assetName) where T : class;

    /// <summary>Loads a text. Throws when there is none.</summary>
    Task<string> LoadStringAsync(string assetName);

    // Nothing in the game uses the members below.
    void LoadObservableSpriteAsync(string spriteName, ObservableValue<Picture?> icon);
    void ReleaseInstance(Node resource);
}

public sealed class AssetResourceSystem : IResourceSystem
{
    readonly Dictionary<(Type, string), object> _settings = [];

    public void LoadObservableSpriteAsync(string spriteName, ObservableValue<Picture?> icon) => icon.Value = Assets.Picture(spriteName);

    public void LoadAsync<T>(string resourceName, Action<T?>? onComplete) where T : class => onComplete?.Invoke(Load<T>(resourceName));

    public void LoadAsyncWithResult<T>(string resourceName, Action<T?>? onComplete) where T : class
    {
        var resource = Load<T>(resourceName);
        if (resource is null) Log.Error($"Can not load resource at {resourceName}");
        onComplete?.Invoke(resource);
    }

    public void InstantiateAsync<T>(string resourceName, Action<T?>? onComplete) where T : class => onComplete?.Invoke(Make(resourceName)?.Find<T>());

    public void InstantiateAsync<T>(string resourceName, Node parent, Action<T?>? onComplete) where T : class
    {
        var made = Make(resourceName);
        if (made is not null) parent.Add(made);
        onComplete?.Invoke(made?.Find<T>());
    }

    public void InstantiateAsync<T>(string resourceName, Vector3 position, Quaternion rotation, Action<T?>? onComplete) where T : class
    {
        var made = Make(resourceName);
        if (made is Node3D placed) (placed.Position, placed.Rotation) = (position, rotation);
        onComplete?.Invoke(made?.Find<T>());
    }

    public void ReleaseInstance(Node resource) => resource.Destroy();

    public Task<T?> LoadAsync<T>(string assetName) where T : class => Task.FromResult(Load<T>(assetName));

    public Task<string> LoadStringAsync(string assetName) =>
        Assets.Text(assetName) is { } text ? Task.FromResult(text) : Task.FromException<string>(new FileNotFoundException($"There is no text {assetName}."));

    static Node? Make(string resourceName) => Assets.Build<Node>(resourceName);

    T? Load<T>(string key) where T : class
    {
        if (typeof(T) == typeof(Picture)) return Assets.Picture(key) as T;
        if (typeof(T) == typeof(string)) return Assets.Text(key) as T;
        if (typeof(T) == typeof(byte[])) return Assets.Data(key) as T;
        if (_settings.TryGetValue((typeof(T), key), out var known)) return (T)known;
        if (Assets.Text(key) is not { } text) return null;
        var settings = JsonSerializer.Deserialize<T>(text, JsonSerializerOptions.Web);
        if (settings is not null) _settings[(typeof(T), key)] = settings;
        return settings;
    }
}

public static class ResourceSystemExtensions
{
    public static Task<T?> WaitInstantiateAsync<T>(this IResourceSystem resourceSystem, string resourceName) where T : class =>
        Wait<T>(done => resourceSystem.InstantiateAsync(resourceName, done));

    static Task<T?> Wait<T>(Action<Action<T?>> start)
    {
        var result = new TaskCompletionSource<T?>();
        start(value => result.TrySetResult(value));
        return result.Task;
    }

    // Nothing in the game uses the methods below.
    public static Task<T?> WaitLoadAsync<T>(this IResourceSystem resourceSystem, string resourceName) where T : class =>
        Wait<T>(done => resourceSystem.LoadAsync(resourceName, done));

    public static Task<T?> WaitInstantiateAsync<T>(this IResourceSystem resourceSystem, string resourceName, Node parent) where T : class =>
        Wait<T>(done => resourceSystem.InstantiateAsync(resourceName, parent, done));

    public static Task<T?> WaitInstantiateAsync<T>(
        this IResourceSystem resourceSystem,
        string resourceName,
        Vector3 position,
        Quaternion orientation) where T : class =>
        Wait<T>(done => resourceSystem.InstantiateAsync(resourceName, position, orientation, done));
}

public static class ResourceRegister
{
    public static void AddAssetResourceSystem(this ServicesSystem services)
    {
        Models.Register();
        KitPictures.Register();
        services.Add<IResourceSystem>(new AssetResourceSystem());
    }
}

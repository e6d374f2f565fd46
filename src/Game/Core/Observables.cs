using System.Numerics;

namespace Ostrevia.Game;

public interface IZCObserver<in T>
{
    void Notify(T value);
}

/// <summary>A value that tells its observers when it changes.</summary>
public interface IZCObservable<out T>
{
    T Value { get; }
    void AddObserver(IZCObserver<T> observer);
    void RemoveObserver(IZCObserver<T> observer);
    void NotifyObservers();
}

/// <summary>
/// Observers in the order in which they were added. The array is never changed, but replaced by a new one. So observers can be added or removed
/// while all of them are being told.
/// </summary>
struct Observers<T>() where T : class
{
    public T[] All { get; private set; } = [];

    public void Add(T observer) => All = [.. All, observer];

    public void Remove(T observer)
    {
        int at = Array.IndexOf(All, observer);
        if (at >= 0) All = [.. All[..at], .. All[(at + 1)..]];
    }
}

/// <summary>
/// A value that a window shows. Observers hear of each change before the assignment returns. Assigning the same value again is no change,
/// unless the value is null.
/// </summary>
public class ObservableValue<T>(T value) : IZCObservable<T>
{
    Observers<IZCObserver<T>> _observers = new();
    T _value = value;

    public T Value
    {
        get => _value;
        set
        {
            if (!IsNews(value)) return;
            _value = value;
            NotifyObservers();
        }
    }

    public void AddObserver(IZCObserver<T> observer) => _observers.Add(observer);

    public void RemoveObserver(IZCObserver<T> observer) => _observers.Remove(observer);

    /// <summary>
    /// Tells all observers. If one of them assigns another value, the observers after it hear only the new value, and hear it twice.
    /// </summary>
    public void NotifyObservers()
    {
        foreach (var observer in _observers.All) observer.Notify(_value);
    }

    protected virtual bool IsNews(T value) => _value is null || !EqualityComparer<T>.Default.Equals(_value, value);
}

/// <summary>
/// A value that tells its observers of every assignment, even of the same value: for requests such as "scroll to 3", which may come twice.
/// </summary>
public class ObservableAnnoyingValue<T>(T value) : ObservableValue<T>(value)
{
    protected override bool IsNews(T value) => true;
}

public sealed class ObservableString(string? value = null) : ObservableValue<string?>(value);
public sealed class ObservableSprite(Picture? value = null) : ObservableValue<Picture?>(value);
public sealed class ObservableFloat(float value = 0) : ObservableValue<float>(value);
public sealed class ObservableInt(int value = 0) : ObservableValue<int>(value);
public sealed class ObservableLong(long value = 0) : ObservableValue<long>(value);
public sealed class ObservableBool(bool value = false) : ObservableValue<bool>(value);
public sealed class ObservableColor(Colour value = default) : ObservableValue<Colour>(value);
public sealed class ObservableVector2(Vector2 value = default) : ObservableValue<Vector2>(value);
public sealed class AnnoyingInt(int value = 0) : ObservableAnnoyingValue<int>(value);
public sealed class AnnoyingBool(bool value = false) : ObservableAnnoyingValue<bool>(value);
public sealed class AnnoyingString(string? value = null) : ObservableAnnoyingValue<string?>(value);
/// <summary>Nothing in the game uses this class at present.</summary>
public sealed class AnnoyingVector2(Vector2 value = default) : ObservableAnnoyingValue<Vector2>(value);

/// <summary>An observer that calls back when a value changes.</summary>
public class DefaultZCObserver<T>(Action<T> onNotify) : IZCObserver<T>
{
    public void Notify(T value) => onNotify(value);
}

public sealed class BoolZCObserver(Action<bool> onNotify) : DefaultZCObserver<bool>(onNotify);
public sealed class IntZCObserver(Action<int> onNotify) : DefaultZCObserver<int>(onNotify);
/// <summary>Nothing in the game uses this class at present.</summary>
public sealed class StringZCObserver(Action<string?> onNotify) : DefaultZCObserver<string?>(onNotify);

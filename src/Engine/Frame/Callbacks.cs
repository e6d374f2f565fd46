/*
 * Calls the listeners of a delegate one by one, where a plain invocation would end at the first
 * exception. Each CallEach overload packs its arguments into one state value and hands it to Each
 * with a static lambda that unpacks it, so the loop and the error handling exist once.
 */
namespace Ostrevia.Engine;

/// <summary>
/// Raises an event whose listeners must not harm each other: a listener that throws is logged, and the others are still called.
/// </summary>
public static class Callbacks
{
    public static void CallEach(this Action? callbacks) => Each(callbacks, 0, static (callback, _) => callback());

    public static void CallEach<T>(this Action<T>? callbacks, T value) => Each(callbacks, value, static (callback, value) => callback(value));

    public static void CallEach<T1, T2>(this Action<T1, T2>? callbacks, T1 first, T2 second) =>
        Each(callbacks, (first, second), static (callback, values) => callback(values.first, values.second));

    public static void CallEach<T1, T2, T3>(this Action<T1, T2, T3>? callbacks, T1 first, T2 second, T3 third) =>
        Each(callbacks, (first, second, third), static (callback, values) => callback(values.first, values.second, values.third));

    public static void CallEach<T1, T2, T3, T4>(this Action<T1, T2, T3, T4>? callbacks, T1 first, T2 second, T3 third, T4 fourth) =>
        Each(callbacks, (first, second, third, fourth), static (callback, values) => callback(values.first, values.second, values.third, values.fourth));

    static void Each<TCallback, TState>(TCallback? callbacks, TState state, Action<TCallback, TState> call) where TCallback : Delegate
    {
        // An event without listeners is null, so raising it does nothing.
        if (callbacks is null) return;
        // Delegates are immutable, so a listener that subscribes or unsubscribes during the loop
        // changes only later calls.
        foreach (var callback in Delegate.EnumerateInvocationList(callbacks))
        {
            try
            {
                call(callback, state);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}

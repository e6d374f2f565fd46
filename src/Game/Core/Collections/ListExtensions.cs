namespace Ostrevia.Game;

public static class ListExtensions
{
    public static IEnumerable<T> AsReverse<T>(this IReadOnlyList<T> list)
    {
        for (int i = list.Count - 1; i >= 0; i--) yield return list[i];
    }

    /// <summary>Finds the first element that is a T, without allocating memory.</summary>
    public static T? FirstOf<T>(this IReadOnlyList<object> list) where T : class
    {
        for (int i = 0; i < list.Count; i++)
            if (list[i] is T found) return found;
        return null;
    }

    /// <summary>Removes the last element and returns it.</summary>
    public static T Pop<T>(this List<T> list)
    {
        var last = list[^1];
        list.RemoveAt(list.Count - 1);
        return last;
    }

    public static T Random<T>(this IReadOnlyList<T> list, Random random) => list[random.Next(list.Count)];

    // Nothing in the game uses the method below.

    /// <summary>Removes the first element and returns it.</summary>
    public static T Shift<T>(this List<T> list)
    {
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }
}

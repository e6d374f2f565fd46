/*
 * Extends lists with a lazy backward walk, a random pick, and Pop and Shift, which change the list
 * and throw when it is empty.
 */
namespace Ostrevia.Game;

public static class ListExtensions
{
    /// <summary>
    /// Copies nothing, so the loop body may remove the current element without skipping another.
    /// </summary>
    public static IEnumerable<T> AsReverse<T>(this IReadOnlyList<T> list)
    {
        for (int i = list.Count - 1; i >= 0; i--) yield return list[i];
    }

    /// <summary>Takes the last element out.</summary>
    public static T Pop<T>(this List<T> list)
    {
        var last = list[^1];
        list.RemoveAt(list.Count - 1);
        return last;
    }

    /// <summary>Takes the first element out.</summary>
    public static T Shift<T>(this List<T> list)
    {
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }

    public static T Random<T>(this IReadOnlyList<T> list, Random random) => list[random.Next(list.Count)];
}

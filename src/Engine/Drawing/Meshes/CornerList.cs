using System.Collections;

namespace Ostrevia.Engine;

/// <summary>
/// The corners of triangles, three for each triangle, as the indices of their vertices. The indices take two bytes each unless one of them is
/// too large for that.
/// </summary>
public sealed class CornerList : IReadOnlyList<int>
{
    readonly ushort[]? _short;
    readonly int[] _long = [];

    public CornerList(int[] numbers)
    {
        if (numbers.Length > 0 && numbers.Max() > ushort.MaxValue) _long = numbers;
        else _short = Array.ConvertAll(numbers, number => (ushort)number);
    }

    public int Count => _short?.Length ?? _long.Length;

    public int this[int index] => _short?[index] ?? _long[index];

    /// <summary>The indices in two bytes each. Null when one of them needs more.</summary>
    internal ushort[]? Short => _short;

    public int[] ToArray() => _short is null ? [.. _long] : Array.ConvertAll(_short, number => (int)number);

    public IEnumerator<int> GetEnumerator()
    {
        for (int i = 0; i < Count; i++) yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

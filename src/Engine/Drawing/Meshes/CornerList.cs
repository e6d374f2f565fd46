using System.Collections;

namespace Ostrevia.Engine;

/// <summary>The corners of triangles, three each: numbers of vertices, kept in two bytes each where that is enough.</summary>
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

    /// <summary>None where a number needs more than two bytes.</summary>
    internal ushort[]? Short => _short;

    public int[] ToArray() => _short is null ? [.. _long] : Array.ConvertAll(_short, number => (int)number);

    public IEnumerator<int> GetEnumerator()
    {
        for (int i = 0; i < Count; i++) yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

using System.Numerics;

namespace Ostrevia.Game;

public interface IQuadNode
{
    /// <summary>The place on the ground, seen from above: x and z.</summary>
    Vector2 Position { get; }
}

/// <summary>
/// Finds the items within a rectangle without looking at all others. An item counts as being where it was when it was inserted.
/// </summary>
public sealed class QuadTree<T>(Rect bounds) where T : class, IQuadNode
{
    const int NodesLimit = 10;

    /// <summary>
    /// How deep the tree may get. Items at the same point cannot be separated, so the lowest leaves may have any number of them.
    /// </summary>
    const int DeepestLevel = 8;

    readonly Quadrant _root = new(bounds, 0);
    readonly Dictionary<T, Vector2> _places = [];

    public int Count => _places.Count;

    /// <summary>
    /// Inserts an item. If the tree already contains the item, the item moves to its present place. False when this place lies outside the
    /// tree: the tree then does not contain the item.
    /// </summary>
    public bool Insert(T item)
    {
        Remove(item);
        var place = item.Position;
        if (!bounds.Contains(place)) return false;
        _places[item] = place;
        _root.Insert(new(item, place));
        return true;
    }

    public bool Remove(T item) => _places.Remove(item, out var place) && _root.LeafAt(place).Entries.Remove(new(item, place));

    public void Query(Rect area, Action<T> found) => _root.Query(area, found);

    readonly record struct Entry(T Item, Vector2 Place);

    sealed class Quadrant(Rect bounds, int level)
    {
        Quadrant[]? _subTrees;

        public List<Entry> Entries { get; } = [];

        /// <summary>
        /// Returns the smallest part of the tree in which a place lies. The place is only compared with the middle of each part, so that
        /// rounding at the outer edges loses no item.
        /// </summary>
        public Quadrant LeafAt(Vector2 place) =>
            _subTrees?[(place.X < bounds.Centre.X ? 0 : 1) + (place.Y < bounds.Centre.Y ? 0 : 2)].LeafAt(place) ?? this;

        public void Insert(Entry entry)
        {
            var leaf = LeafAt(entry.Place);
            leaf.Entries.Add(entry);
            leaf.SubdivideIfFull();
        }

        public void Query(Rect area, Action<T> found)
        {
            if (area.Intersect(bounds).IsEmpty) return;
            foreach (var entry in Entries)
                if (area.Contains(entry.Place)) found(entry.Item);
            foreach (var subTree in _subTrees ?? []) subTree.Query(area, found);
        }

        void SubdivideIfFull()
        {
            if (Entries.Count <= NodesLimit || level == DeepestLevel) return;
            _subTrees = [Quarter(0, 0), Quarter(1, 0), Quarter(0, 1), Quarter(1, 1)];
            Entries.ForEach(Insert);
            Entries.Clear();
        }

        Quadrant Quarter(int column, int row) => new(new(bounds.Min + new Vector2(column, row) * bounds.Size / 2, bounds.Size / 2), level + 1);
    }
}

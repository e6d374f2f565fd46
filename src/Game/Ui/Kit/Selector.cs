namespace Ostrevia.Game;

/// <summary>Keeps one of several elements selected.</summary>
public sealed class Selector<T>(Action<T> onSelect, Action<T> onDeselect) where T : class
{
    public T? Selected { get; private set; }

    /// <summary>Selects an element. Null selects none.</summary>
    public void Select(T? element)
    {
        if (Selected is not null && Selected.Equals(element)) return;
        if (Selected is not null) onDeselect(Selected);
        Selected = element;
        if (element is not null) onSelect(element);
    }
}

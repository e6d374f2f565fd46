namespace Ostrevia.Game;

/// <summary>The card of an offer or an event on the main screen.</summary>
public interface IWidget
{
    IconPositionType Place { get; }
    IndicatorID IndicatorID { get; }

    /// <summary>The key of the card's text.</summary>
    string Name { get; }

    string IconPath { get; }
    string BackgroundPath { get; }
    bool TimerVisibility { get; }

    /// <summary>
    /// The seconds until the offer or event ends. For an offer that gives free gifts, these are the seconds until the next gift can be claimed.
    /// </summary>
    ObservableInt TimeLeft { get; }

    /// <summary>Whether the icon should catch the player's eye.</summary>
    ObservableBool? CallsPlayer => null;

    void OnButtonClick();
}

/// <summary>Collects the cards of running offers and events. The main screen shows them.</summary>
public interface IWidgetService
{
    event Action OnWidgetsChange;

    /// <summary>The cards in the order in which they were added.</summary>
    IReadOnlyList<IWidget> Widgets { get; }

    void AddWidget(IWidget widget);
    void RemoveWidget(IWidget widget);
}

public sealed class WidgetService : IWidgetService
{
    readonly List<IWidget> _widgets = [];

    public event Action? OnWidgetsChange;

    public IReadOnlyList<IWidget> Widgets => _widgets;

    public void AddWidget(IWidget widget)
    {
        if (_widgets.Contains(widget)) return;
        _widgets.Add(widget);
        OnWidgetsChange.CallEach();
    }

    public void RemoveWidget(IWidget widget)
    {
        _widgets.Remove(widget);
        OnWidgetsChange.CallEach();
    }
}

public static class WidgetServiceRegister
{
    public static void AddWidgetService(this ServicesSystem services) => services.Add<IWidgetService, WidgetService>();
}

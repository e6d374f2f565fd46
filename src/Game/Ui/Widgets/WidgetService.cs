namespace Ostrevia.Game;

/// <summary>The card that an offer or an event wants on the main screen.</summary>
public interface IWidget
{
    IconPositionType Place { get; }
    IndicatorID IndicatorID { get; }

    /// <summary>The key of a text.</summary>
    string Name { get; }

    string IconPath { get; }
    string BackgroundPath { get; }
    bool TimerVisibility { get; }

    /// <summary>In seconds.</summary>
    ObservableInt TimeLeft { get; }

    /// <summary>True while a gift waits to be taken.</summary>
    ObservableBool? ShowAnimation => null;

    /// <summary>True while its icon is to draw the eye.</summary>
    ObservableBool? CallsPlayer => ShowAnimation;

    void OnButtonClick();
}

/// <summary>Offers and events hand in their cards while they run; the main screen follows the list.</summary>
public interface IWidgetService
{
    event Action OnWidgetsChange;

    /// <summary>Each once, in the order in which they came.</summary>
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

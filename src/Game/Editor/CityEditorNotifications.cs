namespace Ostrevia.Game;

/// <summary>
/// Changes what taps do in the construction mode. Taps then also reach things that traffic hides. A tap outside the player's land tells him
/// that he can only build on his own land.
/// </summary>
public sealed class CityEditorNotifications(
    IExpansionsSystem expansionsSystem,
    IMapControlSystem mapControl,
    ITileMap<MapObject> map,
    IMessageService messages,
    ILocalizationService texts)
{
    bool _isActive;

    public void OnStartEdit()
    {
        if (_isActive) return;
        _isActive = true;
        mapControl.SeesThroughTraffic = true;
        mapControl.OnExpansionClick += OnExpansionClick;
        mapControl.OnMapObjectClick += OnMapObjectClick;
    }

    public void OnFinishEdit()
    {
        _isActive = false;
        mapControl.SeesThroughTraffic = false;
        mapControl.OnExpansionClick -= OnExpansionClick;
        mapControl.OnMapObjectClick -= OnMapObjectClick;
    }

    void OnExpansionClick(NoExpansionInfo info) => Check(info.Tile);

    void OnMapObjectClick(MapObject mapObject)
    {
        if (map.GetTile(mapObject) is { } tile) Check(tile);
    }

    void Check(Tile tile)
    {
        if (!expansionsSystem.TryToGetPurchasedExpansion(tile, out _)) messages.SendMessage(new ToastMessage(texts.Localize("text_toaster_only_city")));
    }
}

public static class CityEditorNotificationsRegister
{
    public static void AddCityEditorNotifications(this ServicesSystem services)
    {
        var notifications = services.New<CityEditorNotifications>();
        var editor = services.Get<ICityEditorController>();
        editor.OnStartEdit += notifications.OnStartEdit;
        editor.OnFinishEdit += notifications.OnFinishEdit;
    }
}

namespace Ostrevia.Game;

/// <summary>Shows the main screen step by step during the first lesson, and hides offers and events during every lesson.</summary>
public sealed class HUDViewTutorialController
{
    readonly HUDModel _model;

    public HUDViewTutorialController(HUDView view, HUDModel model, ITutorialSystemEventDispatcher tutorials)
    {
        View = view;
        _model = model;
        tutorials.OnStartTutorial += _ => SetWidgetsAndOffersActive(false);
        tutorials.OnFinishedTutorial += _ => SetWidgetsAndOffersActive(true);
    }

    /// <summary>The view, which has the buttons at which arrows point.</summary>
    public HUDView View { get; }

    public void HideAll() => VisibilityAll(false);

    public void ShowAll() => VisibilityAll(true);

    /// <summary>Shows the first part: the level and the counters.</summary>
    public void ShowOne()
    {
        _model.PlayerLevelWidget.Visibility.Value = true;
        _model.ResourcesWidget.Visibility.Value = true;
    }

    /// <summary>Shows the second part: the quests.</summary>
    public void ShowTwo() => ShowQuestPanel();

    /// <summary>Shows the third part: the radar and the counter of flight stars.</summary>
    public void ShowThree()
    {
        ShowTransportTrackingPanel();
        ShowMastering();
    }

    public void ShowQuestPanel() => _model.QuestsWidget.Visibility.Value = true;

    /// <summary>Shows the radar, which opens the tracking panel.</summary>
    public void ShowTransportTrackingPanel() => _model.RadarWidget.Visibility.Value = true;

    /// <summary>Shows the counter of flight stars.</summary>
    public void ShowMastering() => _model.MasteringWidget.IsAllowed = true;

    public void SetBottomButtonsVisibility(bool isVisible) => _model.Animations.ShowSettingPanel(isVisible);

    public void SetSoundButtonActive(bool isActive) => _model.SoundWidget.Visibility.Value = isActive;

    public void SetWidgetsAndOffersActive(bool isActive)
    {
        _model.EventWidget.IsAllowed = isActive;
        _model.SimpleOfferWidget.IsAllowed = isActive;
    }

    void VisibilityAll(bool isVisible)
    {
        BaseWidgetModel[] widgets =
            [_model.PlayerLevelWidget, _model.ResourcesWidget, _model.QuestsWidget, _model.OrdersWidget, _model.RadarWidget, _model.BuffsWidget];
        foreach (var widget in widgets) widget.Visibility.Value = isVisible;
        _model.MasteringWidget.IsAllowed = isVisible;
        SetBottomButtonsVisibility(isVisible);
    }

    // Nothing in the game uses the methods below.
    public void ShowCollectionsButton() => _model.OrdersWidget.Visibility.Value = true;
    public void ShowMailButton() => _model.MenuWidget.MailButtonVisibility.Value = true;
    public void ShowStorageButton() => _model.MenuWidget.WarehouseButtonVisibility.Value = true;
    public void ShowShopButton() => _model.MenuWidget.ShopButtonVisibility.Value = true;
    public void ShowBottomButtons() => SetBottomButtonsVisibility(true);
    public void ShowWidgets() => SetWidgetsAndOffersActive(true);
}

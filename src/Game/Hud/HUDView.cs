/*
 * Lays out the main screen and slides groups of its widgets out of the way. Field initializers
 * create the widgets with their corner, offset and way out, and the constructor puts some of them
 * into rows and adds everything to the view. HUDViewModel binds the public fields to their models
 * and calls the two slide methods. The radar and the menu are slid by binders of their own, so
 * they are in neither group.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The main screen with its counters and buttons. Each part belongs to a corner of the screen, and the middle stays free.</summary>
public sealed class HUDView : View
{
    /// <summary>
    /// Offsets count from the chosen corner, and y grows upwards. That is why QuestsTop is
    /// negative: the quests start 196 below the top edge.
    /// </summary>
    const float Margin = HudLook.Margin, VeilHeight = 170, QuestsTop = -196;

    static readonly Vector2 ToLeft = new(-1, 0), ToRight = new(1, 0), Up = new(0, 1), Down = new(0, -1);

    // Top left
    public readonly PlayerLevelWidgetView PlayerLevelWidget = new() { At = Corner.TopLeft, Position = new(Margin, -Margin) };
    /// <summary>
    /// The two star counters have no position of their own, because the row made in the constructor
    /// places them.
    /// </summary>
    public readonly MasteringWidgetView MasteringWidget = new("menu_hangar");
    public readonly MasteringWidgetView MasteringCargoWidget = new("menu_garage");
    public readonly EventWidgetView EventWidget = new() { At = Corner.TopLeft, Position = new(492, -Margin), WayOut = Up };
    public readonly QuestsWidgetView QuestsWidget = new() { At = Corner.TopLeft, Position = new(Margin, QuestsTop), WayOut = ToLeft };
    /// <summary>
    /// The row beside the quests places this button and the next one, but each still needs its own
    /// way out, since SlideQuests moves the widgets and not the row.
    /// </summary>
    public readonly OrdersWidgetView OrdersWidget = new() { WayOut = ToLeft };
    public readonly BuffsWidgetView BuffsWidget = new() { WayOut = ToLeft };

    // Top right
    public readonly ResourcesWidgetView ResourcesWidget = new() { At = Corner.TopRight, Position = new(-Margin, -Margin - 6) };
    public readonly OfferSimpleWidgetView SimpleOfferWidget = new() { At = Corner.TopRight, Position = new(-Margin, -112), WayOut = ToRight };

    // Bottom right. The mute button stands above the menu, and beside the portrait of somebody who speaks there.
    public readonly MenuWidgetView MenuWidget = new() { At = Corner.BottomRight, Position = new(-Margin, Margin), WayOut = Down };
    public readonly SoundWidgetView SoundWidget = new() { At = Corner.BottomRight, Position = new(-12, 160), WayOut = ToRight };

    // Bottom left
    public readonly RadarWidgetView RadarWidget = new() { At = Corner.BottomLeft, Position = new(Margin), WayOut = Down };
    public readonly UiViewTransportTrackingPanelContainer TrackingPanel = new();

    public HUDView()
    {
        Name = "HUD";
        Inset = 0;
        var mastery = new Row(MasteringWidget, MasteringCargoWidget) { At = Corner.TopLeft, Position = new(162, -100), Spacing = 12 };
        // Starts 12 to the right of the quest header and shares QuestsTop with it, so the header
        // and the buttons stay in line when either constant changes.
        var besideQuests = new Row(OrdersWidget, BuffsWidget)
        {
            At = Corner.TopLeft, Position = new(Margin + QuestsWidgetView.HeaderWidth + 12, QuestsTop), Height = HudLook.PillHeight, Spacing = 12,
        };
        Add(Veil(Backdrops.TopVeil, Corner.TopLeft, Corner.TopRight, Corner.Top));
        Add(Veil(Backdrops.BottomVeil, Corner.BottomLeft, Corner.BottomRight, Corner.Bottom));
        Add(PlayerLevelWidget, mastery, EventWidget, QuestsWidget, besideQuests);
        Add(SimpleOfferWidget, ResourcesWidget, MenuWidget, SoundWidget, TrackingPanel, RadarWidget);
    }

    /// <summary>
    /// A widget added to this group needs a WayOut, as the three here have.
    /// </summary>
    public void SlideElements(bool isShown) => Slide(isShown, SimpleOfferWidget, SoundWidget, EventWidget);

    /// <summary>Slides the quests away or back, together with the two buttons beside them.</summary>
    public void SlideQuests(bool isShown) => Slide(isShown, QuestsWidget, OrdersWidget, BuffsWidget);

    static void Slide(bool isShown, params ReadOnlySpan<BaseWidgetView> widgets)
    {
        foreach (var widget in widgets) widget.Slide(isShown);
    }

    /// <summary>
    /// The two anchors lie on the same edge, so the veil spans the full width: a SizeDelta of 0
    /// adds nothing to it, and VeilHeight alone gives the height. The pivot on that edge makes it
    /// grow into the screen. Proportions are given up so that the picture can stretch, and taps are
    /// left to what lies beneath.
    /// </summary>
    static Image Veil(Picture picture, Vector2 from, Vector2 to, Vector2 edge) =>
        new(picture) { AnchorMin = from, AnchorMax = to, Pivot = edge, SizeDelta = new(0, VeilHeight), KeepsProportions = false, TakesTaps = false };
}

namespace Ostrevia.Game;

/// <summary>The scroll bar of a list: blue-grey on paper, white on a sky.</summary>
public sealed class ListScrollBar(ScrollView scroll, bool isOnSky = false) : ScrollBar(
    scroll,
    isOnSky ? Controls.ScrollTrackOnSky : Controls.ScrollTrack,
    isOnSky ? Controls.ScrollThumbOnSky : Controls.ScrollThumb);

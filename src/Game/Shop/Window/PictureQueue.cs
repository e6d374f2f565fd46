namespace Ostrevia.Game;

/// <summary>
/// Shows one new picture in each frame. A picture is painted when it is first shown, which takes time. A whole page of new pictures would hold
/// up the frame.
/// </summary>
public sealed class PictureQueue
{
    readonly HashSet<Picture> _known = [];
    readonly OrderedDictionary<Image, Picture> _waiting = [];

    /// <param name="placeholder">what the image shows until it is the picture's turn</param>
    public void Show(Image image, Picture picture, Picture placeholder)
    {
        bool isKnown = _known.Contains(picture);
        image.Picture = isKnown ? picture : placeholder;
        if (isKnown) _waiting.Remove(image);
        else _waiting[image] = picture;
    }

    public void ShowNext()
    {
        if (_waiting.Count == 0) return;
        var (image, picture) = _waiting.GetAt(0);
        _waiting.RemoveAt(0);
        _known.Add(picture);
        image.Picture = picture;
    }
}

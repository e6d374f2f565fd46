namespace Ostrevia.Game;

/// <summary>
/// Lets one new picture appear in each frame. A model is photographed when it is first drawn, and a whole page of them at
/// once would hold the frame up.
/// </summary>
public sealed class PictureQueue
{
    readonly HashSet<Picture> _known = [];
    readonly OrderedDictionary<Image, Picture> _waiting = [];

    /// <param name="placeholder">stands there until the picture has had its turn</param>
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

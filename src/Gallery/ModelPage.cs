using Ostrevia.Art;

namespace Ostrevia.Gallery;

/// <summary>Shows models of the city from the front and from behind, in the light of the city.</summary>
sealed class ModelPage : Sheet
{
    public const int PerSheet = 24;

    const int Columns = 6;

    public ModelPage(Studio studio, IEnumerable<string> names)
    {
        int i = 0;
        foreach (string name in names)
        {
            float x = 12 + i % Columns * 317, y = 10 + i / Columns * 267;
            for (int side = 0; side < 2; side++)
            {
                studio.Camera.Heading = side * 180 - 42;
                var photo = studio.Take(Models.OnPlot(name), 310, 460);
                Put(new PhotoPicture(photo), x + side * 155, y, 155, 230);
            }

            Put(name, Small with { Size = 16, Align = TextAlign.Centre }, x, y + 232, 310, 24);
            i++;
        }
    }
}

using Ostrevia.Art;
using Ostrevia.ContentBuilder;
using Ostrevia.Engine;

// The build calls this program with the folder of the repository. It then reads content/ and writes artifacts/assets/. To publish the game, it
// is called with "licences", the list of the libraries that belong to the game, and the folder of the .NET packages.
string repository = args is [var folder] && Directory.Exists(folder) ? folder : Environment.CurrentDirectory;
string assets = Path.Combine(repository, "artifacts", "assets");

if (args is ["licences", var dependencies, var libraries])
{
    string published = Path.Combine(Path.GetDirectoryName(dependencies)!, "assets");
    new Licences(Path.Combine(repository, "content"), published).AddLibraries(dependencies, libraries);
    return 0;
}

var content = new Content(Path.Combine(repository, "content"));
if (!content.Problems.Any) RuleSet.CheckAll(content);
if (content.Problems.Report()) return 1;
RemoveOldAssets();
content.Write(assets);

// While packages come over the network, the processor has time for the sounds and for the shade of all models.
var sounds = Task.Run(new Sounds(repository, assets).Make);
var shade = Task.Run(BakeShade);
var pieces = Task.Run(() => PieceNames.FindFaults().ToList());
var packages = new Packages(Path.Combine(repository, "content"), assets);
if (!packages.Install()) return 1;
packages.CopyFonts();
foreach (var translation in content.Translations) translation.CheckLetters();
TellWhatLanguagesLack();
new Licences(Path.Combine(repository, "content"), assets).AddModules(packages.Modules);
var pictures = new Pictures(packages.Modules, assets, content.Problems);
if (Read("pictures.json") is { } list) pictures.Make(list);
if (Read("posters.json") is { } posters) pictures.MakePosters(posters, content.Library);
pictures.Make(content.Library.Things);
foreach (var key in content.Database.Writer.PictureKeys) pictures.Find(key);
foreach (var (place, reason) in await sounds) content.Problems.Add(place, reason);
foreach (string fault in await pieces) content.Problems.Add(new("src/Art", 0), fault);
await shade;
if (content.Problems.Report()) return 1;
ProgramIcon.Write(Path.Combine(repository, "artifacts", "Ostrevia.ico"), Path.Combine(assets, "pictures", "things", "thing_aircraft.webp"));
Log.Info("The assets are built.");
return 0;

// Removes old assets, so that nothing stays of what was renamed or deleted. The key of the encryption is kept. Sounds and shade are kept, too,
// because they take long to make. The code that makes them also removes what is out of date.
void RemoveOldAssets()
{
    string[] kept = ["audio", "shade", $"{CryptoSystem.KeyAsset}.txt"];
    foreach (var old in Directory.CreateDirectory(assets).GetFileSystemInfos().Where(entry => !kept.Contains(entry.Name)))
    {
        if (old is DirectoryInfo oldFolder) oldFolder.Delete(recursive: true);
        else old.Delete();
    }
}

void TellWhatLanguagesLack()
{
    string lists = Path.Combine(repository, "artifacts", "untranslated");
    if (Directory.Exists(lists)) Directory.Delete(lists, recursive: true);
    var unfinished = content.Translations.Where(translation => translation.Lacking.Count > 0).ToList();
    if (unfinished.Count == 0) return;

    Directory.CreateDirectory(lists);
    foreach (var translation in unfinished) translation.WriteLacking(lists);
    var counts = unfinished.Select(translation => $"{translation.Language.Name} {translation.Lacking.Count}");
    content.Problems.Warn(unfinished[0].Lacking[0].Place, $"texts are lacking, see artifacts/untranslated: {string.Join(", ", counts)}");
}

// Bakes the shade of the models, but only when a model may have changed.
void BakeShade()
{
    string file = Path.Combine(assets, "shade");
    if (File.GetLastWriteTimeUtc(file) > File.GetLastWriteTimeUtc(typeof(Models).Assembly.Location)) return;
    Models.Shades = new ShadeStore(file);
    Models.Prepare(Models.Names);
    Models.Shades.Save(file);
}

Source? Read(string name) => Source.Read(Path.Combine(repository, "content", name), $"content/{name}", content.Problems);

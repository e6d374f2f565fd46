using Ostrevia.ContentBuilder;
using Ostrevia.Engine;

// Called by the build with the folder of the repository: reads content/, writes artifacts/assets/.
string repository = args is [var folder] ? folder : Environment.CurrentDirectory;
string assets = Path.Combine(repository, "artifacts", "assets");

var content = new Content(Path.Combine(repository, "content"));
if (content.Problems.Found.Count == 0) RuleSet.CheckAll(content);
foreach (string line in content.Problems.Lines) Console.Error.WriteLine(line);
if (content.Problems.Found.Count > 0) return 1;
content.Write(assets);

var packages = new Packages(Path.Combine(repository, "content"), assets);
if (!packages.Install()) return 1;
packages.CopyFonts();
packages.CopyLicences();
Log.Info("The assets are built.");
return 0;

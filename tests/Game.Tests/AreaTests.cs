using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Ostrevia.Game.Tests;

/// <summary>
/// An area is a folder of src/Game. ARCHITECTURE.md shows which stands on which, and none may use a type of one above it.
/// </summary>
public sealed partial class AreaTests
{
    static readonly string House = Path.GetFullPath(Path.Combine(Here(), "..", "..", ".."));
    static readonly string Sources = Path.Combine(House, "src", "Game");

    /// <summary>
    /// The types that are used from below nevertheless, each after the area that uses it. No line may be added: let the file move, or let
    /// the area below declare an interface.
    /// </summary>
    static readonly string[] Known = File.ReadAllLines(Path.Combine(House, "tests", "Game.Tests", "UsesFromBelow.txt"));

    [Fact]
    public void NoAreaUsesOneThatStandsAboveIt()
    {
        string[] areas = [.. AreaLine().Matches(File.ReadAllText(Path.Combine(House, "ARCHITECTURE.md"))).Select(line => line.Groups[1].Value)];
        Assert.Equal(Directory.GetDirectories(Sources).Select(Path.GetFileName).Except(["bin", "obj"]).Order(), areas.Order());

        string[] found = [.. FindUses().Where(use => Array.IndexOf(areas, use.Area) > Array.IndexOf(areas, use.TypeArea))
            .Select(use => $"{use.Area} {use.Type}").Distinct().Order(StringComparer.Ordinal)];
        Assert.True(!found.Except(Known).Any(), $"These types stand above the area that uses them:\n{string.Join('\n', found.Except(Known))}");
        Assert.True(!Known.Except(found).Any(), $"Strike from UsesFromBelow.txt, for it is mended:\n{string.Join('\n', Known.Except(found))}");
    }

    static IEnumerable<(string Area, string Type, string TypeArea)> FindUses()
    {
        var options = new CSharpParseOptions(LanguageVersion.Preview);
        var files = Directory.GetFiles(Sources, "*.cs", SearchOption.AllDirectories)
            .Where(file => AreaOf(file) is not "bin" && (AreaOf(file) is not "obj" || file.EndsWith("GlobalUsings.g.cs", StringComparison.Ordinal)));
        var trees = files.AsParallel().Select(file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), options, file)).ToList();
        var areaOfType = trees.SelectMany(tree => TypesIn(tree).Select(type => (type, Area: AreaOf(tree.FilePath)))).DistinctBy(type => type.type)
            .ToDictionary(type => type.type, type => type.Area);

        string[] libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        var references = libraries.Where(path => Path.GetFileName(path) != "Ostrevia.Game.dll").Select(path => MetadataReference.CreateFromFile(path));
        var game = CSharpCompilation.Create("Game", trees, references);

        return trees.AsParallel().SelectMany(tree =>
        {
            var meaning = game.GetSemanticModel(tree);
            string area = AreaOf(tree.FilePath);
            return tree.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>()
                .Where(name => areaOfType.TryGetValue(name.Identifier.Text, out string? other) && other != area)
                .Where(name => meaning.GetSymbolInfo(name).Symbol is INamedTypeSymbol { ContainingType: null })
                .Select(name => (area, name.Identifier.Text, areaOfType[name.Identifier.Text]));
        });
    }

    static IEnumerable<string> TypesIn(SyntaxTree tree) => tree.GetRoot().ChildNodes().OfType<BaseNamespaceDeclarationSyntax>()
        .SelectMany(scope => scope.Members).OfType<BaseTypeDeclarationSyntax>().Select(type => type.Identifier.Text);

    static string AreaOf(string file) => Path.GetRelativePath(Sources, file).Split(Path.DirectorySeparatorChar)[0];

    static string Here([CallerFilePath] string file = "") => file;

    [GeneratedRegex(@"^    ([A-Z]\w+) +[a-z].*$", RegexOptions.Multiline)]
    private static partial Regex AreaLine();
}

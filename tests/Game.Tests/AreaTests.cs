/*
 * Compiles the sources of src/Game in memory with Roslyn and looks for uses that point upwards in
 * the order of the areas. FindUses parses the files and binds their names, FindUse turns a name
 * into a Use or drops it, and the tests compare the positions of both areas in Areas. The order
 * and the list of tolerated uses are read from text files, and both must match the sources
 * exactly: an entry that no longer applies fails just as a missing one does.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Ostrevia.Game.Tests;

/// <summary>
/// Checks the areas of the game. An area is a folder of src/Game. ARCHITECTURE.md shows which one stands on which, and none may use a type of
/// one above it.
/// </summary>
public sealed partial class AreaTests
{
    /// <summary>
    /// Here gives the path of this source file as it was at compile time. The first ".." only takes
    /// off the file name, the other two leave Game.Tests and tests.
    /// </summary>
    static readonly string House = Path.GetFullPath(Path.Combine(Here(), "..", "..", ".."));
    static readonly string Sources = Path.Combine(House, "src", "Game");

    /// <summary>From the top down.</summary>
    static readonly string[] Areas =
        [.. AreaLine().Matches(File.ReadAllText(Path.Combine(House, "ARCHITECTURE.md"))).Select(line => line.Groups[1].Value)];

    /// <summary>The types that are used from below nevertheless, each after the area that uses it. No line may be added.</summary>
    static readonly string[] Known = File.ReadAllLines(Path.Combine(House, "tests", "Game.Tests", "UsesFromBelow.txt"));

    /// <param name="Place">the file and the line</param>
    /// <param name="Type">for an extension method, the class that has it</param>
    sealed record Use(string Place, string Area, string Type, string TypeArea);

    [Fact]
    public void EachAreaHasItsPlaceInTheOrder()
    {
        var folders = Directory.GetDirectories(Sources).Select(folder => Path.GetFileName(folder)).Except(["bin", "obj"]);
        Assert.True(!folders.Except(Areas).Any(), $"""
            Give these folders of src/Game a line in ARCHITECTURE.md, above all that they use: {string.Join(", ", folders.Except(Areas))}
            """);
        Assert.True(!Areas.Except(folders).Any(), $"Strike from ARCHITECTURE.md, for src/Game has no such folder: {string.Join(", ", Areas.Except(folders))}");
    }

    [Fact]
    public void NoAreaUsesOneThatStandsAboveIt()
    {
        // A larger index stands lower, so a use points upwards when the user's index is the larger
        // one. A folder without a line has index -1 and would count as the highest, which is why
        // the other test demands one for each. The key joins area and type, so one line in Known
        // covers all places in that area.
        var upwards = FindUses().Where(use => Array.IndexOf(Areas, use.Area) > Array.IndexOf(Areas, use.TypeArea)).ToLookup(use => $"{use.Area} {use.Type}");
        var added = upwards.Where(uses => !Known.Contains(uses.Key)).SelectMany(uses => uses)
            .Select(use => $"{use.Place} uses {use.Type} of {use.TypeArea}, which stands above {use.Area}.").Order(StringComparer.Ordinal);
        Assert.True(!added.Any(), $"""
            Move the file up, or the type down. Where the lower area has to ask the higher one, let it declare the interface:
            {string.Join('\n', added)}
            """);

        // A known pair that no use matches any more has to be struck, so it cannot quietly be
        // allowed again later.
        var mended = Known.Where(known => !upwards.Contains(known));
        Assert.True(!mended.Any(), $"Strike from UsesFromBelow.txt, for it is mended:\n{string.Join('\n', mended)}");
    }

    static List<Use> FindUses()
    {
        var options = new CSharpParseOptions(LanguageVersion.Preview);
        // Of bin and obj only the generated global usings are kept: without them many names would
        // not bind, and their uses would go unseen.
        var files = Directory.GetFiles(Sources, "*.cs", SearchOption.AllDirectories)
            .Where(file => AreaOf(file) is not "bin" && (AreaOf(file) is not "obj" || file.EndsWith("GlobalUsings.g.cs", StringComparison.Ordinal)));
        var trees = files.AsParallel().Select(file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), options, file)).ToList();
        // Binding is slow, so only names that the game itself declares somewhere are looked up in
        // the semantic model.
        var names = trees.SelectMany(DeclaredNames).ToHashSet();

        // The libraries of the running test host serve as references. The built game is left out,
        // so that its types come from the parsed sources alone and lead back to a file.
        string[] libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator);
        var references = libraries.Where(path => Path.GetFileName(path) != "Ostrevia.Game.dll").Select(path => MetadataReference.CreateFromFile(path));
        var game = CSharpCompilation.Create("Game", trees, references);

        return [.. trees.AsParallel().SelectMany(tree =>
        {
            var meaning = game.GetSemanticModel(tree);
            return tree.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>()
                .Where(name => names.Contains(name.Identifier.Text))
                .Select(name => FindUse(name, meaning.GetSymbolInfo(name).Symbol))
                .OfType<Use>();
        })];
    }

    /// <summary>Null for a name that means neither a type nor an extension method of the game.</summary>
    static Use? FindUse(SimpleNameSyntax name, ISymbol? meaning)
    {
        // Nested types are passed over, because in Outer.Inner the name Outer is counted by
        // itself.
        if (meaning is not (INamedTypeSymbol { ContainingType: null } or IMethodSymbol { IsExtensionMethod: true })) return null;
        // A library type that shares its name with one of the game has no declaration in these
        // trees and drops out here. For a partial type the first declaration decides the area.
        if (meaning.DeclaringSyntaxReferences is not [var declaration, ..]) return null;
        // Roslyn counts lines from 0, editors from 1.
        string place = $"{Path.GetRelativePath(Sources, name.SyntaxTree.FilePath)}:{name.GetLocation().GetLineSpan().StartLinePosition.Line + 1}";
        return new(place, AreaOf(name.SyntaxTree.FilePath), (meaning.ContainingType ?? meaning).Name, AreaOf(declaration.SyntaxTree.FilePath));
    }

    /// <summary>The names of all types and extension methods.</summary>
    static IEnumerable<string> DeclaredNames(SyntaxTree tree) => tree.GetRoot().DescendantNodes().Select(node => node switch
    {
        BaseTypeDeclarationSyntax type => type.Identifier.Text,
        DelegateDeclarationSyntax function => function.Identifier.Text,
        MethodDeclarationSyntax { ParameterList.Parameters: [var first, ..] } method when first.Modifiers.Any(SyntaxKind.ThisKeyword) => method.Identifier.Text,
        _ => "",
    });

    /// <summary>
    /// The first folder below src/Game: Airport/Runway.cs gives Airport.
    /// </summary>
    static string AreaOf(string file) => Path.GetRelativePath(Sources, file).Split(Path.DirectorySeparatorChar)[0];

    static string Here([CallerFilePath] string file = "") => file;

    /// <summary>
    /// Takes lines indented by exactly four spaces that hold a capitalised word, spaces, and a text
    /// starting in lower case: "    Airport   runways and stands" gives Airport. A line of another
    /// shape is not seen as an area.
    /// </summary>
    [GeneratedRegex(@"^    ([A-Z]\w+) +[a-z].*$", RegexOptions.Multiline)]
    private static partial Regex AreaLine();
}

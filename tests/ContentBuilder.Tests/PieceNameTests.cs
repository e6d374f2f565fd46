/*
 * Checks that the piece names the game looks for match the pieces of the models, by running
 * PieceNames.FindFaults over a table from model name to pieces. The test framework builds this
 * table anew for each case, so a renaming stays within its own case.
 */
using Ostrevia.Art;

namespace Ostrevia.ContentBuilder.Tests;

public sealed class PieceNameTests
{
    readonly Dictionary<string, string[]> _models = Models.Names.ToDictionary(name => name, Models.PiecesOf);

    [Fact]
    public void TheGameKnowsAllPieces() => Assert.Empty(PieceNames.FindFaults(_models));

    [Theory]
    [InlineData("dish", "disc", "the game looks for a piece \"dish\"", "has a piece \"disc\"")]
    [InlineData("red light", "dish", "the game looks for a piece \"red light\"", "lacks the piece \"red light\"")]
    public void ARenamedPieceIsRefused(string name, string newName, params string[] reasons)
    {
        // Replace works in the arrays themselves, so the table given to FindFaults holds the new
        // name.
        foreach (string[] pieces in _models.Values) pieces.Replace(name, newName);
        var faults = PieceNames.FindFaults(_models).ToList();
        foreach (string reason in reasons) Assert.Contains(faults, fault => fault.Contains(reason));
    }
}

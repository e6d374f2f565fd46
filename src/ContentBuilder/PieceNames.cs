using Ostrevia.Art;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Checks the names of the models' pieces, by which the game finds them. A piece with another name would stand still or stay hidden without a
/// word, so the build refuses it.
/// </summary>
public static class PieceNames
{
    /// <summary>The pieces that the game shows, hides or moves outside of <see cref="MovingPieces"/>. It leaves the last two alone.</summary>
    static readonly string[] Others =
    [
        "lights", "approach lights", "screw", "whirl", "trails", "main rotor", "tail rotor", "bag", "smoke", "puff", "spark", "streak",
        "taxiways", "cement lorry",
    ];

    public static IEnumerable<string> FindFaults() =>
        FindFaults(Models.Names.AsParallel().Select(name => (name, Models.PiecesOf(name))).ToDictionary());

    /// <param name="models">for each model the names of its pieces; its body has none</param>
    public static IEnumerable<string> FindFaults(IReadOnlyDictionary<string, string[]> models)
    {
        string[] known = [.. Others, .. MovingPieces.Names.Keys, .. MovingPieces.Names.Values.SelectMany(others => others)];
        foreach (string piece in known.Except(models.Values.SelectMany(pieces => pieces)))
            yield return $"the game looks for a piece \"{piece}\", but no model has one";

        foreach (var (model, pieces) in models)
        {
            foreach (string piece in pieces.Except([.. known, ""]))
                yield return $"{model} has a piece \"{piece}\", but nothing in the game knows what that does";
            foreach (string other in pieces.SelectMany(piece => MovingPieces.Names.GetValueOrDefault(piece, [])).Except(pieces))
                yield return $"{model} lacks the piece \"{other}\", without which another one cannot move";
        }
    }
}

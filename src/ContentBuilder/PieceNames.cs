using Ostrevia.Art;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Checks the names of the models' pieces, by which the game finds them. Without this check, a piece with a wrong name would just stand still
/// or stay hidden, and nobody would be told.
/// </summary>
public static class PieceNames
{
    /// <summary>
    /// The known pieces that are not in <see cref="MovingPieces"/>. The game shows, hides or moves them, except for the last two, which never
    /// change.
    /// </summary>
    static readonly string[] Others =
    [
        "lights", "approach lights", "screw", "whirl", "trails", "main rotor", "tail rotor", "bag", "smoke", "puff", "spark", "streak",
        "taxiways", "cement lorry",
    ];

    public static IEnumerable<string> FindFaults() =>
        FindFaults(Models.Names.AsParallel().Select(name => (name, Models.PiecesOf(name))).ToDictionary());

    /// <param name="models">the names of the pieces of each model; the name of the body is empty</param>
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

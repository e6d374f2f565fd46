namespace Ostrevia.ContentBuilder;

/// <summary>Collects what is wrong with the content, and describes it in words that its authors understand.</summary>
public sealed class Problems
{
    readonly HashSet<(Place Place, string Reason)> _unreadable = [];
    readonly HashSet<(Place Place, string Reason)> _errors = [];
    readonly HashSet<(Place Place, string Reason)> _warnings = [];

    public bool Any => _unreadable.Count + _errors.Count > 0;

    /// <summary>
    /// The errors, one a line, in the form that build tools and editors turn into a link. If a file cannot be read, all its things would seem
    /// to be missing elsewhere. So only the unreadable files are listed then.
    /// </summary>
    public IEnumerable<string> Lines => Sorted(_unreadable.Count > 0 ? _unreadable : _errors, "error");

    /// <summary>Adds a file that is not valid JSON.</summary>
    public void AddUnreadable(Place place, string reason) => _unreadable.Add((place, reason));

    public void Add(Place place, string reason) => _errors.Add((place, reason));

    /// <summary>Adds something that should be looked at, but does not stop the build.</summary>
    public void Warn(Place place, string reason) => _warnings.Add((place, reason));

    /// <summary>Prints the warnings and the errors. Returns true when there are errors, which stop the build.</summary>
    public bool Report()
    {
        var warnings = _unreadable.Count > 0 ? [] : Sorted(_warnings, "warning");
        foreach (string line in warnings.Concat(Lines)) Console.Error.WriteLine(line);
        _warnings.Clear();
        return Any;
    }

    static IEnumerable<string> Sorted(IEnumerable<(Place Place, string Reason)> problems, string kind) =>
        problems.OrderBy(problem => problem.Place.File, StringComparer.Ordinal).ThenBy(problem => problem.Place.Line)
            .Select(problem => $"{problem.Place}: {kind}: {problem.Reason}");
}

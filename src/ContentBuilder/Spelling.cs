namespace Ostrevia.ContentBuilder;

/// <summary>Finds the known word that an author probably meant.</summary>
public static class Spelling
{
    /// <summary>Returns "; did you mean ...?", or an empty text when no known word is similar.</summary>
    public static string Guess(string word, IEnumerable<string> known)
    {
        string? best = null;
        int least = Math.Max(1, word.Length / 3) + 1;
        foreach (string name in known)
        {
            if (Math.Abs(name.Length - word.Length) >= least) continue;
            int steps = Steps(word, name);
            if (steps >= least) continue;
            (best, least) = (name, steps);
        }

        return best is null ? "" : $"; did you mean \"{best}\"?";
    }

    /// <summary>Counts the letters that must be added, dropped or changed. Capital and small letters count as equal.</summary>
    static int Steps(string from, string to)
    {
        int[] row = [.. Enumerable.Range(0, to.Length + 1)];
        for (int i = 1; i <= from.Length; i++)
        {
            int corner = row[0]++;
            for (int j = 1; j <= to.Length; j++)
            {
                int change = corner + (char.ToLowerInvariant(from[i - 1]) == char.ToLowerInvariant(to[j - 1]) ? 0 : 1);
                corner = row[j];
                row[j] = Math.Min(change, Math.Min(row[j], row[j - 1]) + 1);
            }
        }

        return row[^1];
    }
}

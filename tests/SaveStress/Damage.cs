using Ostrevia.Playing;

namespace Ostrevia.SaveStress;

/// <summary>Damages a save, and starts the game: once with a good copy beside it, and once without.</summary>
public static class Damage
{
    enum Kind
    {
        Flip,
        Cut,
        Zeroes,

        /// <summary>One bit is flipped under a good checksum, as a saver with a fault would leave it.</summary>
        SealedFlip,
    }

    /// <summary>The keys of the texts that tell the player of a damaged city.</summary>
    static readonly string[] Words = ["text_save_older", "text_save_refused", "text_save_damaged", "text_save_lost"];

    /// <summary>
    /// Counts how often each kind of damage had which end. It fails when a player is locked out although there is a good copy, when a city has
    /// changed without a word, or when the damaged file is gone.
    /// </summary>
    public static SortedDictionary<string, int> Run(int times, int seed)
    {
        string good = Directory.CreateTempSubdirectory("good").FullName;
        SaveWorkingCity(good);
        StartedGame.In(good).Dispose();

        var random = new Random(seed);
        var ends = new SortedDictionary<string, int>();
        for (int i = 0; i < times; i++)
        {
            var kind = Enum.GetValues<Kind>()[i % 4];
            foreach (bool isAlone in (bool[])[false, true])
            {
                string end = $"{kind}{(isAlone ? " of the only copy" : "")}: {StartDamaged(good, kind, isAlone, random)}";
                ends[end] = ends.GetValueOrDefault(end) + 1;
            }
        }

        Directory.Delete(good, recursive: true);
        return ends;
    }

    /// <summary>
    /// Saves a city that has something in the containers that are empty for a new player: contracts, a site, quests, a boost.
    /// </summary>
    static void SaveWorkingCity(string folder)
    {
        using var game = PlayedGame.Start(new() { Now = StartedGame.Noon.AddMinutes(-5) }).AtLevel(8);
        foreach (string kind in (string[])["flower-stall", "city-bus-stop", "canteen-kitchen", "italian-restaurant"]) game.Build(kind);
        game.Wait(minutes: 1);
        game.Place("travel-school");
        game.StartBoost("tailwind");
        game.SaveAs(folder);
    }

    static string StartDamaged(string good, Kind kind, bool isAlone, Random random)
    {
        string folder = Directory.CreateTempSubdirectory("damaged").FullName;
        foreach (string file in Directory.GetFiles(good)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        string save = Path.Combine(folder, ProfileSerializer.PRIVATE_PROFILE);
        byte[] whole = File.ReadAllBytes(save);
        byte[] latest = SaveFile.Open(whole).Content;
        byte[] older = SaveFile.Open(File.ReadAllBytes(save + PlayerFolder.LastGood)).Content;
        if (isAlone)
            foreach (string name in SavedCopies.Names) File.Delete(Path.Combine(folder, name));
        byte[] damaged = Apply(kind, whole, random);
        File.WriteAllBytes(save, damaged);

        string? end;
        using (var game = StartedGame.In(folder))
        {
            if (game.Runner.Failure is not { } failure) end = Describe(game);
            else if (isAlone && failure.Message == "text_start_failed") end = "no start, with text_start_failed";
            else throw new InvalidDataException($"{kind} locks the player out; see {folder}", failure);
        }

        if (end is null) throw new InvalidDataException($"{kind} changes the city without a word; see {folder}");
        if (!Directory.GetFiles(folder, $"{ProfileSerializer.PRIVATE_PROFILE}*").Any(file => File.ReadAllBytes(file).SequenceEqual(damaged)))
            throw new InvalidDataException($"The file with the damage is gone; see {folder}");
        Directory.Delete(folder, recursive: true);
        return end;

        string? Describe(StartedGame game)
        {
            byte[] opened = game.Runner.Services.Get<IProfileService>().ReadPrivate() ?? [];
            string? word = Array.Find(Words, game.Says);
            if (opened.SequenceEqual(latest)) return word is null ? "the same city" : $"the same city, with {word}";
            if (kind is Kind.SealedFlip && opened.Length > 0 && word is null) return "the city as it was sealed";
            if (word is null) return null;
            if (opened.SequenceEqual(older)) return $"the last good city, with {word}";
            return opened.Length > 0 ? $"the city as far as it could be read, with {word}" : $"a new city, with {word}";
        }
    }

    static byte[] Apply(Kind kind, byte[] file, Random random)
    {
        // One damage in four hits the end of the file, where the seal and the last containers are.
        int at = random.Next(4) == 0 ? file.Length - 1 - random.Next(64) : random.Next(file.Length);
        switch (kind)
        {
            case Kind.Cut:
                return file[..at];
            case Kind.Zeroes:
                file.AsSpan(at, Math.Min(1 + random.Next(512), file.Length - at)).Clear();
                return file;
            case Kind.Flip:
                file[at] ^= (byte)(1 << random.Next(8));
                return file;
            default:
                return SaveFile.Seal(Apply(Kind.Flip, SaveFile.Open(file).Content, random), GameVersion.Current);
        }
    }
}

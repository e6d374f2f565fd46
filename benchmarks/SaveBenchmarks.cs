using Ostrevia.SaveStress;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Measures saving and loading a city of a high level. A save may take 3 milliseconds of the main thread, and loading 100 milliseconds.
/// </summary>
[InProcess, MemoryDiagnoser]
public class SaveBenchmarks
{
    readonly ProfileSerializer _serializer;
    readonly Profile _profile;
    readonly byte[] _saved;

    public SaveBenchmarks()
    {
        var lookupTable = new ProfileContainerLookupTable("", new TimeService(new Stage()));
        _serializer = new(lookupTable);
        _profile = new ProfileBuilder(lookupTable).GetProfile();
        LateCity.Fill(_profile, 1);
        _saved = _serializer.Serialize(_profile).Private;
    }

    [Benchmark]
    public ProfileFiles TakeBytes() => _serializer.Serialize(_profile);

    [Benchmark]
    public Profile Load() => _serializer.DeserializeFromBinary(_saved);
}

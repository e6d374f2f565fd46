using Xunit;

[assembly: AssemblyFixture(typeof(Ostrevia.Tests.TemporaryFolder))]

namespace Ostrevia.Tests;

/// <summary>
/// Holds all temporary files of a test program and of the processes that it starts, and is deleted after the last test. So no test has to tidy
/// up.
/// </summary>
public sealed class TemporaryFolder : IDisposable
{
    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("ostrevia-tests");

    public TemporaryFolder()
    {
        // Windows looks for the second name, all other systems for the first.
        foreach (string name in (string[])["TMPDIR", "TMP"]) Environment.SetEnvironmentVariable(name, _folder.FullName);
    }

    public void Dispose() => _folder.Delete(recursive: true);
}

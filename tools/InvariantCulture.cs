using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Lets each program write and read numbers in the same way on every system.</summary>
static class InvariantCulture
{
    // The programs are built with InvariantGlobalization, but an environment variable can switch the system's culture on again.
    [ModuleInitializer]
    internal static void Choose() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}

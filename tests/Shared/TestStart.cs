using System.Globalization;
using System.Runtime.CompilerServices;

namespace Lexaloo.Tests;

internal static class TestStart
{
    [ModuleInitializer]
    internal static void Begin()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // What the runner is told is shown only if the test fails.
        TestProcess.Begin(
            () => TestContext.Current.Test,
            text => TestContext.Current.TestOutputHelper?.WriteLine(text)
        );
    }
}

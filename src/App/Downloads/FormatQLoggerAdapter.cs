using Brisko.Core.QLogger;
using Brisko.DLC;

namespace Lexaloo.App;

/// <summary>Has downloads write into the game's log what goes wrong with them.</summary>
internal sealed class FormatQLoggerAdapter : IFormatLogger
{
    public void TraceParams(string format, params object?[] args) { }

    public void DebugParams(string format, params object?[] args) { }

    public void WarningParams(string format, params object?[] args) =>
        Log<DLCSystemCoordinator>.WarnParams(format, args);

    // What fails is tried again, and whoever needs it says so.
    public void ErrorParams(string format, params object?[] args) => Log<DLCSystemCoordinator>.WarnParams(format, args);
}

using Brisko.Core.QLogger;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    public event EventHandler<BreadcrumbEventInfo>? BreadcrumbEventHandle;
    public event EventHandler<AssertEventInfo>? AssertEventHandle;

    /// <summary>The game is to be repaired from the server; a new replay starts without the mark.</summary>
    public void SetOutOfSync(string reason)
    {
        if (IsOutOfSync)
            return;
        LeaveBreadcrumb("GameSimulation.SetOutOfSync", ("type", "ERROR"), ("reason", reason));
        LogError("Simulation::SetOutOfSync: {0} gameID: {1}, GameType: {2}", reason, Game.Id, Game.GameType);
        IsOutOfSync = true;
    }

    /// <summary>Reports a check, whatever its outcome; it stops nothing.</summary>
    public void Assert(bool condition, string message) =>
        AssertEventHandle?.Invoke(this, new AssertEventInfo(condition, message));

    public void LeaveBreadcrumb(string title, string details) => LeaveBreadcrumb(title, ("details", details));

    public void LeaveBreadcrumb(string title, params ReadOnlySpan<(string Key, object? Value)> details)
    {
        if (BreadcrumbEventHandle is null)
            return;
        var map = new Dictionary<string, object?>(details.Length);
        foreach (var (key, value) in details)
            map[key] = value;
        BreadcrumbEventHandle(this, new BreadcrumbEventInfo(title, map));
    }

    public void LogError(string message, params object?[] arguments) => _logger?.ErrorParams(message, arguments);

    public void LogWarn(string message, params object?[] arguments) => _logger?.WarnParams(message, arguments);

    public void LogInfo(string message, params object?[] arguments) => _logger?.InfoParams(message, arguments);

    public void LogDebug(string message, params object?[] arguments) =>
        _logger?.Log(LogLevel.Debug, message, arguments);
}

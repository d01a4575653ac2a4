namespace Lexaloo.App;

/// <summary>Managers by name, in the order in which each thing happens to them.</summary>
/// <param name="Made">Each may need only those before it.</param>
/// <param name="Disposed">First, before all others in reverse.</param>
public sealed record ManagerOrder(string[] Made, string[] Ticked, string[] Paused, string[] Disposed)
{
    /// <summary>For tests, which ask for a manager when they need it.</summary>
    public static ManagerOrder None { get; } = new([], [], [], []);
}

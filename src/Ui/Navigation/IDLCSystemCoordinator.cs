using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Fetches what a screen needs and the device doesn't have yet.</summary>
public interface IDLCSystemCoordinator
{
    /// <param name="retry">For the dialog that says what went wrong.</param>
    /// <returns>Whether everything is there.</returns>
    Task<bool> DoDlcCheckpoint(CheckpointLocation location, string? statClass, Action retry);
}

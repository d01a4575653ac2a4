using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A move of the player had to be given up.</summary>
/// <param name="WasOver">The game had ended before the move arrived.</param>
public sealed record GameBecameOutOfSyncEvent(string ErrorSource, long GameId, bool WasOver = false) : IEvent
{
    /// <summary>The player has used his last helper elsewhere, and only that step doesn't count.</summary>
    public bool LacksHelper { get; init; }

    /// <summary>Ends when the back end's moves have taken the place of the player's, or don't come.</summary>
    public Task Sync { get; init; } = Task.CompletedTask;
}

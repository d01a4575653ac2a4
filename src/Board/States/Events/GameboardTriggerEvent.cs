namespace Lexaloo.Board;

/// <summary>Moments of the board screen for which its states wait.</summary>
public static class GameboardTriggerEvent
{
    /// <summary>Everything is in its place.</summary>
    public sealed record LoadedEvent(GameboardState Board) : IEvent;

    /// <summary>The tiles lie, and what the move brings is about to be shown.</summary>
    public sealed record PreMoveAnimation : IEvent;

    /// <summary>All about the last move has been shown.</summary>
    public sealed record PostMoveAnimationComplete : IEvent;
}

namespace Lexaloo.Board;

public sealed record GameboardUIStateChangedEvent(GameboardUIState PreviousState, GameboardUIState NextState) : IEvent
{
    /// <summary>The game that lies there.</summary>
    public GameboardState? Board { get; init; }

    /// <summary>Another state follows at once.</summary>
    public bool IsPassing { get; init; }

    /// <summary>The player has seen all, and may act.</summary>
    public bool IsAtRest => NextState == GameboardUIState.Idle && !IsPassing;
}

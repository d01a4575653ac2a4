namespace Lexaloo.Board;

/// <summary>What the screen shows of an opponent who thinks.</summary>
public interface IBotUIStatesCoordinator
{
    GameboardUIState State { get; }

    /// <summary>How long he thinks at a time.</summary>
    int TimerSeconds { get; }
}

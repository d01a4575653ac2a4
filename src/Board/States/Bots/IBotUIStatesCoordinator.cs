namespace Lexaloo.Board;

/// <summary>What the screen shows of an opponent who thinks.</summary>
public interface IBotUIStatesCoordinator
{
    GameboardUIState State { get; }

    /// <summary>How long he thinks at a time.</summary>
    int TimerSeconds { get; }

    /// <summary>How much of that is over, from 0 to 1. It begins anew when he tries once more.</summary>
    float TimerProgress { get; }
}

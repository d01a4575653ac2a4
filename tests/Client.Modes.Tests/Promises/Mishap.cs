namespace Lexaloo.Tests;

/// <summary>What happens when a player has just tapped.</summary>
public enum Mishap
{
    AnswerLost,
    HourWithoutConnection,
    BackAfterItsTime,
    ClosedAtOnce,
}

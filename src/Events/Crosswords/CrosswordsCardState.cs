namespace Lexaloo.Events;

public enum CrosswordsCardState
{
    NotStarted = 0,
    InProgress = 1,

    /// <summary>Solved; the next one comes tomorrow.</summary>
    Cooldown = 2,
}

namespace Lexaloo.Game;

public enum ProgressPointState
{
    /// <summary>Nothing is won there.</summary>
    Unrewarded,
    Uncompleted,
    Completed,
}

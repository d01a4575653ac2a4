namespace Lexaloo.Store;

/// <summary>Shows tile styles for one game.</summary>
public interface ITilePicker
{
    long GameId { get; }
}

namespace Lexaloo.Board;

/// <summary>Offers what to do next while the opponent is to move.</summary>
public interface IAfterTurnUIManager
{
    /// <returns>Whether there was something to offer.</returns>
    Task<bool> ShowGameboardDialog();
}

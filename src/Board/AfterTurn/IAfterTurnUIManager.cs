namespace Lexaloo.Board;

/// <summary>Offers what to do next while the opponent is to move.</summary>
public interface IAfterTurnUIManager
{
    /// <summary>The cards that were offered last, in their order.</summary>
    IReadOnlyList<AfterTurnCellModel> Cells { get; }

    /// <returns>Whether there was something to offer.</returns>
    Task<bool> ShowGameboardDialog();

    /// <summary>Offers it above any other screen.</summary>
    /// <param name="whenDone">The player has chosen something, or wants nothing of it.</param>
    /// <inheritdoc cref="ShowGameboardDialog"/>
    Task<bool> ShowDialog(Action whenDone);
}

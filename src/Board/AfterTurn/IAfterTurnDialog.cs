namespace Lexaloo.Board;

/// <summary>What a card after a turn asks of the dialog in which it lies.</summary>
public interface IAfterTurnDialog
{
    /// <summary>The game on the board waits for the player, and comes before all that the cards offer.</summary>
    bool IsPlayersTurn { get; }

    /// <summary>The card has led the player on.</summary>
    void HandleAfterTurnCellCtaPress();

    /// <summary>The card is done, and the others stay.</summary>
    void RemoveItem(AfterTurnCellModel cell);
}

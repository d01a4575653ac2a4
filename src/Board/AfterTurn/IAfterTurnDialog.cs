namespace Lexaloo.Board;

/// <summary>What a card after a turn asks of the dialog in which it lies.</summary>
public interface IAfterTurnDialog
{
    /// <summary>The card has led the player on.</summary>
    void HandleAfterTurnCellCtaPress();

    /// <summary>The card is done, and the others stay.</summary>
    void RemoveItem(AfterTurnCellModel cell);
}

namespace Lexaloo.Board;

/// <summary>A card that is offered after a move.</summary>
public sealed class AfterTurnCellModel(AfterTurnCellType cellType, string title, string buttonText)
{
    public AfterTurnCellType CellType => cellType;

    public string Title => title;

    public string ButtonText => buttonText;

    public string Subtitle { get; init; } = "";

    /// <summary>Whom the card is about.</summary>
    public UserModel? User { get; init; }

    /// <summary>The game that it leads to, or follows on.</summary>
    public GameModel? Game { get; init; }

    /// <summary>The puzzle or event that it is counted with; none for the game on the board.</summary>
    public string? Subject { get; init; }

    /// <summary>Its place among the cards.</summary>
    public int Index { get; set; }
}

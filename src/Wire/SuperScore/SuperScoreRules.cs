namespace Lexaloo.Wire;

/// <summary>What counts in super-score games. There is one row.</summary>
public sealed class SuperScoreRules : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>Of each player.</summary>
    public int Moves { get; set; }

    public int MostGames { get; set; }

    /// <summary>So many finished games bring the prizes.</summary>
    public int GamesToWin { get; set; }

    [PackageId]
    public string[] Prizes { get; set; } = [];

    /// <summary>So many days before the end players are reminded of it.</summary>
    public int[] WarningDays { get; set; } = [];

    /// <summary>For each word on the surprise.</summary>
    public int SquarePoints { get; set; }

    /// <summary>For good, on one tile.</summary>
    public int TilePoints { get; set; }

    public int HotPoints { get; set; }
    public int HotTiles { get; set; }
    public int HotMoves { get; set; }

    /// <summary>What fills the meter, which is full at 100.</summary>
    public int MeterForMove { get; set; }

    public int MeterForSquare { get; set; }
    public int MeterForHelper { get; set; }
    public int FlashPoints { get; set; }
    public int FlashTiles { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem => Moves < 1 || GamesToWin < 1 ? $"the rules {Id} end no game" : null;
}

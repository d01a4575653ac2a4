namespace Lexaloo.Clubs;

/// <summary>What became of something that the player did in the puzzle.</summary>
public enum PuzzleAnswer
{
    Done,

    /// <summary>The back end knows the puzzle otherwise, which counts now.</summary>
    Refused,

    /// <summary>The player has too few coins, and was shown where there are more.</summary>
    Unpaid,

    /// <summary>The day is over.</summary>
    Expired,

    /// <summary>Nothing came, and as far as the back end says, nothing has happened.</summary>
    Lost,
}

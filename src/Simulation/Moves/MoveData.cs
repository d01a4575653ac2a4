using Lexaloo.Common.Identifiers;

namespace Lexaloo.Simulation.Moves;

/// <summary>A move of a game as it is stored and sent.</summary>
public class MoveData
{
    public const string AutoPassText = "auto_pass";

    /// <summary>The back end's id; -1 in a move that this device made.</summary>
    public virtual long Id { get; set; }

    public virtual long GameId { get; set; }
    public virtual HqxId UserId { get; set; }

    /// <summary>The checksum of the board after the move.</summary>
    public virtual int BoardChecksum { get; set; }

    public virtual string? CreatedAt { get; set; }

    /// <summary>The column of the main word's first square, or a code of <see cref="BoardConstants"/>.</summary>
    public virtual int FromX { get; set; }

    public virtual int FromY { get; set; }
    public virtual int MoveIndex { get; set; }
    public virtual int Points { get; set; }

    /// <summary>Above 0 for a word that was found again in a word wheel.</summary>
    public virtual int Promoted { get; set; }

    /// <summary>
    /// The tiles of the move, each item followed by a comma. A placing move has one item for each square of its main
    /// word: the id of a new tile, with the letter after it when it is a blank, or "*" for a tile on the board. A swap
    /// has the ids of the tiles given back.
    /// </summary>
    public virtual string? Text { get; set; }

    public virtual int ToX { get; set; }
    public virtual int ToY { get; set; }
    public virtual string[]? Words { get; set; }
    public virtual MoveSubData? Data { get; set; }

    /// <summary>Asks the back end to end the game with this move.</summary>
    public virtual bool? ServerCreateGameOverMove { get; set; }

    public virtual int SendAttemptsFailed { get; set; }

    // A record can fit several kinds; they are asked in this order.
    public bool IsSwap => FromX == BoardConstants.MetaMoveSwapTiles;
    public bool IsResign => FromX == BoardConstants.MetaMoveResign;
    public bool IsGameOver => FromX == BoardConstants.MetaMoveGameOver;
    public bool IsDraw => FromX == BoardConstants.MetaMoveDrawMove;
    public bool IsDecline => FromX == BoardConstants.MetaMoveDeclineInvite;
    public bool IsPass => string.IsNullOrEmpty(Text) || Text == AutoPassText;

    /// <summary>The back end resigned for a player who ran out of time.</summary>
    public bool IsAutoResign => IsResign && ToX == FromX && FromY == FromX && ToY == FromX;

    public MoveData Copy() => (MoveData)MemberwiseClone();
}

using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Simulation.Moves;

/// <summary>A move of a game as it is stored, sent and answered.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class MoveData
{
    public const string AutoPassText = "auto_pass";

    /// <summary>The back end's id; -1 in a move that this device made.</summary>
    public long Id { get; set; }

    public long GameId { get; set; }
    public HqxId UserId { get; set; }

    /// <summary>The checksum of the board after the move.</summary>
    public int BoardChecksum { get; set; }

    public string? CreatedAt { get; set; }

    /// <summary>The column of the main word's first square, or a code of <see cref="BoardConstants"/>.</summary>
    public int FromX { get; set; }

    public int FromY { get; set; }
    public int MoveIndex { get; set; }
    public int Points { get; set; }

    /// <summary>Above 0 for a word that was found again in a word wheel.</summary>
    public int Promoted { get; set; }

    /// <summary>
    /// The tiles of the move, each item followed by a comma. A placing move has one item for each square of its main
    /// word: the id of a new tile, with the letter after it when it is a blank, or "*" for a tile on the board. A swap
    /// has the ids of the tiles given back.
    /// </summary>
    public string? Text { get; set; }

    /// <summary>What the back end calls the move.</summary>
    public string? MoveType { get; set; }

    public int ToX { get; set; }
    public int ToY { get; set; }
    public string[]? Words { get; set; }
    public MoveSubData? Data { get; set; }

    /// <summary>Asks the back end to end the game with this move.</summary>
    [JsonProperty("serverCreateGameOverMove")]
    public bool? ServerCreateGameOverMove { get; set; }

    [JsonProperty("sendAttemptsFailed")]
    public int SendAttemptsFailed { get; set; }

    // A record can fit several kinds; they are asked in this order.
    [JsonIgnore]
    public bool IsSwap => FromX == BoardConstants.MetaMoveSwapTiles;

    [JsonIgnore]
    public bool IsResign => FromX == BoardConstants.MetaMoveResign;

    [JsonIgnore]
    public bool IsGameOver => FromX == BoardConstants.MetaMoveGameOver;

    [JsonIgnore]
    public bool IsDraw => FromX == BoardConstants.MetaMoveDrawMove;

    [JsonIgnore]
    public bool IsDecline => FromX == BoardConstants.MetaMoveDeclineInvite;

    [JsonIgnore]
    public bool IsPass => string.IsNullOrEmpty(Text) || Text == AutoPassText;

    [JsonIgnore]
    public bool IsWord => FromX is >= 0 and < BoardConstants.MetaMoveDrawMoveDecline && !IsPass;

    /// <summary>The back end resigned for a player who ran out of time.</summary>
    [JsonIgnore]
    public bool IsAutoResign => IsResign && IsByBackend;

    /// <summary>The back end declined for a player who never moved.</summary>
    [JsonIgnore]
    public bool IsAutoDecline => IsDecline && IsByBackend;

    private bool IsByBackend => ToX == FromX && FromY == FromX && ToY == FromX;

    public MoveData Copy() => (MoveData)MemberwiseClone();
}

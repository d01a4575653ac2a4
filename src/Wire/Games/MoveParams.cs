/*
 * Flattens a MoveData into the form that MoveCreateParams sends. FromMoveData fills all the
 * members; those that end up null are left out of the JSON.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Moves;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class MoveParams
{
    public int Points { get; set; }
    public int FromX { get; set; }
    public int FromY { get; set; }
    public int ToX { get; set; }
    public int ToY { get; set; }
    public string? Text { get; set; }
    public long GameId { get; set; }
    public int BoardChecksum { get; set; }
    public int MoveIndex { get; set; }
    public HqxId UserId { get; set; }

    /// <summary>Joined by commas.</summary>
    public string? Words { get; set; }

    /// <summary>The power-up steps of the move's turn.</summary>
    public List<PartialMoveData>? PartialMoves { get; set; }

    /// <summary>Asks the back end to end the game with this move.</summary>
    public bool CreateWinMove { get; set; }

    /// <summary>
    /// Null when the move has no data, and then absent from the JSON.
    /// </summary>
    public string? StickerIdentifier { get; set; }

    /// <summary>
    /// Joins the words into one text, so CAT and DOG travel as "CAT,DOG", and a null list becomes
    /// an empty text rather than null. The steps are those that GetPartialMovesForIndex finds for
    /// the move's own index, put into a new list; if it finds null, the member stays null.
    /// CreateWinMove is set just when the move's flag is true, so null counts as false.
    /// </summary>
    public static MoveParams FromMoveData(MoveData move) =>
        new()
        {
            Points = move.Points,
            FromX = move.FromX,
            FromY = move.FromY,
            ToX = move.ToX,
            ToY = move.ToY,
            Text = move.Text,
            GameId = move.GameId,
            BoardChecksum = move.BoardChecksum,
            MoveIndex = move.MoveIndex,
            UserId = move.UserId,
            Words = string.Join(',', move.Words ?? []),
            PartialMoves = MoveUtils.GetPartialMovesForIndex(move.Data, move.MoveIndex)?.ToList(),
            CreateWinMove = move.ServerCreateGameOverMove == true,
            StickerIdentifier = move.Data?.StickerIdentifier,
        };
}

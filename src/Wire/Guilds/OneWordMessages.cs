/*
 * Converts one-word games and leaderboard entries between the records and the Protobuf messages,
 * and reward products from message to record. ToMessage goes towards the wire and ToRecord comes
 * back; the public overloads for a game call the private ones for its moves and players. Protobuf
 * texts and plain numbers can't be null, so absent values travel as empty text or 0, and only some
 * of them turn back into null. The game data crosses as JSON text within the message.
 */
using Google.Protobuf.WellKnownTypes;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Simulation.Moves;
using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>The game of one word travels in messages of its own, and everybody works with the usual records.</summary>
public static class OneWordMessages
{
    /// <summary>
    /// Generated Protobuf setters throw on a null text, hence the empty ones. Moves and Users are
    /// lists that the message owns, so the braces add to them instead of replacing them. A missing
    /// creation time goes out as second 0 and comes back as 0, not null.
    /// </summary>
    public static ProtoOneWordGame ToMessage(this GameResponse game) =>
        new()
        {
            CreateType = game.CreateType ?? "",
            CreatedAt = ToTimestamp(game.CreatedAtTimestamp ?? 0),
            CreatedByUserId = game.CreatedByUserId.Value,
            CurrentMoveUserId = game.CurrentMoveUserId?.Value ?? 0,
            MovesCount = game.MovesCount,
            RandomSeed = game.RandomSeed,
            Moves = { (game.Moves ?? []).Select(ToMessage) },
            Users = { (game.Users ?? []).Select(ToMessage) },
            GameData = JsonConvert.SerializeObject(game.GameData, LexaJsonSerializer.ServerResponseSettings),
        };

    /// <summary>
    /// A current player of 0 means nobody and becomes null again. Moves and Users come back as
    /// empty lists even where the sent record had null.
    /// </summary>
    public static GameResponse ToRecord(this ProtoOneWordGame game) =>
        new()
        {
            CreateType = game.CreateType,
            CreatedAtTimestamp = game.CreatedAt?.Seconds,
            CreatedByUserId = new(game.CreatedByUserId),
            CurrentMoveUserId = game.CurrentMoveUserId == 0 ? null : new(game.CurrentMoveUserId),
            MovesCount = game.MovesCount,
            RandomSeed = game.RandomSeed,
            Moves = [.. game.Moves.Select(ToRecord)],
            Users = [.. game.Users.Select(ToRecord)],
            GameData = LexaJsonSerializer.ReadResponse<GameDataResponse>(game.GameData),
        };

    /// <summary>
    /// An end of 0 leaves the field unset; as a timestamp it would read as an end in 1970.
    /// </summary>
    public static ProtoOneWordLeaderboardEntry ToMessage(this GuildsOneWordLeaderboardData entry) =>
        new()
        {
            Id = entry.Id,
            WordPlayed = entry.WordPlayed ?? "",
            Score = entry.Score,
            StartTime = ToTimestamp(entry.StartTime),
            EndTime = entry.EndTime == 0 ? null : ToTimestamp(entry.EndTime),
        };

    /// <summary>
    /// An unset time becomes 0, so an entry without an end keeps EndTime 0 on its way there and
    /// back.
    /// </summary>
    public static GuildsOneWordLeaderboardData ToRecord(this ProtoOneWordLeaderboardEntry entry) =>
        new()
        {
            Id = entry.Id,
            WordPlayed = entry.WordPlayed,
            Score = entry.Score,
            StartTime = entry.StartTime?.Seconds ?? 0,
            EndTime = entry.EndTime?.Seconds ?? 0,
        };

    /// <summary>
    /// The type is not taken from the message: each product that comes this way is a guild trophy.
    /// </summary>
    public static PackageProductResponse ToRecord(this ProtoOneWordRewardsCoinProduct product) =>
        new()
        {
            ProductIdentifier = product.ProductIdentifier,
            ProductType = new(CoinProductType.GuildTrophy),
            Quantity = product.Quantity,
        };

    /// <summary>
    /// Counts whole seconds from the start of 1970 in UTC. Nanos stays 0, so reading Seconds back
    /// gives the same number.
    /// </summary>
    public static Timestamp ToTimestamp(long seconds) => new() { Seconds = seconds };

    private static ProtoOneWordMove ToMessage(MoveData move) =>
        new()
        {
            UserId = move.UserId.Value,
            FromX = move.FromX,
            FromY = move.FromY,
            ToX = move.ToX,
            ToY = move.ToY,
            MoveIndex = move.MoveIndex,
            Text = move.Text ?? "",
            BoardChecksum = move.BoardChecksum,
            Words = { move.Words ?? [] },
            Points = move.Points,
        };

    /// <summary>
    /// An empty text stays empty here, so a move sent with a null Text returns with "".
    /// </summary>
    private static MoveData ToRecord(ProtoOneWordMove move) =>
        new()
        {
            UserId = new(move.UserId),
            FromX = (int)move.FromX,
            FromY = (int)move.FromY,
            ToX = (int)move.ToX,
            ToY = (int)move.ToY,
            MoveIndex = (int)move.MoveIndex,
            Text = move.Text,
            BoardChecksum = (int)move.BoardChecksum,
            Words = [.. move.Words],
            Points = (int)move.Points,
        };

    private static ProtoOneWordUser ToMessage(UserResponse user) =>
        new()
        {
            Id = user.Id.Value,
            Name = user.Name ?? "",
            Image = user.Image ?? "",
            ProfileFrameId = user.ProfileFrameID ?? "",
            BriskoAccountId = user.BriskoAccountId.Value,
        };

    /// <summary>
    /// An empty image or frame means none and becomes null, which undoes ToMessage; an empty name
    /// stays as it is.
    /// </summary>
    private static UserResponse ToRecord(ProtoOneWordUser user) =>
        new()
        {
            Id = new HqxId(user.Id),
            Name = user.Name,
            Image = user.Image is { Length: > 0 } image ? image : null,
            ProfileFrameID = user.ProfileFrameId is { Length: > 0 } frame ? frame : null,
            BriskoAccountId = new(user.BriskoAccountId),
        };
}

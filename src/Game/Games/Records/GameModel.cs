using Brisko.Core.QLogger;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>
/// A game as this device knows it: what the back end told, and the moves of the player that it doesn't know yet. There is
/// one object for each game, which whoever shows the game holds.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed partial class GameModel
{
    private readonly OwnThread _thread = new();
    private readonly Dictionary<HqxId, int> _scores = [];
    private List<HqxId> _userIds = [];

    [JsonProperty]
    public long? Id { get; set; }

    [JsonProperty]
    public string? CreateType { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    [JsonProperty]
    public long CreatedAtTimestamp { get; set; }

    [JsonProperty]
    public HqxId CreatedByUserId { get; set; }

    /// <summary>When the time for the move began anew, as the two may play again; 0 if it never did.</summary>
    [JsonProperty]
    public long RestedUntil { get; set; }

    /// <inheritdoc cref="GameResponse.OwnMatchSince"/>
    [JsonProperty]
    public long? OwnMatchSince { get; set; }

    /// <summary>None when nobody is to move.</summary>
    [JsonProperty]
    public HqxId? CurrentMoveUserId { get; set; }

    /// <summary>Whether an opponent is still being looked for.</summary>
    [JsonProperty]
    public bool IsMatchmaking { get; set; }

    [JsonProperty]
    public bool WasMatchmaking { get; set; }

    [JsonProperty]
    public long RandomSeed { get; set; }

    [JsonProperty]
    public GameDataModel GameData
    {
        get => _thread.Only(field);
        set;
    } = new();

    /// <summary>By move index; a move that has not arrived leaves an empty slot.</summary>
    [JsonProperty]
    public List<MoveData?> Moves
    {
        get => _thread.Only(field);
        private set;
    } = [];

    /// <summary>Power-up steps that the back end has not confirmed yet, the oldest first.</summary>
    [JsonProperty]
    public List<PendingPartialMoveData> PendingPartialMoves { get; private set; } = [];

    /// <summary>A helper is on of which the back end doesn't know yet.</summary>
    [JsonProperty]
    public bool HasUntoldHelper { get; set; }

    /// <summary>How many moves the back end has.</summary>
    [JsonProperty]
    public int ServerMovesCount { get; set; }

    [JsonProperty]
    public GamePartyModel? Party { get; set; }

    [JsonProperty]
    public bool HasPlayerSeenGameOver { get; set; }

    /// <summary>The player's and the opponent's with what the last tiles changed, once that is known.</summary>
    [JsonProperty]
    public int[]? FinalScores { get; set; }

    [JsonProperty]
    public bool HasAcceptedInvite { get; set; }

    /// <summary>The last move that the player has watched; -1 for none.</summary>
    [JsonProperty]
    public int LastSeenMoveIndex { get; set; } = -1;

    /// <summary>None before he has been at its board.</summary>
    [JsonProperty]
    public TilesAsLeft? TilesAsLeft { get; set; }

    /// <summary>Whether the player took the game off the list.</summary>
    [JsonProperty]
    public bool IsHiddenByUser { get; set; }

    /// <summary>By which the player met him at the board. On a ladder it is known only while that runs.</summary>
    [JsonProperty]
    public string? OpponentName { get; set; }

    [JsonProperty]
    public string? LocalPlayerTileset { get; set; }

    [JsonProperty]
    public string? OpponentTileset { get; set; }

    [JsonProperty]
    public GameOOSStatus OutOfSyncStatus { get; private set; }

    /// <summary>Since the game last got new moves.</summary>
    [JsonProperty]
    public int OosRecoveriesAttempted { get; set; }

    /// <summary>Of so many the list has told the player since the app began.</summary>
    public int MovesRead { get; set; }

    /// <summary>Set by whoever keeps the game.</summary>
    public GameFlavor Flavor { get; set; } = new();

    /// <summary>Set when the back end has the game no more, though a row or a board may still hold it.</summary>
    public GameAbsence? Absence { get; internal set; }

    /// <summary>The player sits there, or in the talk beside it.</summary>
    public bool IsAtBoard { get; internal set; }

    public List<UserModel> Users
    {
        get => _thread.Only(field);
        private set;
    } = [];

    public IReadOnlyDictionary<HqxId, int> Scores => _scores;

    [JsonProperty]
    internal List<HqxId> UserIds
    {
        get => Users.Count > 0 ? [.. Users.Select(user => user.HqxId)] : _userIds;
        set => _userIds = value;
    }

    /// <summary>Completes a game that was stored.</summary>
    public void Restore(Func<HqxId, UserModel> findUser, GameFlavor flavor)
    {
        if (_userIds.Count == 0)
            throw new InvalidDataException("Nobody plays in it.");
        Flavor = flavor;
        Users = [.. _userIds.Select(findUser)];
        RecalculateScores();
    }

    /// <summary>Takes over what the back end tells. What it leaves out stays.</summary>
    public void UpdateFromResponse(GameResponse response)
    {
        Id = response.Id;
        CreateType = response.CreateType is { Length: > 0 } createType ? createType : CreateType;
        // Somebody may have asked before it was known.
        _gameType = null;
        CreatedAtTimestamp = response.CreatedAtTimestamp is > 0 and var created ? created : CreatedAtTimestamp;
        CreatedByUserId = response.CreatedByUserId;
        RestedUntil = response.RestedUntil;
        OwnMatchSince = response.OwnMatchSince;
        CurrentMoveUserId = response.CurrentMoveUserId ?? CurrentMoveUserId;
        IsMatchmaking = response.IsMatchmaking;
        WasMatchmaking = response.WasMatchmaking;
        RandomSeed = response.RandomSeed;
        FinalScores = response.FinalScores ?? FinalScores;
        if (response.GameData is { } gameData)
            HasUntoldHelper = GameData.UpdateFromResponse(gameData, hasUntoldTiles: PendingPartialMoves.Count > 0);
        ClearAcknowledgedPartialPendingMove(GameData.IntermediateState);
        if (response.Moves?.Count > Moves.Count)
            OosRecoveriesAttempted = 0;
        MergeMoves(response.Moves ?? [], response.MovesCount);
    }

    /// <summary>A game that the back end never hears of.</summary>
    /// <param name="seed">Decides the tiles.</param>
    public void UpdateForLocalGame(
        string createType,
        long id,
        UserModel player,
        UserModel opponent,
        GameDataModel gameData,
        long now,
        int seed
    )
    {
        (Id, CreateType, CreatedAtTimestamp, RandomSeed, GameData) = (id, createType, now, seed, gameData);
        CreatedByUserId = player.HqxId;
        CurrentMoveUserId = player.HqxId;
        Users = [player, opponent];
    }

    /// <summary>
    /// Has the game fetched whole. Moves that the player made stay until the back end has judged them, which
    /// <see cref="GameOOSStatus.SendAttemptsFailed"/> tells.
    /// </summary>
    public void MarkOutOfSync(GameOOSStatus status, string? reason = null)
    {
        if (status == GameOOSStatus.SendAttemptsFailed)
            DropUnsentMoves();
        if ((OutOfSyncStatus & status) != 0)
            return;
        OutOfSyncStatus |= status;
        for (var i = 0; i < Moves.Count; i++)
            if (!Moves[i].IsPending())
                Moves[i] = null;
        TrimMoves();
        reason ??= ReasonOf(status);
        Log<GameModel>.WarnParams(
            "Marking game:{0}, GameType: {1} out of sync. Status: {2}, AllStatus:{3} for reason:{4}",
            Id,
            GameType,
            status,
            (int)OutOfSyncStatus,
            reason
        );
        GameTaxonomy.TrackGameOOS(this, status, reason);
    }

    public void SetSynced()
    {
        if (IsOutOfSync)
            Log<GameModel>.Warn("Game {0}, GameType: {1} is back in sync", Id, GameType);
        OutOfSyncStatus = GameOOSStatus.Synced;
    }

    private static string ReasonOf(GameOOSStatus status) =>
        status switch
        {
            GameOOSStatus.MissingMoves => "unexpected_move_count",
            GameOOSStatus.MissingUsers => "missing_users",
            GameOOSStatus.IncorrectSection => "expected_game_in_sections",
            GameOOSStatus.FailedSimulation => "failed_game_simulation",
            GameOOSStatus.SendAttemptsFailed => "exceeded_max_send_attempts",
            _ => "",
        };
}

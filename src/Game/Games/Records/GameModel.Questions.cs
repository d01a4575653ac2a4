using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Game;

// What lists, screens and rules ask of a game.
public sealed partial class GameModel : IGameModel
{
    private GameType? _gameType;

    /// <summary>Found out once.</summary>
    public GameType GameType => _gameType ??= DetermineGameType();

    public SimulationType SimulationType => GameType.GetSimulationType();
    public LocaleCode Language =>
        string.IsNullOrEmpty(GameData.GameLang.BackingValue) ? LocaleCode.EN : GameData.GameLang.Value;
    public UserModel? LocalPlayer => Users.Find(user => user.IsCurrentUser);

    public UserModel? Opponent =>
        CreateType is GameCreateTypeConstants.DailyChallenge or GameCreateTypeConstants.OneWord
            ? Users.FirstOrDefault()
            : Users.Find(user => !user.IsCurrentUser);

    public int LocalPlayerScore => FinalScores is [var score, _] ? score : AddUpMoves(LocalPlayer);
    public int OpponentScore => FinalScores is [_, var score] ? score : AddUpMoves(Opponent);

    /// <summary>Moves alone don't tell what the tiles changed that were left at the end.</summary>
    public bool HasScores =>
        Moves.Count > 0 && (FinalScores is not null || LastMoveType is not (MoveType.GameOver or MoveType.Draw));

    public MoveData? LastMove => Moves is [.., var last] ? last : null;

    /// <summary>What the player played last. The end of the game may bear his name too.</summary>
    public MoveData? LastTurnOfLocalPlayer =>
        Moves.FindLast(move => move is not null && move.UserId == LocalPlayer?.HqxId && !move.IsGameEndingMove());

    public MoveType LastMoveType => LastMove?.GetMoveType() ?? MoveType.None;
    public int CurrentMoveIndex => LastMove is { } last ? last.MoveIndex + 1 : 0;

    /// <summary>In seconds of Unix time.</summary>
    public long LastGameActionTimestamp =>
        LastMove?.GetCreatedAtTimestamp() is > 0 and var played ? played : CreatedAtTimestamp;

    /// <summary>When the back end gives up waiting for the move.</summary>
    public long MoveExpirationTimestamp =>
        Math.Max(LastGameActionTimestamp, RestedUntil)
        + GameType switch
        {
            GameType.FastPlay => Flavor.FastGameDurationSeconds,
            GameType.VadevIdeve => this.GetVadevIdeveTimeLimit(),
            _ => Flavor.ClassicGameDurationSeconds,
        };

    public bool IsOutOfSync => OutOfSyncStatus != GameOOSStatus.Synced;

    /// <summary>A move that ends the game is among the last, if there is one.</summary>
    public bool HasGameEndingMove => Moves.FindLastIndex(static move => move.IsGameEndingMove()) >= 0;

    public bool IsGameOver => HasGameEndingMove || CurrentMoveUserId is null && !IsWaitingForDesperateBuyDecision;

    public bool IsActive => !IsHiddenByUser && !IsGameOver;
    public bool IsGameResigned => IsGameOver && LastMoveType is MoveType.Resign or MoveType.AutoResign;
    public bool IsGameDraw => IsGameOver && LastMoveType == MoveType.Draw;

    /// <summary>What was given up before both had moved is an invitation that nobody took up. It counts for nobody.</summary>
    public bool WasPlayed =>
        LastMoveType is not (MoveType.Decline or MoveType.Resign or MoveType.AutoResign) || Moves.Count > 2;

    public bool IsLastMoveByLocalPlayer => LastMove is { } last && last.UserId == LocalPlayer?.HqxId;
    public bool IsDeclinedByLocalPlayer => LastMoveType == MoveType.Decline && IsLastMoveByLocalPlayer;
    public bool IsCreatedByLocalPlayer => LocalPlayer?.HqxId == CreatedByUserId;

    /// <summary>Players take turns, and whoever made the game begins.</summary>
    public bool IsLocalPlayersTurn => Moves.Count % 2 == 0 == IsCreatedByLocalPlayer;

    public bool LocalPlayerDidMove => Moves.Count > (IsCreatedByLocalPlayer ? 0 : 1);

    /// <summary>The other one wants to play, and the player sees nothing of that before his first move.</summary>
    public bool IsYetToCome => !IsGameOver && !IsLocalPlayersTurn && Moves.Count == 0 && !HasAcceptedInvite;

    public bool IsLocalPlayerWinner =>
        IsGameOver
        && LocalPlayer is { } player
        && ServerMovesCount != 0
        && LastMove is { } last
        && LastMoveType switch
        {
            MoveType.Resign or MoveType.AutoResign or MoveType.Decline => last.UserId != player.HqxId,
            // Such a move names the winner there.
            MoveType.GameOver => last.ToX == unchecked((int)player.HqxId.Value),
            _ => false,
        };

    /// <summary>Whether the back end doesn't know yet what the player did.</summary>
    public bool HasPendingMove => !IsDailyChallenge && !IsOneWord && this.GetNextPendingMove() is not null;

    public bool IsDailyChallenge => GameType == GameType.DailyChallenge;
    public bool IsOneWord => GameType == GameType.OneWord;
    public bool IsLegendaryLadder => GameData.LegendaryLadderChallengeExtraData is not null;
    public bool IsSoloSeries => Opponent is { IsSoloChallengeBot: true } && !IsLegendaryLadder;
    public bool IsPracticeMode => Opponent is { IsPracticeModeBot: true };
    public bool IsAgainstPracticePartner => Opponent is { IsPracticePartnerBot: true };
    public bool IsAgainstOpenPracticePartner => Opponent is { IsOpenPracticePartnerBot: true };
    public bool IsAgainstCelebrityPracticePartner => Opponent is { IsCelebribot: true };
    public bool IsAgainstBot => Opponent is { IsBot: true };
    public bool IsParty => Party is { MaxPerTeam: > 0 };
    public bool IsLightningDuel => Party is { MaxPerTeam: 1 };
    public bool IsLightningRound => Party is { MaxPerTeam: > 1 };
    public bool IsWordWheel => GameData.Rules?.Exists(static rule => rule.WordWheelRule is not null) == true;
    public bool IsMotd => CreateType?.Contains("motd", StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>It brings the player the day's box. Whom the other has merely invited gets none.</summary>
    public bool IsOwnMotd => IsMotd && (IsCreatedByLocalPlayer || OwnMatchSince is not null);

    public bool IsAutostartFriend =>
        CreateType == nameof(GameCreateType.AutostartFriends)
        || CreateType?.Contains("autostart_friends", StringComparison.OrdinalIgnoreCase) == true;

    public bool IsPracticePartnerFavorableHandGame => GameData.PracticePartnerFH == true;
    public bool IsMatchMakingInProgress => IsMatchmaking && Opponent is null;

    /// <summary>A member of the player's club has begun it because he asked there for a game.</summary>
    public bool IsAskedFor => CreateType == nameof(GameCreateType.ClubRequested) && !IsCreatedByLocalPlayer;

    public bool IsNewAndIncoming =>
        Moves.Count <= 1
        && !IsGameOver
        && !IsCreatedByLocalPlayer
        && Opponent is { } opponent
        && !opponent.HqxId.IsEmpty();

    /// <summary>
    /// Games into which other people have invited the player count against no limit until he has moved. Solo games never do:
    /// those of past events run on where he doesn't see them.
    /// </summary>
    public bool IsChosen => !IsSoloSeries && !IsLegendaryLadder && (!IsNewAndIncoming || IsAgainstBot);

    public bool IsPvp =>
        !IsPracticeMode
        && !IsAgainstPracticePartner
        && !IsSoloSeries
        && !IsDailyChallenge
        && !IsAgainstCelebrityPracticePartner
        && !IsLegendaryLadder;

    public bool HasValidPvpUsers => Users.Count == 2 && Opponent is not null && LocalPlayer is not null;

    public bool HasValidUsers =>
        Party?.MaxPerTeam switch
        {
            1 => Users is [{ IsCurrentUser: true }],
            > 1 => Users.Count <= Party.MaxPerTeam,
            _ => HasValidPvpUsers,
        };

    public bool IsNudged => GameData.NudgedTimestamp is > 0 and var nudged && LastGameActionTimestamp < nudged;

    public bool IsNudgeAvailable =>
        !IsSoloSeries
        && !IsPracticeMode
        && !IsAgainstPracticePartner
        && !IsLegendaryLadder
        && !IsGameOver
        && !IsLocalPlayersTurn
        && !IsNudged
        && this.GetTimeSinceLastActionInSeconds() > Flavor.NudgeCooldownTimeHours * (long)TimeUtils.HourInSeconds;

    IReadOnlyList<IUserModel> IGameModel.Users => Users;
    IUserModel? IGameModel.LocalPlayer => LocalPlayer;
    IUserModel? IGameModel.Opponent => Opponent;
    IReadOnlyList<MoveData?> IGameModel.Moves => Moves;
    IReadOnlyList<IPendingPartialMoveData> IGameModel.PendingPartialMoves => PendingPartialMoves;
    IGameDataModel IGameModel.GameData => GameData;

    private int AddUpMoves(UserModel? player) => player is null ? 0 : Scores.GetValueOrDefault(player.HqxId);

    private GameType DetermineGameType()
    {
        if (IsWordWheel)
            return GameType.WordWheel;
        if (IsLegendaryLadder)
            return GameType.LegendaryLadder;
        if (IsSoloSeries)
            return GameType.SoloSeries;
        if (IsParty)
            return IsLightningDuel ? GameType.LightningDuel : GameType.LightningRound;
        var type = CreateType?.ToLowerInvariant() ?? "";
        return type switch
        {
            GameCreateTypeConstants.WordRivals or GameCreateTypeConstants.FastWordRivals => GameType.WordRivals,
            GameCreateTypeConstants.DailyChallenge => GameType.DailyChallenge,
            GameCreateTypeConstants.OneWord => GameType.OneWord,
            _ when type.Contains(GameCreateTypeConstants.QuickPlaySubstring) => GameType.UnknownQPE,
            _ when type.Contains(GameCreateTypeConstants.QuickPlaySubstringUnderscored) => GameType.UnknownQPE,
            _ when type.StartsWith(GameCreateTypeConstants.FastPrefix, StringComparison.Ordinal) => GameType.FastPlay,
            _ when type.Contains(GameCreateTypeConstants.VadevIdevePrefix) => GameType.VadevIdeve,
            _ => GameType.Classic,
        };
    }
}

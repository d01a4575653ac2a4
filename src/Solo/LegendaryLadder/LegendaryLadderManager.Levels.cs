namespace Lexaloo.Solo;

// The levels of the run, and how far the player is. They are counted from 0; who shows them adds 1.
public sealed partial class LegendaryLadderManager
{
    public IReadOnlyList<LegendaryLadderChallengeGoalModel> ChallengeGoalModels => ChallengeModel?.Levels ?? [];

    public int NumberOfBots => ChallengeGoalModels.Count;

    /// <summary>With their target scores, in the last run.</summary>
    public int LevelsCompleted => ChallengeGoalModels.Count(static level => level.Completed);

    /// <summary>Of the last run, which may be over: the level that it has come to, from 1.</summary>
    public int TargetScoresReached => Math.Min((UserGoalData?.TargetScoresReached ?? 0) + 1, NumberOfBots);

    /// <summary>Opponents with fewer points than the player, in the last run.</summary>
    public int BotsDefeated => UserGoalData?.BotsDefeated ?? 0;

    /// <summary>Of the last run.</summary>
    public LegendaryLadderTopScoringWord? TopScoringWord => UserGoalData?.TopScoringWord;

    public bool IsRunComplete => UserGoalData?.RunIsComplete == true;

    /// <summary>The next level is paid for.</summary>
    public bool IsRunOpen => !IsRunComplete && (LevelsCompleted > 0 || NormalAbilityChoices is not null);

    /// <summary>The player has climbed in this event, or is at it.</summary>
    public bool HasBegun => HasRun || IsRunComplete;

    /// <summary>The next game belongs to it.</summary>
    public bool HasRun => GetActiveGame() is not null || IsRunOpen;

    /// <summary>Not both boxes of the event are won yet.</summary>
    public bool IsEligibleForAMysteryBox => UserGoalData is not { MysteryBoxesGranted.Count: > 1 };

    /// <summary>The package that can be won next; none when both were.</summary>
    public string? NextMysteryBoxToGrant =>
        UserGoalData switch
        {
            { MysteryBoxesGranted.Count: 0, MysteryBoxNormalId: var box } => box,
            { MysteryBoxesGranted.Count: 1, MysteryBoxBonusId: var box } => box,
            _ => null,
        };

    public GameModel? GetActiveGame() => _games.ActiveGames.FirstOrDefault(static game => game.IsLegendaryLadder);

    public LegendaryLadderChallengeGoalConfigData? GetGoalConfigDataFromGoalIndex(int? goalIndex) =>
        ChallengeGoalModels.ElementAtOrDefault(goalIndex ?? -1)?.GetChallengeGoalConfigData();

    /// <summary>Of the player.</summary>
    public int GetGameMoves(int index) => GetGoalConfigDataFromGoalIndex(index)?.Config?.Moves ?? 0;

    public int GetGameDifficulty(int index) => GetGoalConfigDataFromGoalIndex(index)?.DisplayedDifficulty ?? 0;

    /// <summary>What a game would ask of the player now. One that runs has its own target.</summary>
    public int GetGameTargetScore(int index) =>
        GetGoalConfigDataFromGoalIndex(index)?.Config?.GetTargetScore(_statistics.GetLoggedInUserAverageMoveScore())
        ?? 0;

    public bool IsGameOverAccordingToChallenge(int index) =>
        ChallengeGoalModels.ElementAtOrDefault(index) is { Completed: true };

    /// <summary>The target of a level was reached, and its opponent had fewer points.</summary>
    public bool IsBeaten(int index) =>
        IsGameOverAccordingToChallenge(index)
        && GetOpponentScoreForCompletedGame(index) < GetPlayerScoreForCompletedGame(index);

    /// <summary>It is the next level of the run, or its game runs.</summary>
    public bool GetGameEligibility(int index) => index < NumberOfBots && index == GetGoalIndex() && !IsRunComplete;

    public LadderProgress GetLadderProgress() =>
        !IsChallengeActive ? LadderProgress.Unavailable
        : GetActiveGame() is not null ? LadderProgress.GameInProgress
        : IsRunOpen ? LadderProgress.GameAvailable
        : IsRunComplete ? LadderProgress.Complete
        : FreeEntriesRemaining > 0 ? LadderProgress.FreePlayAvailable
        : LadderProgress.PaidPlayAvailable;

    /// <summary>A run is paid for already, or the next one is free.</summary>
    public bool CanPlayForNothing => HasRun || FreeEntriesRemaining > 0;

    /// <summary>The level that is played now, or next.</summary>
    public int GetGoalIndex() =>
        GetActiveGame()?.GameData.GoalIndex ?? (IsRunComplete ? 0 : Math.Min(LevelsCompleted, NumberOfBots - 1));

    public int GetPlayerScoreForCompletedGame(int index) => GetScore(index, _users.CurrentUserId);

    public int GetOpponentScoreForCompletedGame(int index) =>
        GetScore(index, new HqxId(ChallengeModel?.GetChallengeConfigData()?.Config?.BotId ?? 0));

    /// <summary>The finished game is counted. What is told after a game's end knows of it.</summary>
    public bool IsGameOverOnHqx(GameModel? game) =>
        game is { IsGameOver: true }
        && (
            ChallengeModel is not { LegendaryLadderUserGoalData: { } goal } challenge
            || challenge.Id != game.GameData.ChallengeId
            || goal.CurrentRunScores.Exists(scores => scores.GameId == game.Id)
            // While the back end hasn't heard of the end, nothing tells of it.
            || !game.HasPendingActions() && challenge.UpdatedAtTimestamp > game.LastGameActionTimestamp
        );

    public static int GetLocalPlayerMovesLeft(GameModel game) => game.CountMovesLeft(usualMoves: 0);

    public static ScoreProgress GetScoreProgress(GameModel? game) =>
        game?.GameData.LegendaryLadderChallengeExtraData is not { TargetScore: var target } ? ScoreProgress.Invalid
        : game.LocalPlayerScore < target ? ScoreProgress.Losing
        : game.LocalPlayerScore > game.OpponentScore ? ScoreProgress.TargetScoreAndBotScore
        : ScoreProgress.TargetScore;

    private int GetScore(int index, HqxId player) =>
        UserGoalData?.CurrentRunScores.ElementAtOrDefault(index)?.Scores.GetValueOrDefault($"{player}") ?? 0;
}

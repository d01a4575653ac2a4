/*
 * Links solo games to the goals they were played for, by the sequence id, ladder id and goal index
 * in their game data. The lists of games start from SoloGames, a filter over the games manager's
 * list that runs anew at each use, so no copy has to be kept up to date. A game's goal is searched
 * in active sequences only, hence a game whose ladder has ended finds none. A game counts as
 * active until IsGameOverOnHqx is true for it, which can be later than the end of the game itself.
 */
namespace Lexaloo.Solo;

// The games that are played for goals.
public sealed partial class SoloChallengeManager
{
    /// <summary>Together, without extra ones.</summary>
    private const int StandardMoves = 10;

    public SoloChallengeGoalConfigData? GetGameConfigDataForGoal(int goalIndex, SoloChallenge challenge) =>
        challenge.GetGoalForIndex(goalIndex)?.GetChallengeGoalConfigData();

    /// <returns>In tickets.</returns>
    public int GetEnergyCostForGoal(int goalIndex, SoloChallenge challenge) =>
        GetGameConfigDataForGoal(goalIndex, challenge)?.Config?.EnergyCost ?? 0;

    /// <summary>
    /// All three ids have to be present; a game without one of them is logged as an error, so call
    /// this for solo games only. Ids that lead to no active sequence, ladder or goal give null
    /// without a log entry.
    /// </summary>
    public SoloChallengeGoalModel? GetGoalModelForGame(GameModel game)
    {
        if (
            game.GameData is
            { SoloChallengeExtraData.ChallengeSequenceId: { } sequence, ChallengeId: { } ladder, GoalIndex: { } goal }
        )
            return GetActiveSoloChallengeSequenceById(sequence)?.FindSoloChallengeById(ladder)?.GetGoalForIndex(goal);
        Log<SoloChallengeManager>.Error("Invalid game model passed to fetch solo challenge goal model");
        return null;
    }

    /// <summary>Its ladder is over, so it leads nowhere.</summary>
    public bool IsExpired(GameModel game) =>
        game.GameData.SoloChallengeExtraData?.ChallengeSequenceId is not null
        && GetSoloChallengeSequenceForGame(game) is not { SequenceChallengeModel.IsExpired: false };

    /// <returns>None for a game of a ladder that is over.</returns>
    public SoloChallengeWithBotGoal? FindGoal(GameModel game) =>
        GetSoloChallengeSequenceForGame(game)?.FindSoloChallengeById(game.GameData.ChallengeId) is { } ladder
        && ladder.GetGoalForIndex(game.GameData.GoalIndex ?? -1) is { } goal
            ? new(ladder, goal)
            : null;

    public IEnumerable<GameModel> GetGamesForChallenge(SoloChallenge? challenge) =>
        challenge is null ? [] : SoloGames.Where(game => challenge.IsPlayedIn(game));

    /// <summary>
    /// Matches by ladder id, not by the game's own sequence id: a game belongs here if its ladder
    /// is found in the sequence.
    /// </summary>
    public IEnumerable<GameModel> GetGamesForChallengeSequence(SoloChallengeSequence sequence) =>
        SoloGames.Where(game => sequence.FindSoloChallengeById(game.GameData.ChallengeId) is not null);

    /// <summary>
    /// The id decides between games with the same timestamp. No games give null.
    /// </summary>
    public GameModel? GetMostRecentGameForSequence(SoloChallengeSequence sequence) =>
        GetGamesForChallengeSequence(sequence).MaxBy(static game => (game.CreatedAtTimestamp, game.Id));

    /// <summary>The newest of the sequence if it is for this goal, else the goal's last one.</summary>
    public GameModel? GetGameForGoal(SoloChallengeGoalModel goal, SoloChallenge challenge) =>
        GetMostRecentGameForSequence(challenge.ParentSequence) is { } newest && challenge.IsPlayedIn(newest, goal.Index)
            ? newest
            : GetGamesForChallengeSequence(challenge.ParentSequence)
                .FirstOrDefault(game => game.Id == goal.GetChallengeGoalAttemptMetadata()?.GameId);

    public bool HasStartedChallengeSequence(SoloChallengeSequence sequence) =>
        GetGamesForChallengeSequence(sequence).Any();

    public bool HasStartedLadderChallenge(SoloChallenge challenge) => GetGamesForChallenge(challenge).Any();

    /// <summary>The back end has counted the finished game. There is nothing to wait for where its goal is gone.</summary>
    public bool IsGameOverOnHqx(GameModel? game)
    {
        if (game is not { IsGameOver: true })
            return false;
        if (
            game.GameData is not { ChallengeId: { } ladder, GoalIndex: var goalIndex }
            || GetActiveSoloChallengeSequences()
                .Select(sequence => sequence.FindSoloChallengeById(ladder))
                .FirstOrDefault(static found => found is not null)
                ?.GetGoalForIndex(goalIndex ?? -1)
                is not { } goal
        )
            return true;
        // The goal's data names a counted game, and the comparison relies on later games having
        // higher ids. If it names 70, games 65 and 70 are done and 71 still waits; without attempt
        // data the comparison with null is false, so the game waits too.
        return goal.GetChallengeGoalAttemptMetadata()?.GameId >= game.Id;
    }

    /// <summary>
    /// A finished game is returned as well while the back end hasn't counted it, so
    /// HasActiveGameForChallenge stays true for that time.
    /// </summary>
    public GameModel? GetActiveGameForChallenge(SoloChallenge challenge) =>
        GetGamesForChallenge(challenge).FirstOrDefault(game => !IsGameOverOnHqx(game));

    public GameModel? GetActiveGameForSequence(SoloChallengeSequence sequence) =>
        GetGamesForChallengeSequence(sequence).FirstOrDefault(game => !IsGameOverOnHqx(game));

    public bool HasActiveGameForChallenge(SoloChallenge challenge) => GetActiveGameForChallenge(challenge) is not null;

    public bool HasActiveGameForSequence(SoloChallengeSequence sequence) =>
        GetActiveGameForSequence(sequence) is not null;

    /// <summary>A game that the player hasn't touched yet.</summary>
    public GameModel? GetAutoStartedGameForChallengeSequence(SoloChallengeSequence sequence) =>
        GetMostRecentGameForSequence(sequence)
            is { Moves.Count: <= 1, GameData: { GoalIndex: 0, ChallengeId: { } ladder } } game
        && ladder == sequence.LatestUnlockedLadder?.ChallengeModel.Id
            ? game
            : null;

    /// <summary>
    /// Ordered by id, so that the count stops at the earliest win: loss, loss, win, loss gives 2.
    /// Without a win, all finished games of the goal count. A ladder that isn't in an active
    /// sequence gives 0.
    /// </summary>
    public int GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex) =>
        GetActiveSoloChallengeSequenceById(sequenceId)?.FindSoloChallengeById(challengeId) is { } ladder
            ? GetGamesForChallenge(ladder)
                .Where(game => game.IsGameOver && game.GameData.GoalIndex == goalIndex)
                .OrderBy(static game => game.Id)
                .TakeWhile(static game => !game.IsLocalPlayerWinner)
                .Count()
            : 0;

    /// <summary>Any of the ladders that are open, or were not long ago. Games that wait untouched don't count.</summary>
    public bool HasPlayed =>
        GetActiveSoloChallengeSequences().Any(static sequence => sequence.HasAttempted)
        || SoloGames.Any(static game => game is { Moves.Count: > 1, IsDeclinedByLocalPlayer: false });

    public static int GetLocalPlayerMovesLeft(GameModel game) => game.CountMovesLeft(StandardMoves);

    private IEnumerable<GameModel> SoloGames =>
        _games.Games.Where(static game => game is { HasValidUsers: true, IsSoloSeries: true });
}

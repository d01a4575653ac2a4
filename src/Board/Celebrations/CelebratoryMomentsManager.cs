using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.App.CelebrationType;

namespace Lexaloo.Board;

/// <summary>Knows which celebration a move earns. Rows say which there are; experiments may rank them anew.</summary>
public sealed class CelebratoryMomentsManager : InjectableBase, IEventSubscriber<PossibleMovesChangedEvent>
{
    private const int BonusTileThreshold = 2;
    private const int BonusWordThreshold = 1;

    // Before that, the lead changes with every move.
    private const int MovesBeforeLeadCounts = 9;

    private readonly IProtoDatabase _protoDatabase;
    private readonly ExvoManager _exvoManager;
    private readonly GamesManager _gamesManager;
    private ProtoCelebratoryMoments[] _celebratoryMoments = [];
    private int _maxScoreFromMoves;

    public CelebratoryMomentsManager(IProtoDatabase protoDatabase, ExvoManager exvoManager, GamesManager gamesManager)
    {
        (_protoDatabase, _exvoManager, _gamesManager) = (protoDatabase, exvoManager, gamesManager);
        Init(exvoManager);
    }

    /// <summary>One is on the screen.</summary>
    public Observable<bool> IsAnimatingCelebratoryMoment { get; } = new(false);

    /// <returns>None when the rows have none.</returns>
    public ProtoCelebratoryMoments? FindSpecificCelebration(CelebrationType type) =>
        Find(record => record.CelebrationType == type);

    /// <summary>What the last move earns; the first in the order of their ranks.</summary>
    public ProtoCelebratoryMoments? FindCelebration(GameSimulation simulation)
    {
        if (simulation.LastMoveHistory is not { } move || MoveUtils.IsPartialMove(move.MoveType))
            return null;
        return simulation.Game.GameType switch
        {
            GameType.OneWord => Find(static record => record.CelebrationType == OneWordGreatJob),
            GameType.DailyChallenge => Find(record => IsEarnedInDailyChallenge(record, move)) ?? FindInAnyGame(),
            _ => FindInAnyGame(),
        };

        ProtoCelebratoryMoments? FindInAnyGame() => Find(record => IsEarned(record, move, simulation));
    }

    public void OnEvent(PossibleMovesChangedEvent eventData) =>
        _maxScoreFromMoves = eventData.MovesCollector.Moves.Select(static move => move.Score).DefaultIfEmpty().Max();

    protected override void InitializeDefaults() => _maxScoreFromMoves = 0;

    protected override void InitializeInternal()
    {
        SetUp();
        Events.Add<PossibleMovesChangedEvent>(this);
        SetUpWithNewestExperiments().DoNotAwait(Log<CelebratoryMomentsManager>.Instance);
    }

    private static bool IsValid(ProtoCelebratoryMoments record) =>
        (record.CelebrationType is LeadChange or BonusCombo or FirstMove || record.Target > 0)
        && !string.IsNullOrEmpty(record.PrefabPath)
        && record.ExvoKey != "";

    private static bool HasBonusCombo(MoveHistory move, GameSimulation simulation)
    {
        var squares = move.PieceMoves.Select(piece => simulation.GetBonusTileTypeAtCoord(piece.Coord)).ToArray();
        var words = squares.Count(static square => MoveUtils.GetWordMultiplier(square) > 1);
        var letters = squares.Count(static square => MoveUtils.GetLetterMultiplier(square) > 1);
        return words >= BonusWordThreshold && words + letters >= BonusTileThreshold;
    }

    private async Task SetUpWithNewestExperiments()
    {
        await _exvoManager.WhenNetworkDataAvailable;
        SetUp();
    }

    private void SetUp()
    {
        var ranks = _exvoManager.GetOptimization(ExvoOptimizations.CelebratoryMoments);
        var themes = _exvoManager.GetOptimization(ExvoOptimizations.Theme);
        var theme = themes.IsOn("theme_enabled") ? themes.GetOrDefaultVariable("theme_key", "") : "";
        _celebratoryMoments =
        [
            .. from record in _protoDatabase.GetDataByType<ProtoCelebratoryMoments>().Values
            where IsValid(record) && record.ThemeKey == theme
            let rank = ranks?.GetOrDefaultVariable(record.ExvoKey, record.Rank) ?? record.Rank
            where rank > 0
            orderby rank
            select record,
        ];
    }

    private ProtoCelebratoryMoments? Find(Predicate<ProtoCelebratoryMoments> isEarned) =>
        Array.Find(_celebratoryMoments, isEarned);

    private bool IsEarnedInDailyChallenge(ProtoCelebratoryMoments record, MoveHistory move) =>
        record.CelebrationType switch
        {
            DailyChallengeHighestScoringMove => _maxScoreFromMoves > 0 && move.Score >= _maxScoreFromMoves,
            DailyChallengePoint10 => move.Score >= record.Target,
            _ => false,
        };

    private bool IsEarned(ProtoCelebratoryMoments record, MoveHistory move, GameSimulation simulation)
    {
        switch (record.CelebrationType)
        {
            case Point20 or Point30 or Point50 or Point75 or Point100:
                return move.Score >= record.Target;
            case Tiles7:
                return move.PieceMoves.Count >= record.Target;
            case LeadChange:
                var lead = simulation.LocalPlayerScore - simulation.OpponentScore;
                return lead > 0 && lead < move.Score && simulation.MoveCount > MovesBeforeLeadCounts;
            case BonusCombo:
                return HasBonusCombo(move, simulation);
            case WordCombo:
                return move.Words.Count >= record.Target;
            case FirstMove:
                return move.Words is { Count: > 0 } && _gamesManager.IsFirstMove();
            default:
                return false;
        }
    }
}

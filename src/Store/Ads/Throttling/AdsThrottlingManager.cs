/*
 * Decides for some game types after which moves a card comes. Each MoveMade of the local player
 * moves that type's cycle on, IsInterstitialDue then reads the cycle, and CountCard adds to
 * today's number once a card was seen. So the move must have been counted before anyone asks
 * whether a card is due. FindConfig checks the experiment and its settings, and FindRules adds the
 * player's own conditions on top. Cycles and the day's number live in the model and are saved.
 */
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Store;

/// <summary>
/// Shows cards in some kinds of games after other numbers of moves than their own rules say, to players who have seen enough
/// of them today. The experiment says in which; without it, nothing changes.
/// </summary>
public sealed class AdsThrottlingManager : InjectableBaseWithModel<AdsThrottlingModel>, IEventSubscriber<MoveMade>
{
    /// <summary>
    /// Ties the keys of the experiment's settings to game types. A key that isn't here is ignored,
    /// and a type that isn't here never has rules.
    /// </summary>
    private static readonly Dictionary<string, GameType> Modes = new()
    {
        ["classic"] = GameType.Classic,
        ["solo_series"] = GameType.SoloSeries,
        ["legendary_ladder"] = GameType.LegendaryLadder,
    };

    private readonly ExvoManager _experiments;
    private readonly GamesManager _games;
    private readonly EconomyManager _economy;
    private readonly ChallengesManager _challenges;

    public AdsThrottlingManager(
        ExvoManager experiments,
        GamesManager games,
        EconomyManager economy,
        ChallengesManager challenges
    )
    {
        (_experiments, _games, _economy, _challenges) = (experiments, games, economy, challenges);
        Init(experiments, games, economy, challenges);
    }

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.AdsThrottling);

    /// <summary>
    /// The stored number counts only if its date is the server's present day. So nothing has to
    /// reset it at midnight; it just reads as 0.
    /// </summary>
    private int AdsViewedToday =>
        Model.LastAdViewedDate.Date == TimeUtils.ServerDateTime().Date ? Model.AdsViewedToday : 0;

    /// <returns>Whether a card comes after this move; none where the game's own rules hold.</returns>
    public bool? IsInterstitialDue(IGameModel game)
    {
        if (FindRules(game.GameType) is not { } rules)
            return null;
        // A cycle stands at 1 right after it has started, so the card comes on its first move.
        // That includes the very first one, since a new cycle begins at 0 and OnEvent raises it.
        var moves = CycleOf(game.GameType).TotalMoves;
        Track(moves == 1 ? "view" : "suppress", game, rules);
        return moves == 1;
    }

    public void OnEvent(MoveMade eventData)
    {
        if (eventData.Game is not GameModel { IsLastMoveByLocalPlayer: true, GameType: var mode })
            return;
        if (FindRules(mode) is not { } rules)
            return;
        var cycle = CycleOf(mode);
        // Can't be empty, because FindConfig turns away settings with an empty list; the remainder
        // below relies on that.
        var cooldowns = rules.CustomizedAdExperience;
        // The list may have become shorter.
        if (cycle.TotalMoves > cooldowns[cycle.CurrentCooldownIndex % cooldowns.Count])
        {
            // With the list 2, 3 the count goes 1, 2, 3 and the fourth move finds 3 > 2, so it
            // starts over at 1 with the second entry. That one lasts until 4 > 3 on the eighth
            // move, which returns to the first entry. Cards are thus due on moves 1, 4 and 8.
            cycle.CurrentCooldownIndex = (cycle.CurrentCooldownIndex + 1) % cooldowns.Count;
            cycle.TotalMoves = 0;
        }
        cycle.TotalMoves++;
        Save();
    }

    /// <summary>The player has seen a card to its end.</summary>
    public void CountCard(IGameModel game)
    {
        // Asks FindConfig and not FindRules: cards must be counted before the player has seen
        // enough of them, or the minimum would never be reached.
        if (FindConfig(game.GameType) is not { } rules)
            return;
        // The number has to be set before the date, because AdsViewedToday looks at the old date.
        // After 5 cards yesterday, today's first gives 0 + 1; with the date set first it would
        // give 6.
        Model.AdsViewedToday = AdsViewedToday + 1;
        Model.LastAdViewedDate = TimeUtils.ServerDateTime();
        Save();
        Track("completed", game, rules);
    }

    protected override void InitializeAfterHydrate() => Events.Add<MoveMade>(this);

    /// <summary>
    /// One entry with an empty list or a count below 1 switches the whole experiment off, not just
    /// its own game type. If no key names the type, FirstOrDefault gives an empty pair whose value
    /// is null, so the result is null as well.
    /// </summary>
    private AdsThrottlingConfig? FindConfig(GameType mode) =>
        Optimization is { } optimization
        && optimization.IsOn()
        && !_economy.HasNoAds()
        && optimization.GetJSONVariable<Dictionary<string, AdsThrottlingConfig>>("config") is { } rules
        && rules.Values.All(static one =>
            one.CustomizedAdExperience is { Count: > 0 } moves && moves.TrueForAll(static count => count > 0)
        )
            ? rules.FirstOrDefault(one => Modes.TryGetValue(one.Key, out var named) && named == mode).Value
            : null;

    /// <summary>Whoever doesn't meet them any more begins anew later.</summary>
    private AdsThrottlingConfig? FindRules(GameType mode)
    {
        if (FindConfig(mode) is not { } rules)
            return null;
        // Without a wanted result only the number of cards matters. If one is wanted and the
        // player has no finished game that counts, the comparison with null fails.
        if (
            AdsViewedToday >= rules.MinAdsViewed
            && (rules.LastGameWinStatus is not { } wanted || wanted == FindLastResult(mode))
        )
            return rules;
        // Just asking for the rules can thus change the model. It is saved only if there was a
        // cycle to remove.
        if (Model.GameModesStatusMap.Remove(mode))
            Save();
        return null;
    }

    /// <summary>
    /// Resigned games are passed over, so the one before them decides. Whatever isn't a win of the
    /// local player counts as "lost", a draw too.
    /// </summary>
    private string? FindLastResult(GameType mode) =>
        FinishedGames(mode)
            .Where(static game => !game.IsGameResigned)
            .MaxBy(static game => game.LastGameActionTimestamp)
            is { } last
            ? last.IsLocalPlayerWinner
                ? "win"
                : "lost"
            : null;

    private IEnumerable<GameModel> FinishedGames(GameType mode) =>
        _games.AllGames.Where(game => game.IsGameOver && game.GameType == mode);

    /// <summary>
    /// Gives the instance that is in the map, so changes to it are stored by the next Save.
    /// </summary>
    private AdsThrottlingModel.Cycle CycleOf(GameType mode)
    {
        if (!Model.GameModesStatusMap.TryGetValue(mode, out var cycle))
            Model.GameModesStatusMap.Add(mode, cycle = new());
        return cycle;
    }

    private void Track(string state, IGameModel game, AdsThrottlingConfig rules)
    {
        // NameMode gives null for types it has no case for, and these aren't counted. An empty
        // name is different: a solo game without a sequence id is still counted.
        if (game is not GameModel played || NameMode(played) is not { } mode)
            return;
        var goal = played.GameData.SoloChallengeExtraData;
        // Unlike FindLastResult this takes resigned games in, as the count has words of its own
        // for them and for draws.
        var last = FinishedGames(game.GameType).MaxBy(static finished => finished.LastGameActionTimestamp);
        Counters.Count(
            "interstitial_throttle",
            state,
            mode,
            $"{AdsViewedToday}",
            $"{goal?.ChallengeSequenceId}",
            last is null ? null
                : last.IsGameDraw ? "tied"
                : last.IsGameResigned ? "resign"
                : last.IsLocalPlayerWinner ? "won"
                : "lost",
            rules.MinAdsViewed,
            $"{goal?.GoalAbsoluteIndex}"
        );
    }

    /// <returns>None for a game that isn't counted.</returns>
    private string? NameMode(GameModel game) =>
        game.GameType switch
        {
            GameType.Classic => game.IsAgainstBot ? "move_buddy" : "pvp_classic",
            GameType.SoloSeries when game.GameData.SoloChallengeExtraData?.ChallengeSequenceId is null => "",
            GameType.SoloSeries => _challenges.IsFlashSoloChallenge(game) ? "flash_solo_challenge" : "solo_challenge",
            _ => null,
        };
}

/*
 * Decides whether a player who has run out of moves is offered another one, what it costs and
 * which dialog presents it. ShouldShowDesperateBuy looks at the simulation and then asks
 * IsDesperateBuyAvailable whether the game has uses left. The player's answer goes to the games
 * manager through AcceptDesperateBuy or RejectDesperateBuy. Settings are read from the experiments
 * at each access, while the cost and the permission for additional buys also depend on data that
 * the game itself carries.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// One more move for whoever would lose. The back end decides; what is asked here only says whether to offer it.
public sealed partial class SoloChallengeManager
{
    public bool IsDesperateBuyEnabled => Bool(ExvoOptimizations.SoloSeriesBehavior, "desperate_buy_enabled");

    /// <summary>Of the first one in a game.</summary>
    public int DesperateBuyCost => Number(ExvoOptimizations.SoloSeriesBehavior, "desperate_buy_cost", 0);

    public bool IsAdditionalDesperateBuyEnabled => AdditionalDesperateBuy?.Enabled == true;
    public int? MaxAdditionalDesperateBuys => AdditionalDesperateBuy?.ExtraDBMaxPerMatch;
    public IReadOnlyList<int> DesperateBuyProgressiveCosts => AdditionalDesperateBuy?.ExtraDBCoinCost ?? [];

    public SoloChallengeDesperateBuyDialogExperimentModel? DesperateBuyDialogExperimentModel =>
        Json<SoloChallengeDesperateBuyDialogExperimentModel>(
            ExvoOptimizations.SoloChallengeImprovements,
            "desperate_buy_dialog"
        );

    /// <summary>
    /// No model, because the experiment or its variable is missing, means no additional buys: the
    /// flag is false, the maximum null and the cost list empty.
    /// </summary>
    private SoloChallengeAdditionalDesperateBuyExperimentModel? AdditionalDesperateBuy =>
        Json<SoloChallengeAdditionalDesperateBuyExperimentModel>(
            ExvoOptimizations.SoloChallengeImprovements,
            "additional_desperate_buy"
        );

    /// <returns>In coins: each further one that is paid with them costs more.</returns>
    public int GetDesperateBuyCost(GameDataModel game) =>
        game.NumOfCoinCostDbUsed is > 0 and var paid
            ? game.SoloChallengeExtraData?.DesperateBuyProgressiveCosts?.ElementAtOrDefault(paid - 1)
                ?? DesperateBuyCost
            : DesperateBuyCost;

    /// <summary>The first reason of the list that there is.</summary>
    public DesperateBuyDialogFlavor ChooseDesperateBuyDialogFlavor(
        GameSimulation simulation,
        SoloChallengeSequence? sequence
    )
    {
        // The property reads the experiment anew at each access, so one copy serves all the
        // screens that are compared below.
        var settings = DesperateBuyDialogExperimentModel;
        return settings is null || sequence is null
            ? DesperateBuyDialogFlavor.Fallback
            : settings
                .ScreenPriority.Select(screen => Choose(screen))
                .FirstOrDefault(static flavor => flavor != DesperateBuyDialogFlavor.Fallback);

        // Screens are tried lazily in the order of ScreenPriority, so the first that fits ends the
        // search; unknown names give Fallback and are passed over. With a multiplier of 2, a score
        // of 100 against 180 gives ScoreDelta, since 200 >= 180. The differences in stars and wins
        // must be above 0, so a target already reached, or no interval reward at all, doesn't
        // match.
        DesperateBuyDialogFlavor Choose(string screen) =>
            screen switch
            {
                "Score Delta Screen"
                    when settings.ScoreDeltaScreenMultiplier * simulation.LocalPlayerScore
                        >= simulation.OpponentScore => DesperateBuyDialogFlavor.ScoreDelta,
                "Mastery Screen"
                    when sequence.CurrentIntervalReward?.StarGoal - sequence.MasteryProgress is > 0 and var stars
                        && stars <= settings.MasteryScreenStarsRemain => DesperateBuyDialogFlavor.Mastery,
                "Losing Streak Screen" when GetStreakStateForSequence(sequence) == SoloChallengeStreakState.Active =>
                    DesperateBuyDialogFlavor.StreakActive,
                "Streak X Wins Away Screen"
                    when GetWinsForStreak(sequence) - GetCurrentStreakForSequence(sequence) is > 0 and var wins
                        && wins <= settings.StreakScreenWinsRemain => DesperateBuyDialogFlavor.StreakNear,
                _ => DesperateBuyDialogFlavor.Fallback,
            };
    }

    public bool IsDesperateBuyAvailable(GameDataModel game)
    {
        // Without the game's own permission for additional buys, one use is all there is. With it
        // and a maximum of 2, the uses 0, 1 and 2 still pass and 3 doesn't, as the first buy comes
        // on top of the maximum. A missing maximum makes the comparison false, so nothing is
        // offered.
        var used = game.NumOfDesperateBuyUses ?? 0;
        return IsDesperateBuyEnabled
            && (
                game.SoloChallengeExtraData?.IsAdditionalDesperateBuyEnabled == true
                    ? used < MaxAdditionalDesperateBuys + 1
                    : used == 0
            );
    }

    /// <summary>The player has no moves left and isn't ahead.</summary>
    public bool ShouldShowDesperateBuy(GameSimulation simulation) =>
        simulation is { Game: GameModel game, GameOverReason: GameOverReason.None }
        && IsDesperateBuyAvailable(game.GameData)
        && simulation.GetRemainingMoveCount() == 0;

    /// <summary>A scene pays for another move now and then, but not too often.</summary>
    public static bool CanShowW2EDesperateBuy(SoloChallengeSequence? sequence, SoloChallengeGoalModel? goal) =>
        sequence?.SequenceChallengeModel
            is {
                // A null makes these patterns and comparisons false, so without a sequence, a goal
                // or its counts no scene is offered.
                W2eDesperateBuyConfig: { W2eDesperateBuyFeatureEnabled: true } limits,
                NextW2eDesperateBuyTime: var next
            }
        && next <= TimeUtils.ServerUnix()
        && goal?.W2eDesperateBuyUsedCount < limits.W2eDesperateBuyLimitPerGoal
        && goal.W2eBotAttemptsLostCount >= limits.W2eDesperateBuyLostLimitPerGoal;

    public Task<Verdict> AcceptDesperateBuy(GameModel game, DesperateBuyUseType type, int cost) =>
        _games.AcceptMoveOffer(game, game.CreateGameDataForAcceptedDesperateBuy(type, cost));

    public Task<Verdict> RejectDesperateBuy(GameModel game) => _games.RejectMoveOffer(game);
}

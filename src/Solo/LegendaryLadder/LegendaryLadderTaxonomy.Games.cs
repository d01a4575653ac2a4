/*
 * Counts the screens around a game: the start, the choice of abilities, the offer near a loss, and
 * the ends of game and run. Public methods fix the screen and the action, and four private helpers
 * add level, opponent, score and game. The opponent and the abilities come from the ladder as it
 * is at the call, so a call made after the ladder has moved on would report the new state.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// What is counted around a game.
public static partial class LegendaryLadderTaxonomy
{
    /// <summary>
    /// The ids of the player's abilities, joined by commas in the ladder's order, as in "a,b".
    /// Empty text without a ladder.
    /// </summary>
    private static string Held => string.Join(',', Ladder?.AccumulatedAbilities.Select(static one => one.Id) ?? []);

    /// <summary>
    /// Counted under Flows, with Feature as the third field, unlike the other screens here. The
    /// challenge's id is the value and the game's id the attribute.
    /// </summary>
    public static void TrackPlayerViewsStartOfGameScreen(GameModel game) =>
        Counters.Count(
            Flows,
            "versus_screen",
            Feature,
            "viewed",
            LevelOf(game),
            $"{Opponent}",
            Ladder?.ChallengeId,
            $"{game.Id}"
        );

    /// <summary>
    /// A view sends the ids of all offered abilities in one text, while a click or a choice sends
    /// just the one id it is given.
    /// </summary>
    public static void TrackPlayerViewsAbilityChoiceScreen() =>
        TrackChoice(
            "view",
            string.Join(',', Ladder?.NormalAbilityChoices?.Abilities.Select(static one => one.Id) ?? [])
        );

    public static void TrackPlayerClicksAbilityCard(string ability) => TrackChoice("click", ability);

    public static void TrackPlayerClicksSelectAbilityButton(string ability) => TrackChoice("choose", ability);

    /// <param name="granted">The one, if there is one.</param>
    public static void TrackPlayerIsGrantedBonusAbility(
        GameModel game,
        IReadOnlyList<LegendaryLadderAbility> granted
    ) => TrackGame("bonus_reward", granted.FirstOrDefault()?.Id, "view", game);

    public static void TrackPlayerViewsDesperateBuyScreen(int cost, GameModel game) => TrackOffer("view", cost, game);

    public static void TrackPlayerBuysOnDesperateBuyScreen(int cost, GameModel game) => TrackOffer("buy", cost, game);

    public static void TrackPlayerDeclinesDesperateBuy(int cost, GameModel game) => TrackOffer("dismiss", cost, game);

    public static void TrackPlayerViewsEndOfGameScreen(GameSimulation simulation) => TrackResult("view", simulation);

    public static void TrackPlayerExitsEndOfGameScreen(GameSimulation simulation) => TrackResult("dismiss", simulation);

    /// <summary>
    /// One tap makes two counts: the click with the game's result, then the start of the next game,
    /// which carries no result.
    /// </summary>
    public static void TrackPlayerClicksEndOfGameScreenCta(GameSimulation simulation)
    {
        TrackResult("click", simulation);
        TrackGame("eog_screen", null, "start_game", simulation.Game as GameModel);
    }

    /// <summary>What beating the opponent would have brought.</summary>
    public static void TrackPlayerSeesEndOfGameScreenTooltip(GameSimulation simulation) =>
        TrackGame("eog_screen", null, "tooltip", simulation.Game as GameModel);

    public static void TrackPlayerViewsEndOfRunScreen(GameSimulation simulation) =>
        TrackGame("end_of_run", null, "view", simulation.Game as GameModel);

    public static void TrackPlayerDismissesEndOfRunScreen(GameSimulation simulation) =>
        TrackGame("end_of_run", null, "dismiss", simulation.Game as GameModel);

    /// <summary>
    /// The level is that of the open choice, or 0 if there is none, and needn't be the active
    /// game's. Held is sent along to show what the player had when he chose.
    /// </summary>
    private static void TrackChoice(string action, string abilities) =>
        Counters.Count(
            Feature,
            "manual_upgrade",
            abilities,
            action,
            $"{Ladder?.NormalAbilityChoices?.Level ?? 0}",
            Held,
            attribute: GameAndChallenge(Ladder?.GetActiveGame())
        );

    /// <summary>
    /// Score and target go as one text, such as "120 - 150". The part after the dash is empty if
    /// the game has no ladder data.
    /// </summary>
    private static void TrackOffer(string action, int cost, GameModel game) =>
        Counters.Count(
            Feature,
            "desperate_buy",
            $"{cost}",
            action,
            LevelOf(game),
            $"{game.LocalPlayerScore} - {game.GameData.LegendaryLadderChallengeExtraData?.TargetScore}",
            Opponent,
            GameAndChallenge(game)
        );

    private static void TrackResult(string action, GameSimulation simulation)
    {
        var game = simulation.Game as GameModel;
        // "tie" only if the score is exactly the target: 150 of 150 is a tie, 160 of 150 a win. A
        // missing target equals no score, so that gives "win" too.
        var isExact = simulation.LocalPlayerScore == game?.GameData.LegendaryLadderChallengeExtraData?.TargetScore;
        TrackGame("eog_screen", isExact ? "tie" : "win", action, game);
    }

    /// <summary>
    /// The game may be null, as callers get it by a cast. LevelOf and GameAndChallenge are then
    /// given null.
    /// </summary>
    private static void TrackGame(string screen, string? what, string action, GameModel? game) =>
        Counters.Count(
            Feature,
            screen,
            what,
            action,
            LevelOf(game),
            value: Opponent,
            attribute: GameAndChallenge(game)
        );
}

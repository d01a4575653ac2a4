/*
 * Counts what happens on the board: the target score, the hints that are opened, and what the
 * player's abilities did for a move. The public methods gather values from the simulation or the
 * ladder and pass them to Counters, partly through TrackHint and TrackAbility. Methods that get a
 * simulation take the game from it, while the others use the ladder's active game. Nothing here
 * changes the game.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Solo;

// What is counted of the board, and of abilities that work there.
public static partial class LegendaryLadderTaxonomy
{
    private const string Hints = "gb_tooltip";

    /// <summary>
    /// Looked up by the exact runtime type of a bonus's rule. A rule that isn't listed, even one
    /// derived from a listed rule, is counted with an empty name.
    /// </summary>
    private static readonly Dictionary<Type, string> AbilityNames = new()
    {
        [typeof(MultiWordComboRule)] = "word_combo",
        [typeof(WordLengthBonusRule)] = "word_length",
        [typeof(BotAttackRule)] = "retaliate",
        [typeof(LittleHelpRule)] = "little_help",
    };

    /// <summary>
    /// "0" without a ladder or an active game, so hints can be counted then too.
    /// </summary>
    private static string ActiveLevel => Ladder?.GetActiveGame() is { } game ? LevelOf(game) : "0";

    private static string ActiveGame => GameAndChallenge(Ladder?.GetActiveGame());

    /// <summary>
    /// One is added to the moves that remain, so with 2 left 3 is sent. If the game isn't a
    /// GameModel, the number of moves is empty text and the target score null.
    /// </summary>
    public static void TrackTargetScoreReached(GameSimulation simulation)
    {
        var game = simulation.Game as GameModel;
        Counters.Count(
            Feature,
            "target_score_reached",
            null,
            $"{game?.Moves.Count}",
            $"{simulation.GetRemainingMoveCount() + 1}",
            $"{simulation.LocalPlayerScore}",
            game?.GameData.LegendaryLadderChallengeExtraData?.TargetScore,
            GameAndChallenge(game)
        );
    }

    /// <summary>
    /// Sent with the challenge alone, without level or game, so it doesn't go through TrackHint.
    /// </summary>
    public static void TrackPlayerClicksGameboardAbilityWallet() =>
        Counters.Count(Feature, Hints, "ability_wallet", "view", attribute: Challenge);

    public static void TrackPlayerViewsGameboardTargetScoreTooltip() => TrackHint("score_tooltip");

    public static void TrackPlayerViewsGameboardBonusTooltip() => TrackHint("bonus_tooltip");

    public static void TrackPlayerViewsGameboardRemainingTooltip() => TrackHint("bot_tooltip");

    /// <param name="fitting">So many letters are marked.</param>
    public static void TrackPlayerViewsBlankTileSelectorWithBlankCheck(LegendaryLadderAbility ability, int fitting) =>
        Counters.Count(
            Feature,
            "player_ability",
            "blank_check",
            ability.Rarity.Value.GetEnumStringValue(),
            ActiveLevel,
            $"{Opponent}",
            fitting,
            ActiveGame
        );

    public static void TrackPlayerTapsInfoButtonOnBlankTileSelector() =>
        Counters.Count(Feature, "blank_check", "info_button", "view", ActiveLevel, attribute: ActiveGame);

    /// <summary>What abilities have done for the last move: with its words, and with the letters that were laid.</summary>
    public static void TrackAbilityAppliedToMove(GameSimulation simulation)
    {
        // Past this check the ladder, the last move and the game are all there. Without any one of
        // them nothing is counted.
        if (Ladder is not { } ladder || simulation is not { LastMoveHistory: { } move, Game: GameModel game })
            return;
        // The score before abilities that work after the move. Each bonus is set against it alone
        // and not added to the others: with 20 here, bonuses of 5 and 8 are sent as 25 and 28,
        // each with 20 as its value.
        var words = move.MoveScoreBeforeAnyPostMoveAbilities;
        foreach (var bonus in ladder.GetBonusesOfLastMove(simulation))
            TrackAbility(
                AbilityNames.GetValueOrDefault(bonus.Rule.GetType(), ""),
                bonus.Ability,
                words + bonus.Points,
                words,
                game
            );
        // Goes by laid tile, so an upgraded letter that was laid twice is counted twice.
        foreach (var piece in move.PieceMoves)
        {
            var letter = simulation.LocLanguage.GetLetterByIndex(piece.Tile.LetterIndex)?.Text;
            var upgrades = ladder
                .AccumulatedAbilities.Where(ability =>
                    ability.Type == LegendaryLadderAbilityType.UpgradeLetter && ability.Letter == letter
                )
                .ToArray();
            // The word score is taken to hold the upgrades already, so those of this letter are
            // taken off first. With 20 points and upgrades of 2 and 3, plain is 15, and 17 and 18
            // are sent, each with 15 as its value.
            var plain = words - upgrades.Sum(static upgrade => upgrade.Points);
            foreach (var upgrade in upgrades)
                TrackAbility("letter_upgrade", upgrade, plain + upgrade.Points, plain, game);
        }
    }

    public static void TrackIfSimmerAffectsTiles(GameSimulation simulation)
    {
        // Without a last move or its rack this is empty, so the count is 0 and the method returns.
        var rack = simulation.LastMoveHistory?.LocalPlayerTileRack ?? [];
        var simmering = rack.Count(static tile => tile.SimmerCount > 0);
        if (simmering == 0 || Ladder is not { } ladder)
            return;
        // Each simmer ability sends its own points with the same number of tiles: two abilities
        // and 3 simmering tiles make two counts, both with the value 3.
        foreach (
            var ability in ladder.AccumulatedAbilities.Where(static one =>
                one.Type == LegendaryLadderAbilityType.Simmer
            )
        )
            TrackAbility("simmer_up", ability, ability.Points, simmering, simulation.Game as GameModel);
    }

    private static void TrackHint(string hint) =>
        Counters.Count(Feature, Hints, hint, "view", ActiveLevel, attribute: ActiveGame);

    /// <summary>
    /// The points go as text and the value as a number, as Counters takes them. A null ability
    /// leaves only the rarity null.
    /// </summary>
    private static void TrackAbility(
        string name,
        LegendaryLadderAbility? ability,
        int points,
        int value,
        GameModel? game
    ) =>
        Counters.Count(
            Feature,
            "player_ability",
            name,
            ability?.Rarity.Value.GetEnumStringValue(),
            LevelOf(game),
            $"{points}",
            value,
            GameAndChallenge(game)
        );
}

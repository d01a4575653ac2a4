using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Solo;

// What the player picks before a game, and gets for beating an opponent. It stays until the run ends.
public sealed partial class LegendaryLadderManager
{
    private const int ChoicesOfLevel = 3;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<LegendaryLadderAbility> AccumulatedAbilities => UserGoalData?.AccumulatedAbilities ?? [];

    public LegendaryLadderLevelNormalAbilities? NormalAbilityChoices => UserGoalData?.NormalAbilityChoices;

    /// <summary>For beating the opponent of a level.</summary>
    /// <param name="level">From 1.</param>
    public LegendaryLadderAbility? GetBonusAbility(int level) =>
        UserGoalData?.BonusAbility is { Ability: { } ability } bonus && bonus.Level == level ? ability : null;

    /// <summary>For a level of the run.</summary>
    /// <param name="index">From 0.</param>
    public LegendaryLadderAbility? GetPickedAbility(int index) =>
        AccumulatedAbilities.ElementAtOrDefault(PlaceOfPicked(index));

    /// <summary>For beating the opponent of a level of the run. The last one brings none.</summary>
    /// <inheritdoc cref="GetPickedAbility"/>
    public LegendaryLadderAbility? GetWonAbility(int index) =>
        IsBeaten(index) && index < NumberOfBots - 1
            ? AccumulatedAbilities.ElementAtOrDefault(PlaceOfPicked(index) + 1)
            : null;

    /// <summary>The game waits until the player has picked one.</summary>
    public bool ShouldSelectAbility(GameModel game) =>
        game
            is {
                IsLegendaryLadder: true,
                IsGameOver: false,
                Moves.Count: 0,
                GameData: { GoalIndex: { } level, ChallengeId: var challenge }
            }
        && challenge == ChallengeId
        && NormalAbilityChoices is { Abilities.Count: ChoicesOfLevel } choices
        && choices.Level == level + 1;

    /// <summary>Whoever has an ability gets its rule into the game, also when only the first half was done before.</summary>
    /// <returns>Whether the game has it.</returns>
    public async Task<bool> SelectAbilityAsync(LegendaryLadderAbility ability, GameModel game)
    {
        if (!Succeeded(await _service.SelectAbility(new(game.Id ?? 0), ability.Id), nameof(SelectAbilityAsync)))
        {
            // Another device may have gone on with the run.
            if (!IsAbilityOnItsWay(game))
                await CatchUpWith(game.Id ?? 0);
            return false;
        }
        var updating = _games.UpdateGameData(game, checkForResponseValue: true);
        await Task.WhenAll(updating, FetchChallengeForUpdate());
        if (await updating != Verdict.Taken)
            return false;
        // The opponent has waited for this.
        _games.SaveAndNotifyGame(game);
        return true;
    }

    /// <summary>There is no answer yet to what the player has picked for a game.</summary>
    public bool IsAbilityOnItsWay(GameModel game) => _outbox.IsOpen(new LadderPowerChoice(game.Id ?? 0));

    /// <summary>The ability that stands behind a rule of a game.</summary>
    public LegendaryLadderAbility? GetAbilityFromSimulationRule(SimulationRule rule) =>
        AccumulatedAbilities.FirstOrDefault(ability => Matches(ability, rule));

    /// <summary>What abilities have changed of the points of the last move.</summary>
    public IReadOnlyList<AbilityBonus> GetBonusesOfLastMove(GameSimulation simulation)
    {
        if (
            simulation is not { Game: GameModel game, LastMoveHistory: { PostMoveBonusScore: not 0 } move }
            || (move.PlayerIndex == simulation.LocalPlayerIndex ? game.LocalPlayer : game.Opponent) is not { } mover
        )
            return [];
        var found = new List<AbilityBonus>();
        var rest = move.PostMoveBonusScore;
        foreach (
            var rule in game.GetGameRules(simulation)
                .Where(rule => rule.IsRelevant(simulation, SimulationRuleFeature.ModifyWordScorePostMove))
                // Little help counts moves, and this one is counted already: it has what the others leave.
                .OrderBy(static rule => rule is LittleHelpRule)
        )
        {
            var points =
                rule is LittleHelpRule { Data: var help } ? Math.Min(rest, help.Points)
                // An attack takes no more than the move has brought.
                : rule is BotAttackRule ? Math.Max(rest, rule.ModifyWordScore(simulation, mover.HqxId, move.Words))
                : rule.ModifyWordScore(simulation, mover.HqxId, move.Words);
            if (points == 0)
                continue;
            rest -= points;
            found.Add(new(rule, points, GetAbilityFromSimulationRule(rule)));
        }
        return found;
    }

    /// <summary>Whether the player has beaten the opponent of a finished game, and that brings one.</summary>
    public static bool GameShouldHaveBonusAbility(GameSimulation simulation) =>
        simulation.Game is GameModel { GameData.LegendaryLadderChallengeExtraData.PotentialBonusAbility: true }
        && simulation.WinningPlayerIndex == simulation.LocalPlayerIndex
        && simulation.LocalPlayerScore > simulation.OpponentScore;

    /// <summary>The game comes first: it may begin as soon as the choice is known.</summary>
    private async Task CatchUpWith(long game)
    {
        await _games.ResyncGame(game);
        await FetchChallengeForUpdate();
    }

    /// <summary>Each level before has brought one, and another one if its opponent was beaten.</summary>
    private int PlaceOfPicked(int index) => index + Enumerable.Range(0, index).Count(IsBeaten);

    private static bool Matches(LegendaryLadderAbility ability, SimulationRule rule) =>
        (ability.Type.Value, rule) switch
        {
            (LegendaryLadderAbilityType.MultiWordCombo, MultiWordComboRule { Data: var data }) => (
                ability.Points,
                ability.Length
            ) == (data.Points, data.NumberOfWords),
            (LegendaryLadderAbilityType.UpgradeLetter, UpgradeLetterRule { Data: var data }) => (
                ability.Points,
                ability.Letter
            ) == (data.Points, data.Letter),
            (LegendaryLadderAbilityType.WordLength, WordLengthBonusRule { Data: var data }) => (
                ability.Points,
                ability.Length
            ) == (data.Points, data.WordLength),
            (LegendaryLadderAbilityType.BlankCheck, BlankCheckRule) => true,
            (LegendaryLadderAbilityType.Simmer, SimmerRule { Data: var data }) => ability.Points == data.Points,
            (LegendaryLadderAbilityType.BotAttack, BotAttackRule { Data: var data }) => ability.Points == data.Points,
            (LegendaryLadderAbilityType.LittleHelp, LittleHelpRule { Data: var data }) => ability.Points == data.Points,
            _ => false,
        };
}

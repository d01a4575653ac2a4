using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Record.Rules;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Simulation;

public sealed partial class GameSimulation
{
    /// <summary>The rules that take part in the feature, in the order in which they are asked.</summary>
    public List<SimulationRule> RelevantRules(SimulationRuleFeature feature) =>
        _gameRules.FindAll(rule => rule.IsRelevant(this, feature));

    public T? GetRule<T>()
        where T : SimulationRule => _gameRules.OfType<T>().FirstOrDefault();

    /// <summary>How long a losing player's last move leaves the game open for bought extra moves.</summary>
    public void SetGameOverDelay(long delay)
    {
        if (GetRule<MoveCountGameOverRule>() is { } rule)
            rule.Data.GameOverDelay = delay;
        else
            LogError("Attempting to update GameOverDelay but rule is not found in current GameSimulation");
    }

    /// <summary>Adds bought moves to a game with a limit.</summary>
    public void IncrementGameOverMoveCount(int amount)
    {
        if (GetRule<MoveCountGameOverRule>() is { } rule)
            rule.Data.MoveCount += amount;
        else
            LogError("Attempting to update GameOverMoveCount but rule is not found in current GameSimulation");
    }

    /// <summary>A game with a limit may have got more moves since it was opened, or none any more.</summary>
    /// <returns>Whether it has.</returns>
    public bool UpdateGameOverMoveCount()
    {
        var told = Game.GetGameRules(this).OfType<MoveCountGameOverRule>().FirstOrDefault()?.Data;
        if (
            told is null
            || GetRule<MoveCountGameOverRule>() is not { Data: var known }
            || (known.MoveCount, known.GameOverDelay) == (told.MoveCount, told.GameOverDelay)
        )
            return false;
        (known.MoveCount, known.GameOverDelay) = (told.MoveCount, told.GameOverDelay);
        return true;
    }

    /// <summary>The back end may know of other ice than this board.</summary>
    public void UpdateTileFreezeRuleData()
    {
        var told = Game.GetGameRules(this).OfType<TileFreezeRule>().FirstOrDefault()?.Data;
        if (told is not null && GetRule<TileFreezeRule>() is { } rule)
            rule.Data = told;
    }

    public void UpdateTileFreezeRuleData(ITileFreezeRuleData data)
    {
        if (GetRule<TileFreezeRule>() is { } rule)
            rule.Data = data;
        else
            LogError("TileFreezeRule not found in current GameSimulation");
    }
}

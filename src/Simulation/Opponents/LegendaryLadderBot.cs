using Lexaloo.Simulation.Search;

namespace Lexaloo.Simulation.Opponents;

/// <summary>The ladder's opponent: aims at a score that follows the player's strength and lead.</summary>
public sealed class LegendaryLadderBot(
    LegendaryLadderBotConfig botConfig,
    IPlayerStatsManager playerStatsManager,
    ILegendaryLadderTaxonomy? ladderTaxonomy = null
) : FeatureBot(botConfig.DictionarySubset, botConfig.ExpandingSubsets, botConfig.AllowSwap, ladderTaxonomy)
{
    protected override PossibleMove? ChooseMove(GameSimulation simulation, List<PossibleMove> moves)
    {
        // Once the player has bought extra moves, the opponent makes no more points.
        if (simulation.Game.GameData is { UsedDesperateBuy: true })
            return moves.Find(move => move.Score == 0);

        var target = GetTargetScore(simulation);
        var low = Math.Max(target - botConfig.PlaybackRangeMinus, botConfig.PlaybackMin);
        var high = Math.Min(target + botConfig.PlaybackRangePlus, botConfig.PlaybackMax);
        return moves.Find(move => low <= move.Score && move.Score <= high)
            ?? moves
                .Where(move => botConfig.PlaybackMin <= move.Score && move.Score <= botConfig.PlaybackMax)
                .MinBy(move => Math.Abs(move.Score - target));
    }

    private int GetTargetScore(GameSimulation simulation)
    {
        var average = (int)(playerStatsManager.GetLoggedInUserAverageMoveScore() ?? 0);
        var lead = simulation.LocalPlayerScore - simulation.OpponentScore;
        return (int)(
            average * botConfig.PlaybackAmsWeight + botConfig.PlaybackBase + botConfig.PlaybackScoreDeltaWeight * lead
        );
    }
}

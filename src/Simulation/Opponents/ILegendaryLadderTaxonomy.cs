namespace Lexaloo.Simulation.Opponents;

public interface ILegendaryLadderTaxonomy
{
    /// <summary>Reports the abilities that changed the score of the last move.</summary>
    void TrackAbilityAppliedToMove(GameSimulation simulation);
}

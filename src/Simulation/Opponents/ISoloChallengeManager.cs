namespace Lexaloo.Simulation.Opponents;

public interface ISoloChallengeManager
{
    int GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex);
}

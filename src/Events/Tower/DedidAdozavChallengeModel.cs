/*
 * Keeps the player's tower data from the last response that had any; a response without it leaves
 * Goal as it was.
 */
namespace Lexaloo.Events;

public sealed class DedidAdozavChallengeModel : ChallengeModel
{
    public DedidAdozavUserGoalData? Goal { get; set; }

    public override void Update(ChallengeResponse response)
    {
        base.Update(response);
        Goal = response.DedidAdozavData ?? Goal;
    }
}

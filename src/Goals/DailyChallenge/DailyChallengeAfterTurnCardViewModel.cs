using Lexaloo.Board;

namespace Lexaloo.Goals;

/// <summary>While the opponent thinks, there is a board of the day.</summary>
public sealed class DailyChallengeAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        ModelRoot.DailyChallengeUIManager.StartDailyChallenge(DailyChallengeSurfacingContext.Gameboard);
        Dialog?.HandleAfterTurnCellCtaPress();
    }
}

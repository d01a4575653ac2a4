using Lexaloo.Board;

namespace Lexaloo.Clubs;

/// <summary>While the opponent thinks, there is a club to join.</summary>
public sealed class AfterTurnCardClubsCellViewModel : AfterTurnCardViewModel
{
    public GuildModel? Guild => ModelRoot.GuildsUIManager.FirstOpenRecommendation;

    protected override void Act(AfterTurnCellModel cell)
    {
        Dialog?.HandleAfterTurnCellCtaPress();
        ModelRoot
            .GuildsUIManager.JoinFirstOpenRecommendationAndNavigate()
            .DoNotAwait(Log<AfterTurnCardClubsCellViewModel>.Instance);
    }
}

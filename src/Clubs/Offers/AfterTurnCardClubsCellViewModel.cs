/*
 * Offers a recommended club on a card shown after a turn. The club is picked once, when the card
 * is initialized, so a press joins the one that was picked, while the reward values are read anew
 * from the manager.
 */
using Lexaloo.Board;

namespace Lexaloo.Clubs;

/// <summary>While the opponent thinks, there is a club to join.</summary>
public sealed class AfterTurnCardClubsCellViewModel : AfterTurnCardViewModel
{
    public GuildModel? Guild { get; private set; }

    public static bool ShouldGrantJoinReward => ModelRoot.GuildsUIManager.ShouldGrantJoinReward;

    public static int JoinRewardAmount => ModelRoot.GuildsUIManager.JoinCoinReward;

    protected override void Act(AfterTurnCellModel cell)
    {
        // The dialog hears of the press before the join starts; the join isn't awaited, so the
        // handler returns at once.
        Dialog?.HandleAfterTurnCellCtaPress();
        ModelRoot.GuildsUIManager.JoinAndNavigate(Guild).DoNotAwait(Log<AfterTurnCardClubsCellViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Guild = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        base.InitializeInternal(parent, data);
    }
}

/*
 * Hands the rewards to the view, and celebrates as the page is initialized.
 */
namespace Lexaloo.Store;

public sealed class RewardsContentReceivedViewModel : RewardsContentViewModelBase<RewardContentReceivedModel>
{
    public IReadOnlyList<MysteryBoxNormalReward> Rewards => Content.Rewards;

    protected override bool Celebrates => true;
}

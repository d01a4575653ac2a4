/*
 * Hands the player and his number of moves to the view, and celebrates at initialization.
 */
namespace Lexaloo.Store;

public sealed class RewardsContentUserCongratulationsViewModel
    : RewardsContentViewModelBase<RewardContentUserCongratulationsModel>
{
    public UserModel UserModel => Content.UserModel;

    public int MovesCount => Content.MovesCount;

    protected override bool Celebrates => true;
}

/*
 * Claims the waiting boxes and shows their contents, and leads links to the invitation screen.
 * HandleClaimRewardPress reads the unclaimed boxes once and draws both the pictures and the ids to
 * claim from that one list, so they agree in number and order. A box whose package isn't found has
 * a null picture but is claimed all the same. With no boxes waiting, nothing is shown or claimed.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Opens the boxes that friends have brought, and follows links to invitations.</summary>
public sealed class TieredReferralUIManager : InjectableBase, IDeepLinkHandler
{
    private readonly TieredReferralManager _referrals;
    private readonly MysteryBoxManager _boxes;
    private readonly EconomyManager _economy;
    private readonly RewardsUIManager _shows;
    private readonly NavigationManager _navigation;

    public TieredReferralUIManager(
        TieredReferralManager referrals,
        MysteryBoxManager boxes,
        EconomyManager economy,
        RewardsUIManager shows,
        NavigationManager navigation,
        DeepLinkManager links
    )
    {
        (_referrals, _boxes, _economy, _shows, _navigation) = (referrals, boxes, economy, shows, navigation);
        // Registered while being constructed, so links can reach this handler only once the
        // manager has been created.
        links.RegisterDeepLinkHandler(DeepLinkHandler.TieredReferralUIManager, this);
        Init(referrals, boxes, economy, shows, navigation);
    }

    /// <summary>Opens all that wait, before the player's eyes.</summary>
    public Task HandleClaimRewardPress() =>
        _referrals.UnclaimedBoxes is { Count: > 0 } won
            ? _shows.ShowClaimRewards(
                [.. won.Select(box => _economy.GetPackageModel(box.Claimable.Data.PackageIdentifier)?.ThumbnailImage)],
                _boxes.Claim([.. won.Select(static box => box.Id)])
            )
            : Task.CompletedTask;

    /// <summary>
    /// Depends on whether the feature is on at the time of asking, not on the link's parameters.
    /// </summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_referrals.IsEnabled);

    /// <summary>
    /// The parameters don't matter, as each link leads to the same screen. Nothing is awaited,
    /// hence the completed task.
    /// </summary>
    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        _navigation.NavigateTo(NavigationRoute.InviteFriends);
        return Task.CompletedTask;
    }
}

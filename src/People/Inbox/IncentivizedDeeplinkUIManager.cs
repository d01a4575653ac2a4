/*
 * Asks the back end for the package that a link names and shows the player what came of it.
 * IncentivizedDeeplinkLoadingViewModel starts HandleDeeplink and hands it the callback that ends
 * the wait. When the request is over the callback runs, then the inbox hears of the outcome if the
 * link names a message, and last come the rewards or an error dialog.
 */
using Brisko.Core.Tasks;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Observables;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Gives the player the present that a link brings, or says why there is none.</summary>
public sealed class IncentivizedDeeplinkUIManager : InjectableBase
{
    private static readonly TimeSpan CataloguePatience = TimeSpan.FromSeconds(10);

    private readonly DialogManager _dialogs;
    private readonly EconomyManager _economy;
    private readonly RewardsManager _rewards;
    private readonly RewardsUIManager _rewardsUI;
    private readonly Func<InboxScreenUIManager> _inbox;

    /// <param name="inbox">Made later.</param>
    public IncentivizedDeeplinkUIManager(
        DialogManager dialogs,
        EconomyManager economy,
        RewardsManager rewards,
        RewardsUIManager rewardsUI,
        Func<InboxScreenUIManager> inbox
    )
    {
        (_dialogs, _economy, _rewards, _rewardsUI, _inbox) = (dialogs, economy, rewards, rewardsUI, inbox);
        Init(dialogs, economy, rewards, rewardsUI);
    }

    /// <param name="onHandled">The back end has answered, or doesn't. Is called in any case.</param>
    public async Task HandleDeeplink(DeepLinkParameters link, Action onHandled)
    {
        // Unknown stands until there is an answer. If the request throws, the finally block passes
        // this failure to the inbox instead of null; the exception then goes on to the caller and
        // no dialog opens.
        GrantFailureReason? failure = GrantFailureReason.Unknown;
        ServiceClientResult<GrantPackageResponse>? answer = null;
        try
        {
            IncentivizedDeeplinkTaxonomy.TrackIncentivizedDeepLinkAction(link);
            var package = link.LxGrantID ?? "";
            answer = await _economy.GrantPackage(package, wish: new(package, IsShown: true));
            failure = answer.Failure;
        }
        finally
        {
            // Comes before the dialogs of the result, so that the wait is over when they open.
            onHandled();
            if (link.LxInboxMessageID is { Length: > 0 } message)
                _inbox().HandleGrant(message, failure);
        }
        if (answer.ResponseValue is { } granted)
            await ShowPresent(granted, link);
        else
            ShowFailure(failure ?? GrantFailureReason.Unknown, link.LxPhylum);
    }

    /// <summary>
    /// A connection error is counted as a failed claim like the others, though the player reads
    /// OnItsWayDialog.
    /// </summary>
    private void ShowFailure(GrantFailureReason reason, string? campaign)
    {
        IncentivizedDeeplinkTaxonomy.TrackIncentivizedDeepLinkClaimFailed(reason, campaign);
        _dialogs.SpawnStandardDialog(
            reason switch
            {
                GrantFailureReason.Expired => "IncentivizedDeeplinkExpiredErrorDialog",
                GrantFailureReason.Claimed => "IncentivizedDeeplinkClaimedErrorDialog",
                GrantFailureReason.ConnectionError => "OnItsWayDialog",
                _ => "IncentivizedDeeplinkUnknownErrorDialog",
            }
        );
    }

    private async Task ShowPresent(GrantPackageResponse granted, DeepLinkParameters link)
    {
        IncentivizedDeeplinkTaxonomy.TrackIncentivizedDeepLinkGrant(granted, link.LxPhylum);
        // The packages may still be loading. After ten seconds the summary goes on without them,
        // since the present has been granted by then.
        await Task.WhenAny(_economy.HasFetchedPackages.WhenValueIsTrueAsync(), TaskUtil.Delay(CataloguePatience));
        // If the products give nothing to show, no summary opens and the claim still counts as a
        // success.
        var rewards = _rewards.GenerateMysteryBoxRewardsData(granted.PackageProducts ?? []);
        if (!rewards.IsEmpty)
            await _rewardsUI.ShowSummary(
                Task.FromResult<MysteryBoxRewardsData?>(rewards),
                new RewardsShow { Package = _economy.GetPackageModel(link.LxGrantID) }
            );
        IncentivizedDeeplinkTaxonomy.TrackIncentivizedDeepLinkClaimSuccess(link.LxPhylum);
    }
}

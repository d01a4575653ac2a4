/*
 * Offers the ways between the game and the outside as commands for the gallery. They keep no state
 * here, but spawn dialogs or hand over to the managers of ModelRoot. BuyInBrowser also works on
 * the back end itself, to play the part of a purchase made elsewhere.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Tasks;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>Opens and closes the doors to the outside, and walks through those that are open.</summary>
public sealed class SampleOutsideViewModel : ViewModelBase
{
    /// <summary>
    /// SampleDoorViewModel parses these names back into doors, so they have to be the exact names
    /// of the enum.
    /// </summary>
    public IReadOnlyList<string> Doors => [.. Enum.GetNames<Door>()];

    public void Invite() =>
        ModelRoot.InviteFriendsUIManager.ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint.Deeplink);

    public void ShareProfile() =>
        ModelRoot.DialogManager.SpawnDialogWithData<MyProfileShareViewModel>(ModelRoot.UserManager.CurrentUser);

    public void BringFriends() => ModelRoot.DialogManager.SpawnDialogWithData<ReferralsViewModel>();

    /// <summary>By a practice partner, which nothing else does.</summary>
    public void BeInvited() => ModelRoot.ReferralManager.HandleReferralDeeplinkParameters(new HqxId(1001), "gallery");

    public void Connect() => ModelRoot.IncentivizedFBConnectUIManager.ShowDialog();

    public void SeeOffers() => ModelRoot.Get<TapjoyOfferwallUIManager>().DisplayOfferwall();

    public void BuyInBrowser()
    {
        var player = ModelRoot.UserManager.CurrentUserId;
        // The sale is made at the back end before the link is handled, so that the return to the
        // app has a purchase to find.
        ModelRoot.Plenk.Get<LocalBackend>().Do(call => OutsideStores.Sell(call, player, "season_swap_plus_2")).Finish();
        ModelRoot
            .Get<QStoreUIManager>()
            .HandleDeepLink($"https://link.{ModelRoot.Get<QStoreManager>().Host}/store-return");
    }

    public void SeeSubscription() => ModelRoot.DialogManager.SpawnDialogWithData<SubscriptionSettingsScreenViewModel>();

    public void ChooseWhoKnows() => ModelRoot.DialogManager.SpawnDialogWithData<SettingsAdsViewModel>();

    /// <summary>A crossword every ten minutes, until it is asked for again.</summary>
    public void QuickenDays()
    {
        var crosswords = ModelRoot.CrosswordsManager;
        // Flips the mode before the entry flow begins, so that the flow starts under the new one.
        // A second call turns the mode off again.
        crosswords.SetDebugRolloverModeEnabled(!crosswords.Model.DebugRolloverModeEnabled);
        ModelRoot
            .CrosswordsUIManager.BeginCrosswordPuzzleScreenEntryFlowAsync()
            .DoNotAwait(Log<SampleOutsideViewModel>.Instance);
    }

    public void AskForConsent() => ModelRoot.Get<AppTrackingConsentUIManager>().ShowConsentPrompt();
}

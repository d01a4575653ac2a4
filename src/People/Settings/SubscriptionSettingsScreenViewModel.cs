/*
 * Shows the day to which the subscription is paid and leads the player to the page where it can be
 * ended. The date is worked out anew from the subscription's text at each read. Ending takes a
 * confirmation dialog first, and only its callback opens the address kept in the settings table.
 */
using System.Globalization;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Until when the player has paid, and how to end that.</summary>
public sealed class SubscriptionSettingsScreenViewModel : DialogViewModelBase
{
    private const string ExpiresAtDateStringFormat = "yyyy-MM-ddTHH:mm:ssZ";

    /// <summary>
    /// The text is read as UTC and then turned into local time, so 2031-01-01T02:00:00Z shows as 31
    /// December 2030 five hours west of UTC. A missing subscription or a text of another form gives
    /// an empty string.
    /// </summary>
    public string NextRenewalDate =>
        DateTime.TryParseExact(
            ModelRoot.SubscriptionsManager.UserSubscription?.ExpiresAt,
            ExpiresAtDateStringFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal,
            out var date
        )
            ? date.ToString("D", LocUtils.Packages?.LocaleSelector.CurrentLocale.Culture)
            : "";

    /// <summary>The store that takes the money ends it.</summary>
    public void OnCancelPressed()
    {
        SubscriptionsTaxonomy.TrackCancelSubscriptionClicked();
        ModelRoot.DialogManager.SpawnStandardDialog("SettingsSubscriptionCancelConfirmationDialog", () =>
        {
            SubscriptionsTaxonomy.TrackEditSubscriptionClicked();
            // A missing table, row or value becomes an empty address; the error dialog comes when
            // the host reports that it opened nothing.
            var page = ModelRoot.Plenk.Get<IProtoDatabase>().GetSetting("SubscriptionManagementURL")?.StringValue ?? "";
            if (!Host.OpenAddress(page))
                ModelRoot.DialogManager.SpawnStandardErrorDialog();
        });
    }
}

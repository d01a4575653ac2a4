/*
 * Shows dialogs from two sources: an experiment's list, as popups, and offers that come after an
 * ad. For popups, GetDialogToDisplay picks the first valid dialog that is in its schedule and not
 * in Model.DialogsDisplayed, and ShowDialog spawns it and records its identifier. Offers go
 * through Describe to CanShow and Show and leave that record alone. A press on the button comes
 * back from InAppDialogViewModel to OnCtaButtonPress.
 */
using System.Globalization;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Shows each dialog that the back end describes once, at its time.</summary>
public sealed class InAppDialogUIManager
    : InjectableBaseWithModel<InAppDialogUIManagerModel>,
        IPopupSource,
        IAfterAdOffer
{
    private const string InAppDialogStandardProtoId = "InAppDialog";
    private const string InAppDialogDeluxeTileProtoId = "InAppDialogDeluxeTile";
    private const int MaxInAppDialogHistory = 20;

    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly DeepLinkManager _links;
    private readonly OffersManager _offers;

    public InAppDialogUIManager(
        ExvoManager experiments,
        DialogManager dialogs,
        DeepLinkManager links,
        OffersManager offers
    )
    {
        (_experiments, _dialogs, _links, _offers) = (experiments, dialogs, links, offers);
        Init(experiments, dialogs, links, offers);
    }

    /// <summary>
    /// Both functions search anew, so the dialog may have run out between the question and the
    /// showing. ShowDialog then gets null, logs it and shows nothing.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [new("InAppDialogs", () => GetDialogToDisplay() is not null, () => ShowDialog(GetDialogToDisplay()))];

    public string OfferType => "iad";

    private ExvoResult? Settings => _experiments.GetOptimization(ExvoOptimizations.InAppDialogs);

    /// <param name="offer">That it tells of.</param>
    /// <returns>None when it doesn't come.</returns>
    public ShownPopup? ShowDialog(InAppDialogDataBase? dialog, OfferModel? offer = null)
    {
        if (dialog is null)
        {
            Log<InAppDialogUIManager>.Error("InAppDialogData is null!");
            return null;
        }
        CrashReporter.LeaveBreadcrumb(
            "ShowInAppDialog",
            new Dictionary<string, object?> { ["dialogIdentifier"] = dialog.Identifier }
        );
        // The deluxe look needs an offer with that style; popups pass no offer and get the
        // standard one.
        var look =
            offer is not null && _offers.DoesOfferHaveDeluxeTileStyle(offer)
                ? InAppDialogDeluxeTileProtoId
                : InAppDialogStandardProtoId;
        // Recorded only once it has been spawned: a dialog that didn't come stays unseen and can
        // be tried again.
        if (_dialogs.SpawnDialogByNameWithData(look, bypassShowAnimation: false, dialog, offer) is not { } shown)
            return null;
        MarkDialogAsShown(dialog.Identifier!);
        // The function handed over with the popup takes the record back, after which the dialog
        // may come again.
        return new(shown, () =>
        {
            Model.DialogsDisplayed.Remove(dialog.Identifier!);
            Save();
        });
    }

    public bool CanShow(AfterAdOfferConfig offer) => Describe(offer) is { IsValid: true };

    /// <summary>
    /// To be called only when CanShow has said yes, since Describe gives null for an offer without
    /// a dialog.
    /// </summary>
    public DialogController? Show(AfterAdOfferConfig offer) =>
        _dialogs.SpawnDialogWithData<InAppDialogViewModel>(Describe(offer));

    public async Task OnCtaButtonPress(InAppDialogDataBase dialog)
    {
        if (dialog.CtaButtonLink is not { Length: > 0 } link)
            return;
        if (!await _links.CanHandleLink(link))
        {
            Host.OpenAddress(link);
            return;
        }
        // Counted before the link is handled, and only if it names a purchase. The view model has
        // already counted the click itself.
        if (_links.GetPurchaseFromURLString(link) is (true, var package))
            InAppDialogTaxonomy.TrackPurchaseClick(dialog.Identifier, package);
        await _links.HandleLink(link);
    }

    /// <summary>The offer itself says when it may come.</summary>
    private static InAppDialogData? Describe(AfterAdOfferConfig offer)
    {
        if (offer.IadOfferConfig is not { } dialog)
            return null;
        // Writes into the offer's own dialog object. Repeated calls, as from CanShow and then
        // Show, put in the same values again.
        dialog.Identifier = offer.Identifier;
        // "O" with the invariant culture gives the same text in every language of the player; a
        // missing date stays null.
        dialog.ScheduleStart = offer.ScheduleStart?.ToString("O", CultureInfo.InvariantCulture);
        dialog.ScheduleFinish = offer.ScheduleFinish?.ToString("O", CultureInfo.InvariantCulture);
        return dialog;
    }

    /// <summary>
    /// Each language has its own list, "dialogs_en" for the code "en", and one without a list gives
    /// no dialog. The order in the list decides, as Find takes the first match.
    /// </summary>
    private InAppDialogData? GetDialogToDisplay() =>
        Settings.IsOn()
            ? (
                Settings.GetJSONVariable<List<InAppDialogData>>($"dialogs_{LocUtils.GetCurrentLanguageCode()}") ?? []
            ).Find(dialog => dialog.IsValid && ShouldDisplayDialog(dialog))
            : null;

    /// <summary>
    /// The start belongs to the schedule, the finish doesn't. A date that can't be read is null,
    /// and comparing with null gives false, so such a dialog doesn't come.
    /// </summary>
    private bool ShouldDisplayDialog(InAppDialogData dialog) =>
        !Model.DialogsDisplayed.Contains(dialog.Identifier!)
        && Parse(dialog.ScheduleStart) <= TimeUtils.ServerDateTime()
        && TimeUtils.ServerDateTime() < Parse(dialog.ScheduleFinish);

    private static DateTime? Parse(string? text)
    {
        // Text without a zone is taken as UTC and text with one is converted: 10:00+02:00 becomes
        // 08:00. So start and finish are on one scale.
        if (
            DateTime.TryParse(
                text,
                CultureInfo.InvariantCulture,
                DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal,
                out var date
            )
        )
            return date;
        Log<InAppDialogUIManager>.Error("Unable to convert the schedule '{0}' to DateTime", text);
        return null;
    }

    private void MarkDialogAsShown(string identifier)
    {
        // No identifier is added twice, because the Remove in ShowDialog takes out only one.
        if (Model.DialogsDisplayed.Contains(identifier))
            return;
        // The oldest stands first and makes room: with 20 recorded, one goes and the new one is
        // the 20th. A dialog dropped this way no longer counts as seen.
        if (Model.DialogsDisplayed.Count >= MaxInAppDialogHistory)
            Model.DialogsDisplayed.RemoveAt(0);
        Model.DialogsDisplayed.Add(identifier);
        Save();
    }
}

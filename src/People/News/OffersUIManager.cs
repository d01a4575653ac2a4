using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Tells of an offer by a dialog, at most once in each stretch of its time.</summary>
public sealed class OffersUIManager : InjectableBaseWithModel<OffersUIManagerModel>, IPopupSource
{
    private readonly OffersManager _offers;
    private readonly InAppDialogUIManager _dialogs;

    public OffersUIManager(OffersManager offers, InAppDialogUIManager dialogs)
    {
        (_offers, _dialogs) = (offers, dialogs);
        Init(offers, dialogs);
    }

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "OffersIad",
                () => GetNextInAppDialogToSurface() is not null,
                () => ShowIad(GetNextInAppDialogToSurface())
            ),
        ];

    /// <returns>The most important offer whose dialog is due.</returns>
    public OfferModel? GetNextInAppDialogToSurface() =>
        _offers.PriorityForStore.Where(IsEligibleToSurfaceNow).Select(_offers.GetOffer).FirstOrDefault();

    /// <returns>None when the dialog doesn't come; the offer is still new to the player then.</returns>
    public ShownPopup? ShowIad(OfferModel? offer)
    {
        if (offer?.InAppDialog is not { } dialog || _dialogs.ShowDialog(dialog, offer) is not { } shown)
            return null;
        // Of offers that are gone nothing needs to be known.
        var known = _offers.PriorityForStore.Select(_offers.GetOffer).OfType<OfferModel>().Select(KeyOf);
        foreach (var gone in Model.OfferDialogLastSurfacedWindow.Keys.Except(known).ToArray())
            Model.OfferDialogLastSurfacedWindow.Remove(gone);
        Model.OfferDialogLastSurfacedWindow[KeyOf(offer)] = WindowOf(offer, dialog);
        Save();
        return shown with
        {
            WhenMissed = () =>
            {
                shown.WhenMissed?.Invoke();
                Model.OfferDialogLastSurfacedWindow.Remove(KeyOf(offer));
                Save();
            },
        };
    }

    /// <summary>One that comes again is new to the player again.</summary>
    private static string KeyOf(OfferModel offer) => $"{offer.InAppDialog?.Identifier} {offer.Version}";

    private static int WindowOf(OfferModel offer, OfferStoreInAppDialogConfigData dialog) =>
        offer is { StartTime: { } start, EndTime: not null } && dialog.SurfaceEveryXWindowMinutes > 0
            ? (int)((TimeUtils.ServerDateTime() - start).TotalMinutes / dialog.SurfaceEveryXWindowMinutes)
            : 0;

    private bool IsEligibleToSurfaceNow(string packageId) =>
        _offers.GetOffer(packageId) is { InAppDialog: { Identifier: not (null or "") } dialog } offer
        && !_offers.IsPackageAnInvalidOffer(packageId)
        && !(
            Model.OfferDialogLastSurfacedWindow.TryGetValue(KeyOf(offer), out var last)
            && last >= WindowOf(offer, dialog)
        );
}

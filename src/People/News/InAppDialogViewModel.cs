/*
 * Shows one described dialog, with an offer if there is one, and hands a press of its button to
 * InAppDialogUIManager. InitializeInternal takes the data and counts a view; after that
 * OnCtaPressed counts a click, or WillClose a dismissal. _isPressed keeps these two apart.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>A picture, two lines and a button, as the back end describes them.</summary>
public sealed class InAppDialogViewModel : DialogViewModelBase
{
    private InAppDialogDataBase _dialog = new();
    private OfferModel? _offer;
    private bool _isPressed;

    public string HeaderText => LocMain.Translate(_dialog.HeaderText);

    public string MessageText => LocMain.Translate(_dialog.MessageText);

    public string CtaButtonText => LocMain.Translate(_dialog.CtaButtonText);

    public IAssetRef<Sprite>? BackgroundImage => NewsPictures.Find(_dialog.BackgroundImage);

    public Color? BackgroundColor => CommsCenterScreenViewModel.ColorOf(_dialog.BackgroundColor);

    public Color? HeaderTextColor => CommsCenterScreenViewModel.ColorOf(_dialog.HeaderTextColor);

    public Color? MessageTextColor => CommsCenterScreenViewModel.ColorOf(_dialog.MessageTextColor);

    /// <summary>The moving tiles that the offer brings.</summary>
    public CustomTileModel? DeluxeTileStyle => ModelRoot.OffersManager.GetDeluxeTileStyle(_offer);

    public bool HasDeluxeTileStyle => DeluxeTileStyle is not null;

    public void OnCtaPressed()
    {
        // A second press while the dialog is closing would count and follow the link twice.
        if (_isPressed)
            return;
        // Has to be set before Close, or WillClose would count the press as a dismissal too.
        _isPressed = true;
        Track("click");
        Close();
        ModelRoot.InAppDialogUIManager.OnCtaButtonPress(_dialog).DoNotAwait(Log<InAppDialogViewModel>.Instance);
    }

    public override void WillClose()
    {
        if (!_isPressed)
            Track("dismiss");
        base.WillClose();
    }

    /// <summary>
    /// Expects the description first and perhaps an offer second. Show in InAppDialogUIManager
    /// passes only the first, and then _offer is null.
    /// </summary>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        (_dialog, _offer) = ((InAppDialogDataBase)data[0]!, data.ElementAtOrDefault(1) as OfferModel);
        base.InitializeInternal(parent, data);
        // The properties read from an empty _dialog until now, so whatever is bound to them must
        // read again.
        NotifyEverything();
        Track("view");
    }

    private void Track(string action) =>
        InAppDialogTaxonomy.Track(action, _dialog.Identifier, _offer?.PackageIdentifier);
}

namespace Lexaloo.People;

/// <summary>A picture, two lines and a button, as the back end describes them.</summary>
public sealed class InAppDialogViewModel : DialogViewModelBase
{
    private InAppDialogData _dialog = new();
    private bool _isPressed;

    public string HeaderText => NewsTexts.Translate(_dialog.HeaderText);

    public string MessageText => NewsTexts.Translate(_dialog.MessageText);

    public string CtaButtonText => NewsTexts.Translate(_dialog.CtaButtonText);

    public IAssetRef<Sprite>? BackgroundImage => NewsPictures.Find(_dialog.BackgroundImage);

    public Color? BackgroundColor => CommsCenterScreenViewModel.ColorOf(_dialog.BackgroundColor);

    public Color? HeaderTextColor => CommsCenterScreenViewModel.ColorOf(_dialog.HeaderTextColor);

    public Color? MessageTextColor => CommsCenterScreenViewModel.ColorOf(_dialog.MessageTextColor);

    public void OnCtaPressed()
    {
        if (_isPressed)
            return;
        _isPressed = true;
        Close();
        ModelRoot.InAppDialogUIManager.OnCtaButtonPress(_dialog).DoNotAwait(Log<InAppDialogViewModel>.Instance);
    }

    public override void WillClose()
    {
        if (!_isPressed)
            InAppDialogTaxonomy.TrackCTAClickOrDialogDismissed(_dialog.Identifier, isDismissed: true);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _dialog = (InAppDialogData)data[0]!;
        base.InitializeInternal(parent, data);
        InAppDialogTaxonomy.TrackView(_dialog.Identifier);
    }
}

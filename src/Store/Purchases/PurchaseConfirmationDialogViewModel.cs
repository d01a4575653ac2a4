namespace Lexaloo.Store;

/// <summary>Really, for so many coins?</summary>
public sealed class PurchaseConfirmationDialogViewModel : DialogViewModelBase
{
    private StorePurchaseConfirmDialogModel? _model;

    public string ProductName => _model?.ProductName ?? "";

    public string Destination => _model?.Destination ?? "";

    public bool HasDestination => Destination.Length > 0;

    public int CoinCost => _model?.CoinCost ?? 0;

    public void OnTapAccept()
    {
        _model?.OnAccept();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _model))
            base.InitializeInternal(parent, data);
    }
}

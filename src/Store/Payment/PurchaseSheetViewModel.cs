namespace Lexaloo.Store;

/// <summary>What is bought, for how much, and nothing happens before the player has said yes.</summary>
public sealed class PurchaseSheetViewModel : SheetViewModelBase
{
    private readonly TaskCompletionSource<bool> _answer = new();
    private string _productId = "";
    private string _price = "";

    public string ProductName =>
        ModelRoot.EconomyManager.GetPackageModel(_productId) is { } package
            ? ModelRoot.StoreManager.GetNameForPackage(package)
            : "";

    public string Price => _price;

    /// <summary>Whoever buys a present at his own window sees in time whose it will be.</summary>
    public string PlayerName => ModelRoot.UserManager.CurrentUser?.DisplayName ?? "";

    /// <summary>A sheet that goes without an answer means no.</summary>
    public Task<bool> Answer => _answer.Task;

    public void Buy() => Close(true);

    public void Cancel() => Close(false);

    public override bool OnBackButton()
    {
        Cancel();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _productId, out _price))
            return;
        base.InitializeInternal(parent, data);
        ModelRoot.DialogManager.Waits.StandBack(Answer).DoNotAwait(Log<PurchaseSheetViewModel>.Instance);
    }

    protected override void OnDestroyed()
    {
        _answer.TrySetResult(false);
        base.OnDestroyed();
    }

    private void Close(bool isConfirmed)
    {
        _answer.TrySetResult(isConfirmed);
        Leave();
    }
}

/*
 * Hands the packages of one store section to the view; the list is empty until valid data has
 * come, and wrong data leaves the row uninitialized.
 */
namespace Lexaloo.Store;

/// <summary>A row of packs of coins.</summary>
public sealed class CoinCardViewModel : ViewModelBase
{
    private StorePackageSectionModel? _row;

    public IReadOnlyList<PackageModel> PackageModels => _row?.Packages ?? [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _row, out int _))
            return;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(PackageModels));
    }
}

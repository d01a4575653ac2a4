/*
 * Decides when a player is offered the ads-free package, and sells it. The popup asks ShouldShow
 * and spawns the dialog, which takes its package from AdsFreePackage, calls
 * SetHasSeenAdsFreeDialog when it opens and PurchaseItem from its button. The seen flag is kept in
 * remote storage, so it outlasts the session.
 */
namespace Lexaloo.Store;

/// <summary>Offers days without ads, once, to a player who has made enough moves.</summary>
public sealed class NewUserAdsFreePackageUIManager : InjectableBase, IPopupSource
{
    private const string Context = "new_user_ads_free";
    private const string DefaultPackageId = "lxo3_ads_free_iap_1";

    private readonly RemoteStorageFacade<RemoteStorageModel.NewUserAdsFreePackage> _remote;
    private readonly ExvoManager _experiments;
    private readonly GamesManager _games;
    private readonly EconomyManager _economy;
    private readonly StoreManager _store;
    private readonly DialogManager _dialogs;

    public NewUserAdsFreePackageUIManager(
        RemoteStorageManager remoteStorage,
        ExvoManager experiments,
        GamesManager games,
        EconomyManager economy,
        StoreManager store,
        DialogManager dialogs
    )
    {
        _remote = remoteStorage.Facade<RemoteStorageModel.NewUserAdsFreePackage>();
        (_experiments, _games, _economy, _store, _dialogs) = (experiments, games, economy, store, dialogs);
        Init(experiments, economy, games);
    }

    /// <summary>None while the device's store has no price for it.</summary>
    public PackageModel? AdsFreePackage =>
        _economy.GetPackageModel(Optimization?.GetOrDefaultVariable("package_id", DefaultPackageId))
            is { LocalizedCost: not (null or "") } package
            ? package
            : null;

    /// <summary>
    /// The last function clears the seen flag, so that the popup can come again.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "NewUserAdsFree",
                ShouldShow,
                () => _dialogs.SpawnDialogWithData<NewUserAdsFreeDialogViewModel>(),
                () => _remote.Model.HasSeenAdsFreeDialog.Value = false
            ),
        ];

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.NewUserAdsFreePackage);

    public void SetHasSeenAdsFreeDialog() => _remote.Model.HasSeenAdsFreeDialog.Value = true;

    public async Task PurchaseItem()
    {
        NewUserAdsFreePackageTaxonomy.TrackAdsFreeDialogClick();
        // The package is looked up anew at the press. If it has no price by then, the click is
        // counted but nothing is bought.
        if (AdsFreePackage is not { } package)
            Log<NewUserAdsFreePackageUIManager>.Error("Ads Free Package is nil");
        else if (await _store.PurchasePackage(package, Context) == PurchaseOutcome.Completed)
            NewUserAdsFreePackageTaxonomy.TrackAdsFreeSessionStart();
    }

    private async Task<bool> ShouldShow()
    {
        // Before the first fetch the seen flag may not be the stored one, and a player who has had
        // the dialog could get it again.
        await _remote.WhenFirstFetchComplete;
        // With min_moves at 10, nine recent moves are too few and ten are enough. Without the
        // variable the limit is 0, which lets everybody pass.
        return Optimization is { } offer
            && offer.IsOn()
            && _games.NumRecentMovesMadeByLocalPlayer >= offer.GetOrDefaultVariable("min_moves", 0)
            && AdsFreePackage is not null
            && !_economy.HasNoAds()
            && !_remote.Model.HasSeenAdsFreeDialog.Value;
    }
}

/*
 * Works in more than one edition, and the Sku of the app decides which half has an effect. In
 * Lexa1 it puts one entry into the games list, and the invitations lead to the store. In Lexa3 the
 * popup greets a player whose migration has begun and isn't complete, with the dialog that the
 * deep link opens too. The experiment chooses between a greeting with a prize, through TakeReward,
 * and one without. Both can end in SetHasCompletedMigration, which keeps the popup from coming
 * back.
 */
namespace Lexaloo.People;

/// <summary>Sends players of the first edition to the newest one, and greets them there, some with a prize.</summary>
public sealed class SkuMigrationUIManager : InjectableBase, IPopupSource, IDeepLinkHandler, IGamesListFeature
{
    private const string RewardProtoDBKey = "SkuMigrationRewardCoins";

    private readonly ExvoManager _experiments;
    private readonly ConfigManager _config;
    private readonly DialogManager _dialogs;
    private readonly UserManager _users;
    private readonly EconomyManager _economy;
    private readonly SkuMigrationManager _migration;
    private readonly AppInfo _app;
    private readonly IProtoDatabase _rows;

    public SkuMigrationUIManager(
        ExvoManager experiments,
        ConfigManager config,
        DialogManager dialogs,
        UserManager users,
        EconomyManager economy,
        DeepLinkManager links,
        SkuMigrationManager migration,
        AppInfo app,
        IProtoDatabase rows
    )
    {
        (_experiments, _config, _dialogs, _users) = (experiments, config, dialogs, users);
        (_economy, _migration, _app, _rows) = (economy, migration, app, rows);
        links.RegisterDeepLinkHandler(DeepLinkHandler.SkuMigrationUIManager, this);
        Init(experiments, config, dialogs, users, economy, migration);
    }

    public IEnumerable<PopupConfig> Popups =>
        [new("SKUMigration", ShouldShowMigrationDialogAsync, ShowMigrationCompleteDialog)];

    public GamesListSectionType SectionType => GamesListSectionType.Migration;

    /// <summary>
    /// The one entry carries nothing but its section type; in an edition other than Lexa1 the list
    /// is empty.
    /// </summary>
    public IReadOnlyList<object> Items => _app.Sku == LexaSKU.Lexa1 ? [SectionType] : [];

    public bool ShouldIncentivize => _experiments.IsOn(ExvoOptimizations.SKUMigration, "is_incentivized");

    public bool IsLatestSKUInstalled => _app.Sku == LexaSKU.Lexa3;

    private string Reward => _rows.GetSetting(RewardProtoDBKey)?.StringValue ?? "";

    /// <summary>
    /// Reads what is loaded now and doesn't wait. In Lexa3, initiated and not completed gives true;
    /// once completion is set it gives false.
    /// </summary>
    public bool ShouldShowMigrationDialog() =>
        IsLatestSKUInstalled && _migration is { MigrationInitiated: true, HasCompletedMigration: false };

    public async Task<bool> ShouldShowMigrationDialogAsync()
    {
        // The flags come from remote storage, so a look before its first fetch could miss a
        // migration begun in the older edition.
        await Task.WhenAll(WhenInitialized, _migration.WhenData, _users.WhenCurrentUser);
        return ShouldShowMigrationDialog();
    }

    public void ShowMigrationCompleteDialog()
    {
        SkuMigrationTaxonomy.TrackLatestSkuInstalled();
        // With a prize, confirming only starts the grant, and completion waits for its answer.
        // Without one, confirming completes the migration itself.
        if (ShouldIncentivize)
            Show("SkuMigrationIncentCompleteDialog", () =>
                TakeReward().DoNotAwait(Log<SkuMigrationUIManager>.Instance)
            );
        else
            Show("SkuMigrationNonIncentCompleteDialog", _migration.SetHasCompletedMigration);
    }

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(ShouldShowMigrationDialog());

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        ShowMigrationCompleteDialog();
        return Task.CompletedTask;
    }

    /// <summary>Invites a player of an older edition; each reason to come has its dialog.</summary>
    public void ShowMigrationDialog(string dialog) => Show(dialog, OpenAppStoreForLatestSKU);

    public void OpenAppStoreForLatestSKU()
    {
        // With a null or empty address in the configuration nothing opens.
        if (_config.CurrentConfiguration.Lexloo2StoreAdjustURL is { Length: > 0 } address)
            Host.OpenAddress(address);
    }

    // Who gets nothing is asked again another time, unless he has had it.
    private async Task TakeReward()
    {
        var answer = await _economy.GrantPackage(Reward, wish: new(Reward));
        if (answer.Failure is not (null or GrantFailureReason.Claimed))
        {
            _dialogs.SpawnVerdictDialog(answer.Verdict);
            return;
        }
        _migration.SetHasCompletedMigration();
        // Only the first product gives the amount: a quantity of 500 is shown as 500. An answer
        // without products, as one for a prize already claimed may be, gets the dialog that names
        // no amount.
        if (answer.ResponseValue?.PackageProducts is [var product, ..])
            Show("SkuMigrationRewardDialog", amount: product.Quantity);
        else
            Show("SkuMigrationRewardClaimedDialog");
    }

    /// <summary>
    /// "coins" goes along with each dialog, as 0 where the caller names no amount.
    /// </summary>
    private void Show(string dialog, Action? confirm = null, long amount = 0) =>
        _dialogs.SpawnStandardDialog(dialog, confirm, texts: [("coins", amount)]);
}

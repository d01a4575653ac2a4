namespace Lexaloo.People;

/// <summary>Whether the player goes from an older edition to the newest one. The back end keeps that for both.</summary>
public sealed class SkuMigrationManager : InjectableBase
{
    public const string FeatureName = "sku_migration";

    private readonly RemoteStorageFacade<RemoteStorageModel.SkuMigration> _remote;

    public SkuMigrationManager(RemoteStorageManager remote)
    {
        _remote = remote.Facade<RemoteStorageModel.SkuMigration>();
        Init();
    }

    public Task WhenData => _remote.WhenFirstFetchComplete;

    public bool HasCompletedMigration => _remote.Model.HasCompletedMigration.Value;

    /// <summary>He followed the invitation in the older edition.</summary>
    public bool MigrationInitiated => _remote.Model.MigrationInitiated.Value;

    public void SetHasCompletedMigration() => _remote.Model.HasCompletedMigration.Value = true;

    public void SetMigrationInitiated() => _remote.Model.MigrationInitiated.Value = true;
}

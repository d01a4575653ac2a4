/*
 * Registers the remote storage manager and the explanations manager in the table, each built by a
 * function of the root. The second gets the first through the root's extension property, which
 * asks the root for it by type.
 */
using Brisko.Plenk.Services.Storage;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class RemoteStorageManagers
{
    extension(ModelRoot root)
    {
        public RemoteStorageManager RemoteStorageManager => root.Get<RemoteStorageManager>();
    }

    public static ManagerTable AddRemoteStorage(this ManagerTable table) =>
        table
            .Add(static root => new RemoteStorageManager(
                root.Plenk.Get<AppInfo>(),
                root.RealtimeScheduler,
                root.Plenk.Get<StorageServiceBase>(),
                root.LoginManager,
                root.ConfigManager,
                root.IsOnline
            ))
            .Add(static root => new ExplanationsManager(root.RemoteStorageManager));
}

/*
 * Registers the factory of the SettingsManager, with what it needs from the root, and gives
 * ModelRoot a property to get it.
 */
using Brisko.Core.Util;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class SettingsManagers
{
    extension(ModelRoot root)
    {
        public SettingsManager SettingsManager => root.Get<SettingsManager>();
    }

    public static ManagerTable AddSettings(this ManagerTable table) =>
        table.Add(static root => new SettingsManager(
            root.UserManager,
            root.RemoteStorageManager,
            root.Plenk.Get<PreferencesBase>(),
            root.IsOnline
        ));
}

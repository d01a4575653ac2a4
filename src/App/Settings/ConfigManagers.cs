/*
 * Registers the network status and configuration managers in the table, each built from the root's
 * services, and lets code reach the configuration manager as a property of the root.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.ProtoDB;

namespace Lexaloo.App;

public static class ConfigManagers
{
    extension(ModelRoot root)
    {
        public ConfigManager ConfigManager => root.Get<ConfigManager>();
    }

    /// <summary>
    /// Both managers are given the same root.IsOnline and the same NetStatusBase.
    /// </summary>
    public static void AddConfig(this ManagerTable table) =>
        table
            .Add(static root => new NetStatusManager(
                root.IsOnline,
                root.Plenk.Get<NetStatusBase>(),
                root.Plenk.Get<ThreadDispatcherBase>()
            ))
            .Add(static root => new ConfigManager(
                root.Plenk.Get<IConfigService>(),
                root.Plenk.Get<IProtoDatabase>(),
                root.Plenk.Get<NetStatusBase>(),
                root.IsOnline
            ));
}

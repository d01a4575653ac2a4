using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class LinkManagers
{
    extension(ModelRoot root)
    {
        public DeepLinkManager DeepLinkManager => root.Get<DeepLinkManager>();
    }

    /// <param name="platform">None where no link comes from outside.</param>
    public static ManagerTable AddLinks(this ManagerTable table, ILinkPlatform? platform = null) =>
        table.Add(root => new DeepLinkManager(
            root.Plenk.Get<IProtoDatabase>(),
            platform,
            root.AllManagersInitialized,
            root.Find<IQStoreUIManager>
        ));
}

using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class LinkManagers
{
    extension(ModelRoot root)
    {
        public DeepLinkManager DeepLinkManager => root.Get<DeepLinkManager>();
        public DynamicLinkManager DynamicLinkManager => root.Get<DynamicLinkManager>();
    }

    /// <param name="platform">None where no link comes from outside.</param>
    public static ManagerTable AddLinks(this ManagerTable table, ILinkPlatform? platform = null) =>
        table.Add(root => new DeepLinkManager(
            root.Plenk.Get<IProtoDatabase>(),
            platform,
            root.AllManagersInitialized,
            root.Find<IQStoreUIManager>
        ));

    /// <param name="dynamicLinks">None where no service makes links to share.</param>
    /// <param name="oneLinks">The same, for another kind.</param>
    public static ManagerTable AddSharedLinks(
        this ManagerTable table,
        ILinkService? dynamicLinks = null,
        ILinkService? oneLinks = null
    ) => table.Add(root => new DynamicLinkManager(root.DeepLinkManager, root.ExvoManager, dynamicLinks, oneLinks));
}

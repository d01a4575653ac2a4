/*
 * Registers how the manager of remote pictures is built, and lets a ModelRoot hand it out as a
 * property.
 */
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Ui;

public static class AssetManagers
{
    extension(ModelRoot root)
    {
        public ExternalAssetManager ExternalAssetManager => root.Get<ExternalAssetManager>();
    }

    /// <summary>
    /// The services are looked up when the factory runs, not when it is added.
    /// </summary>
    public static void AddRemotePictures(this ManagerTable table) =>
        table.Add(root => new ExternalAssetManager(
            root.Plenk.Get<IProtoDatabase>(),
            root.Plenk.Get<FilesCache>(),
            new ExternalAssetDownloader(root.Plenk.Get<WebClientBase>()),
            new Uri(root.Plenk.Get<ServicesSettings>().BriskoServiceUrl),
            root.Plenk.Get<AppInfo>().CommitHash
        ));
}

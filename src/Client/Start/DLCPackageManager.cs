using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.DLC;
using Brisko.ProtoDB;
using Lexaloo.App;
using Quondle.DLC;

namespace Lexaloo.Client;

/// <summary>Makes the downloads of a place.</summary>
internal static class DLCPackageManager
{
    public static DLCSystemCoordinator Make(
        GamePlace place,
        Plenk kit,
        ContentCatalogs catalogs,
        FetchedTexts texts,
        Func<bool> isHotReloadEnabled
    )
    {
        var (app, folder) = (place.App, kit.Get<DeviceInfoBase>().PersistentDataPath);
        var store = new StandardFileSystem(
            Path.Combine(folder, "DLC"),
            allowCreatingFolders: true,
            QuondleDLCInitHelper.GetFreeDiskSpace
        );
        var baseUrl = app.DlcBaseUrl.Length > 0 ? $"{app.DlcBaseUrl}/" : $"{place.ServerUrl}content/dlc/";
        return new DLCSystemCoordinator(
            new LexaDlcConfig(
                store,
                new ShippedFileSystem(place.Files),
                DLCUtils.ServersOf(app, baseUrl, kit.Get<IProtoDatabase>())
            ),
            new ManifestHashManager(kit.Get<IConfigService>()),
            new BundleFolder(Path.Combine(folder, "Bundles")),
            catalogs,
            texts,
            app.DlcAppVersion,
            isHotReloadEnabled
        );
    }
}

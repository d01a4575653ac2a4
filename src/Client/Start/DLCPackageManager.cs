/*
 * Puts together what the download system needs from a place and the kit: where content comes from,
 * where it is stored and which version is wanted. ServersOf yields the servers that Make takes as
 * an argument.
 */
using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.DLC;
using Lexaloo.App;
using Lexaloo.Wire;
using Quondle.DLC;

namespace Lexaloo.Client;

/// <summary>Makes the downloads of a place.</summary>
internal static class DLCPackageManager
{
    /// <summary>
    /// An address from the app's settings wins and gets a slash appended; if it is empty, the back
    /// end serves the content itself, and ServerUrl already ends with a slash.
    /// </summary>
    public static IReadOnlyDictionary<DLCContentType, FileSystem> ServersOf(GamePlace place) =>
        DLCUtils.ServersOf(
            place.App,
            place.App.DlcBaseUrl.Length > 0 ? $"{place.App.DlcBaseUrl}/" : $"{place.ServerUrl}content/dlc/"
        );

    public static DLCSystemCoordinator Make(
        GamePlace place,
        IReadOnlyDictionary<DLCContentType, FileSystem> servers,
        Plenk kit,
        ContentCatalogs catalogs,
        FetchedTexts texts,
        Func<bool> isHotReloadEnabled,
        Func<bool> isOnline
    )
    {
        // Downloads and bundles lie side by side in the device's persistent folder.
        var folder = kit.Get<DeviceInfoBase>().PersistentDataPath;
        var store = new StandardFileSystem(
            Path.Combine(folder, "DLC"),
            allowCreatingFolders: true,
            QuondleDLCInitHelper.GetFreeDiskSpace
        );
        return new DLCSystemCoordinator(
            new LexaDlcConfig(store, new ShippedFileSystem(place.Files), servers),
            new ManifestHashManager(kit.Get<IConfigService>()),
            new BundleFolder(Path.Combine(folder, "Bundles")),
            catalogs,
            texts,
            place.App.DlcAppVersion,
            isHotReloadEnabled,
            isOnline
        );
    }
}

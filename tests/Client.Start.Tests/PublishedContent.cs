/*
 * Builds in a temporary folder what a back end would publish after the game has shipped: a bundle,
 * a catalog that lists it, a database with one more row, and a manifest that names them all. The
 * constructor writes everything, from the files up to the hash that points to the manifest, as
 * each step needs the one before. ForBackend then serves the folder under "dlc/", and two switches
 * make parts of it vanish while a game runs. Whoever creates one has to call Delete.
 */
using System.IO.Compression;
using System.Text;
using Brisko.Content.QLocalization;
using Brisko.DLC;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Quondle.DLC;

namespace Lexaloo.Tests;

/// <summary>Content that only the back end has: a group of that name with one bundle.</summary>
internal sealed class PublishedContent
{
    /// <summary>Only the rows that are published have it.</summary>
    public const string Setting = "published_setting";

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public PublishedContent(string group, params (string Path, string Text)[] files)
    {
        var server = new StandardFileSystem(
            Path.Combine(_folder, $"dlc/{TestContent.App.DlcAppVersion}/Android"),
            allowCreatingFolders: true,
            QuondleDLCInitHelper.GetFreeDiskSpace
        );
        var publisher = new ContentPublisher(server, QuondleDLCInitHelper.CompressorFactory);
        var bundle = publisher.Publish($"{group}.bundle", Zip(files), compress: false);
        bundle.Meta = new Dictionary<string, object?> { ["guid"] = group };
        // The group's name is the key in the catalog, the guid of the bundle and the name of the
        // group in the manifest; the three have to agree.
        var paths = new Dictionary<string, string[]> { [group] = [.. files.Select(static file => file.Path)] };
        var catalog = publisher.Publish(
            "catalog.json",
            Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(new ContentCatalog(paths))),
            compress: true
        );
        catalog.Meta = new Dictionary<string, object?> { ["is_catalog"] = true, ["catalog_id"] = "published" };

        // An empty file with the same Meta as the real catalog, listed before it. Whoever takes
        // the first catalog without looking at its location gets nothing.
        var former = publisher.Publish("former.json", [], compress: false);
        (former.Meta, former.PublishLocation) = (catalog.Meta, PublishLocation.Obsolete);

        // Starts from the shipped manifest, so all other groups stay as they are. The build time
        // is one higher, so the two never tie.
        var manifest = Shipped();
        manifest.BuildTime++;
        // Replaces the files of a group that the shipped manifest must already have, as does the
        // one for the database below.
        manifest.Groups!.Find(static one => one.Name == AssetGroups.Catalogs)!.Files = [former, catalog];
        manifest.Groups.Add(new ManifestGroup { Name = group, Files = [bundle] });
        manifest.Groups.Find(static one => one.Name == AssetGroups.ProtoData)!.Files =
        [
            publisher.Publish(ShippedFiles.Database, RowsWith(new ProtoSetting { Id = Setting }), compress: false),
        ];
        // The hash is known only after the archive has been saved and loaded again, and the file's
        // name needs it. Loading reads from the current position, hence the step back to 0.
        using var archive = new MemoryStream();
        QuondleDLCInitHelper.ManifestUtil.SaveToArchive(manifest, archive);
        archive.Position = 0;
        var hash = QuondleDLCInitHelper.ManifestUtil.LoadFromArchive(archive, validateHash: true).Hash!;
        server.WriteWhole($"manifest_{hash}.zip", file => file.Write(archive.ToArray()));
        // Lies beside the folder of the version, not in it, and is written last, as it names a
        // manifest that must exist by then.
        File.WriteAllText(
            Path.Combine(_folder, "dlc/manifest_hashes.json"),
            JsonConvert.SerializeObject(new ManifestHashesCollection { PrimaryManifestHash = hash })
        );
    }

    /// <summary>As if the line to the bundle were cut.</summary>
    public volatile bool IsBundleCut;

    /// <summary>As if nobody had published it yet.</summary>
    public volatile bool IsMissing;

    /// <summary>
    /// The switches are read at each request, so a test can turn them while the game runs. Paths
    /// outside "dlc/" go to the usual test content and never vanish. IsMissing hides all of "dlc/",
    /// IsBundleCut only the bundles, so manifest and catalog still arrive; null stands for a file
    /// that isn't there.
    /// </summary>
    public BackendContent ForBackend =>
        new(path =>
            !path.StartsWith("dlc/", StringComparison.Ordinal) ? TestContent.Backend.Open(path)
            : IsMissing || IsBundleCut && path.EndsWith(".bundle", StringComparison.Ordinal) ? null
            : File.Exists(Path.Combine(_folder, path)) ? File.OpenRead(Path.Combine(_folder, path))
            : null
        );

    /// <summary>
    /// Only after the game is closed, as its back end reads from this folder.
    /// </summary>
    public void Delete() => Directory.Delete(_folder, recursive: true);

    private static Manifest Shipped()
    {
        using var file = TestContent.Files.Open("manifest.zip")!;
        return QuondleDLCInitHelper.ManifestUtil.LoadFromArchive(file, validateHash: true);
    }

    /// <summary>
    /// The shipped rows with this one at the end, so the game loses none of those it needs.
    /// </summary>
    private static byte[] RowsWith(ProtoData row)
    {
        var serializer = new ProtoDatabaseSerializer(RecordTypes.All);
        using var shipped = TestContent.Files.Open(ShippedFiles.Database)!;
        using var file = new MemoryStream();
        serializer.Serialize(file, serializer.Deserialize(shipped).Values.Append(row));
        return file.ToArray();
    }

    /// <param name="text">As in "title: Harvest".</param>
    private static byte[] Pack(string path, string text)
    {
        // Exactly one ": " is allowed: "event_name: Harvest" gives a key and a value, while "a: b:
        // c" or a text without it throws.
        var (key, value) = text.Split(": ") is [var first, var second]
            ? (first, second)
            : throw new FormatException(text);
        // The last part of the path names the bundle of texts, so "texts/en_US/solo_harvest"
        // becomes "solo_harvest".
        var package = new LocPackage
        {
            Bundles = { [Path.GetFileName(path)] = new() { [key] = new LocString { Value = value } } },
        };
        using var file = new MemoryStream();
        StringBinarySerializer.Serialize(file, package);
        return file.ToArray();
    }

    private static byte[] Zip((string Path, string Text)[] files)
    {
        using var zip = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block has to end before
        // the bytes are taken.
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, text) in files)
            {
                // Closed at the end of each round, as an archive being created allows only one
                // open entry at a time.
                using var entry = archive.CreateEntry(path).Open();
                entry.Write(
                    path.StartsWith("texts/", StringComparison.Ordinal)
                        ? Pack(path, text)
                        : Encoding.UTF8.GetBytes(text)
                );
            }
        }
        return zip.ToArray();
    }
}

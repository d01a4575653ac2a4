using System.Text;
using Brisko.Content.QLocalization;
using Brisko.Payments.IAP.Impl;
using Brisko.ProtoDB;
using Lexaloo.Common.Json;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Quondle.DLC;

namespace Lexaloo.App;

/// <summary>Makes what the game reads of the rows and texts that people write.</summary>
/// <param name="assets">The folder with both.</param>
public sealed class ContentPacker(string assets)
{
    private readonly RowPacker _rows = new(Path.Combine(assets, "rows"));
    private readonly TextPacker _texts = new(Path.Combine(assets, "texts"));
    private readonly PagePacker _pages = new(Path.Combine(assets, "pages"));
    private readonly AppInfo _app =
        Path.Combine(assets, AppInfo.File) is var file && File.Exists(file)
            ? AppInfo.Read(File.ReadAllText(file))
            : new AppInfo();

    /// <summary>Everything that is wrong, in the order of files and lines.</summary>
    /// <param name="keys">The texts that code asks for, and where.</param>
    public IReadOnlyList<PackProblem> Check(IAppContent content, IEnumerable<(LocKey Key, string Source)> keys) =>
        [
            .. _rows
                .Check(content, _texts.Has)
                .Concat(_texts.Check())
                .Concat(_pages.Check())
                .OrderBy(static problem => problem.File)
                .ThenBy(static problem => problem.Line),
            .. from key in keys
            where !_texts.Has(key.Key.Package, key.Key.Key)
            select new PackProblem(key.Source, 1, $"there is no text {key.Key.Key} in the package {key.Key.Package}"),
        ];

    /// <summary>The view models that rows of dialogs name.</summary>
    public IEnumerable<string?> Dialogs => _rows.Records.OfType<ProtoDialog>().Select(static row => row.TypeName);

    public bool HasText(string package, string key) => _texts.Has(package, key);

    /// <summary>What a text holds in braces.</summary>
    /// <returns>None where there is no such text.</returns>
    public IReadOnlyList<string>? PlacesIn(string package, string key) => _texts.PlacesIn(package, key);

    public bool HasRow(Type record, string id) => _rows.IsRow(id, record);

    /// <summary>The files by their paths.</summary>
    public Dictionary<string, byte[]> MakeFiles()
    {
        var files = new Dictionary<string, byte[]>();
        Add(ShippedFiles.Database, file => new ProtoDatabaseSerializer(RecordTypes.All).Serialize(file, _rows.Records));
        Add(ShippedFiles.Experiments, file =>
            file.Write(ToJson(_rows.Experiments.ToDictionary(static one => one.Experiment)))
        );
        Add(ShippedFiles.Economy, file => file.Write(ToJson(_rows.Economy)));
        Add(ShippedFiles.BackendRows, file => file.Write(Encoding.UTF8.GetBytes(BackendRows.Write(_rows.BackendRows))));
        Add(ShippedFiles.PurchaseCatalog, file => file.Write(MakePurchaseCatalog()));
        foreach (var (locale, name, package) in _texts.Packages)
            Add(ShippedFiles.TextsOf(locale, name), file => StringBinarySerializer.Serialize(file, package));
        foreach (var (path, page) in _pages.Pages)
            Add(path, file => file.Write(ToJson(page)));
        Add(ShippedFiles.Catalog, static file => file.Write(ToJson(ContentCatalog.Empty)));
        foreach (var (type, manifest) in ShippedManifests.Make(_app.DlcAppVersion, files, Themes))
        {
            Add(DLCManifestLoader.GetLocalManifestFileName(type), file =>
                QuondleDLCInitHelper.ManifestUtil.SaveToArchive(manifest, file)
            );
        }
        return files;

        void Add(string path, Action<Stream> write)
        {
            using var file = new MemoryStream();
            write(file);
            files.Add(path, file.ToArray());
        }
    }

    private IEnumerable<string> Themes =>
        from folder in Directory.EnumerateDirectories(assets).Order(StringComparer.Ordinal)
        where File.Exists(Path.Combine(folder, "theme_config.json"))
        select Path.GetFileName(folder);

    private byte[] MakePurchaseCatalog()
    {
        // Not the time of the build: the same rows make the same file.
        var changed = Directory
            .EnumerateFiles(Path.Combine(assets, "rows"), "*.xml", SearchOption.AllDirectories)
            .Select(File.GetLastWriteTimeUtc)
            .DefaultIfEmpty(DateTime.UnixEpoch)
            .Max();
        return Encoding.UTF8.GetBytes(CatalogText.Write(_rows.ForMoney, _app.PurchaseSharedKey, changed));
    }

    private static byte[] ToJson(object content) =>
        Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(content, Formatting.Indented, LexaJsonSerializer.Settings));
}

using Brisko.DLC;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>Knows in which bundle an asset lies that isn't on the device yet. Each type of content has a catalogue.</summary>
public sealed class ContentCatalogs
{
    /// <summary>Of the catalogue that ships.</summary>
    public const string MainCatalogId = "AddressablesMainContentCatalog";

    private const string TextFolder = "texts/";

    private readonly Dictionary<string, ContentCatalog> _catalogs = [];
    private Dictionary<string, string> _bundles = [];
    private HashSet<string> _bundlesWithTexts = [];

    /// <param name="address">Of an asset, as everywhere: its path without the ending.</param>
    /// <returns>The bundle's name; none for what is in no bundle.</returns>
    public string? FindBundle(string address) => _bundles.GetValueOrDefault(address);

    /// <summary>Whether the bundle brings words that are to be read beside those of the game.</summary>
    public bool HasTexts(string bundle) => _bundlesWithTexts.Contains(bundle);

    /// <exception cref="InvalidDataException">It is no catalogue.</exception>
    internal void AddOrUpdateCatalog(ManifestFile file, FileRef fileRef)
    {
        if (file.GetCatalogId() is not { Length: > 0 } id)
            throw new InvalidDataException($"Failed to find catalog id of {fileRef}");
        using var text = new StreamReader(fileRef.OpenRead());
        try
        {
            _catalogs[id] = JsonConvert.DeserializeObject<ContentCatalog>(text.ReadToEnd())
                is { Bundles: not null } read
                ? read
                : ContentCatalog.Empty;
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"Failed to update target catalog {fileRef}", e);
        }
        (_bundles, _bundlesWithTexts) = ([], []);
        foreach (var (bundle, paths) in _catalogs.Values.SelectMany(static catalog => catalog.Bundles))
        {
            foreach (var path in paths)
                _bundles[AddressOf(path)] = bundle;
            if (Array.Exists(paths, static path => path.StartsWith(TextFolder, StringComparison.Ordinal)))
                _bundlesWithTexts.Add(bundle);
        }
    }

    // Templates and their like lie in folders of their own, which addresses leave out.
    private static string AddressOf(string path)
    {
        var address = Path.ChangeExtension(path, null);
        var folder = address.Split('/')[0];
        return folder is "views" or "materials" or "clips" or "animators" or "mixers"
            ? address[(folder.Length + 1)..]
            : address;
    }
}

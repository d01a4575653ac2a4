using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Knows where the pictures are that aren't part of the game, and finds them for whoever loads them. Rows say for each
/// kind where its pictures lie; who learns of others registers them.
/// </summary>
public sealed class ExternalAssetManager
    : PersistentInjectableBase,
        IContentLocator,
        IEventSubscriber<OnCustomTilesFetchedEvent>
{
    private const long BytesPerMB = 1024 * 1024;
    private const int MostPixels = 2048 * 2048;

    private readonly IProtoDatabase _database;
    private readonly ExternalAssetDownloader _downloader;
    private readonly Uri _server;
    private readonly string _build;
    private readonly Dictionary<ExternalTextureRef, RemotePicture> _registered = [];

    /// <param name="server">What addresses of rows are relative to.</param>
    /// <param name="build">An update may bring other pictures to the same addresses there.</param>
    public ExternalAssetManager(
        IProtoDatabase database,
        FilesCache files,
        ExternalAssetDownloader downloader,
        Uri server,
        string build
    )
    {
        (_database, _downloader, _server, _build) = (database, downloader, server, build);
        // For as long as there is the stage: what managers that end later change on the screen may show other pictures.
        Content.Locators.Add(this);
        Content.Providers.Add(new ExternalTextureProvider(downloader, files, MemoryOf));
        Init();
    }

    /// <summary>
    /// For what isn't where its kind usually is, or has changed. What isn't registered is looked for at the usual place.
    /// </summary>
    /// <param name="hqxIdentifier">As the back end's data names it.</param>
    /// <param name="urlAssetName">What to look for on the network, if that isn't the identifier.</param>
    /// <param name="urlOverride">The whole address, if the data carries one.</param>
    /// <returns>Whether it can be loaded now.</returns>
    public bool RegisterAssetWithType(
        string hqxIdentifier,
        TextureAssetType type,
        int assetVersion = 1,
        string? urlAssetName = null,
        string? urlOverride = null
    )
    {
        if (DefinitionOf(type) is not { } definition)
            return false;
        if (!Uri.TryCreate(urlOverride, UriKind.Absolute, out var uri))
            uri = GetUrl(definition, urlAssetName ?? hqxIdentifier);
        if (uri is null)
            return false;
        _registered[new(hqxIdentifier, type)] = PictureAt(uri, definition, assetVersion);
        return true;
    }

    /// <inheritdoc cref="ExternalAssetDownloader.Keep"/>
    public void Keep(Uri uri, byte[] picture) => _downloader.Keep(uri, picture);

    /// <summary>The tiles may have been redrawn since they were last loaded.</summary>
    public void OnEvent(OnCustomTilesFetchedEvent eventData)
    {
        foreach (var style in eventData.FetchedTileSets)
        {
            RegisterAssetWithType(style.TilesetId, TextureAssetType.Tileset, style.AssetBundleVersion);
            RegisterAssetWithType(style.TilesetId, TextureAssetType.TilesetPaint, style.AssetBundleVersion);
            if (!string.IsNullOrEmpty(style.MeldTexture))
                RegisterAssetWithType(style.MeldTexture, TextureAssetType.TilesetMeldPattern, style.AssetBundleVersion);
        }
    }

    protected override void InitializeInternal() => Events.Add<OnCustomTilesFetchedEvent>(this);

    bool IContentLocator.Locate(object key, Type type, out IList<ContentLocation> found)
    {
        var picture = key switch
        {
            IDirectUriRef { Uri: { } uri } direct when DefinitionOf(direct.AssetType) is { } definition => PictureAt(
                uri,
                definition
            ),
            ExternalTextureRef { IsValid: true } reference => Find(reference),
            _ => null,
        };
        found = picture?.LocationAs(type, key) is { } location ? [location] : [];
        return found.Count > 0;
    }

    private RemotePicture PictureAt(Uri uri, ProtoExternalAssetTypeDefinition definition, int version = 1) =>
        new(
            uri,
            definition.TargetMemoryCache!,
            definition.AssetType == TextureAssetType.SocialPicture
                ? Profile.PictureSide * Profile.PictureSide
                : MostPixels,
            _server.IsBaseOf(uri) ? $"{version} {_build}" : $"{version}"
        );

    private RemotePicture? Find(ExternalTextureRef reference)
    {
        if (!_registered.ContainsKey(reference) && DefinitionOf(reference.AssetType)?.SupportsAdHocCreation == true)
            RegisterAssetWithType(reference.DataId!, reference.AssetType);
        return _registered.GetValueOrDefault(reference);
    }

    private ProtoExternalAssetTypeDefinition? DefinitionOf(TextureAssetType type)
    {
        var rows = _database.GetDataByType<ProtoExternalAssetTypeDefinition>().Values;
        if (rows.FirstOrDefault(row => row.AssetType == type) is { } definition)
            return definition;
        Log<ExternalAssetManager>.Error("No row says where pictures of the kind {0} are", type);
        return null;
    }

    private Uri? GetUrl(ProtoExternalAssetTypeDefinition definition, string name)
    {
        if (string.IsNullOrEmpty(definition.UrlFormat))
        {
            Log<ExternalAssetManager>.Error("Pictures of the kind {0} have no address of their own", definition.Id);
            return null;
        }
        var address = string.Format(CultureInfo.InvariantCulture, definition.UrlFormat, Uri.EscapeDataString(name));
        return new(_server, address);
    }

    private long MemoryOf(string cacheId) =>
        _database.GetDataByTypeAndId<ProtoAssetCache>(cacheId)?.CacheSizeMB * BytesPerMB ?? 0;
}

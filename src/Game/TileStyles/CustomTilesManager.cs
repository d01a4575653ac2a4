using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// Which tile styles there are, how far the player has come with each, and what he wears. The back end alone counts: here is
/// a copy, ahead of it by what the player has just put on or been given.
/// </summary>
public sealed partial class CustomTilesManager : InjectableBaseWithModel<CustomTilesManagerModel>
{
    /// <summary>The game's own tiles, which everybody has.</summary>
    public const string DefaultTilesetId = "default";

    /// <summary>A piece of whichever style out of boxes needs one.</summary>
    public const string AnyPiece = "tileset_piece";

    private static readonly CustomTileModel DefaultStyle = new() { TilesetId = DefaultTilesetId };

    private readonly ICustomTilesService _service;
    private readonly ConfigManager _config;
    private readonly GamesManager _games;
    private readonly IProtoDatabase _rows;
    private readonly IExvoManager _experiments;
    private readonly UserManager _users;
    private readonly SettingsManager _settings;
    private readonly AppInfo _appInfo;
    private readonly Func<IFeatureProgressionManager?> _progression;
    private readonly Func<ISeasonTiles?> _season;
    private readonly RepeatedRequest _catalogue;
    private readonly RepeatedRequest _userData;
    private readonly Outbox _outbox;

    /// <summary>Answers for an earlier player are thrown away.</summary>
    private long _lastFetch;

    public CustomTilesManager(
        ICustomTilesService service,
        ConfigManager config,
        LoginManager login,
        GamesManager games,
        IProtoDatabase rows,
        IExvoManager experiments,
        UserManager users,
        SettingsManager settings,
        AppInfo appInfo,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox,
        Func<IFeatureProgressionManager?> progression,
        Func<ISeasonTiles?> season
    )
    {
        (_service, _config, _games, _rows, _experiments) = (service, config, games, rows, experiments);
        (_users, _settings, _appInfo) = (users, settings, appInfo);
        (_progression, _season) = (progression, season);
        _catalogue = Own(new RepeatedRequest(isOnline, FetchStaticData));
        _userData = Own(new RepeatedRequest(isOnline, TryFetchUserData));
        _outbox = outbox;
        outbox.Follow<WornTileStyle>(this, Take);
        outbox.Follow<FavoriteTileStyle>(this, Take);
        outbox.Follow<TileStyleDisplay>(this, (_, _) => _userData.Outdate());
        Init(login, games, users, settings, outbox);
    }

    public bool IsCustomTilesExvoEnabled => IsOn(ExvoOptimizations.CustomTiles, "enabled");

    /// <summary>Whether tiles may move.</summary>
    public bool IsDeluxeTilesEnabled => IsOn(ExvoOptimizations.DeluxeTiles, "enabled");

    public bool IsDeluxeTilesSimplified => IsOn(ExvoOptimizations.DeluxeTiles, "tile_style_animations_simplified");

    public bool IsDeluxeTilesVfxEnabledByUser =>
        _settings.SettingCurrentlyEnabled(SettingsListItem.DeluxeTileAnimations);

    public bool IsDeluxeTilesGameboardVfxEnabled => IsDeluxeTilesVfxEnabledByUser && !IsDeluxeTilesSimplified;

    /// <summary>Whether it is known which there are.</summary>
    public bool HasStyles => Model.StaticData.Count > 0;

    /// <summary>The back end has said what the player has and wears.</summary>
    public bool HasUserData { get; private set; }

    /// <summary>How many of this kind the player has, and how many there are.</summary>
    public (int Owned, int All) Count(CustomTileRarity rarity)
    {
        var styles = Model.StaticData.Values.Where(style => style.Rarity.Value == rarity).ToList();
        return (styles.Count(style => IsTilesetOwned(style.TilesetId)), styles.Count);
    }

    /// <returns>None for a style that this game doesn't know.</returns>
    public CustomTileModel? GetStaticData(string? tilesetId) =>
        tilesetId == DefaultTilesetId ? DefaultStyle
        : string.IsNullOrEmpty(tilesetId) ? null
        : Model.StaticData.GetValueOrDefault(tilesetId);

    public CustomTileModel GetStaticDataOrDefault(string? tilesetId) => GetStaticData(tilesetId) ?? DefaultStyle;

    public bool TryGetUserDataForTileset(
        string tilesetId,
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out CustomTileUserDataModel? found
    ) => Model.UserData.TryGetValue(tilesetId, out found);

    /// <summary>A style is known from the moment on when somebody shows it.</summary>
    public CustomTileUserDataModel GetOrAddUserDataForTileSet(string tilesetId)
    {
        if (tilesetId == DefaultTilesetId)
            return DefaultUserData;
        if (!Model.UserData.TryGetValue(tilesetId, out var found))
            Model.UserData.Add(tilesetId, found = new() { TilesetId = tilesetId });
        if (found.CollectionTarget == 0)
            found.CollectionTarget = GetStaticDataOrDefault(tilesetId).CollectionTarget;
        return found;
    }

    /// <summary>Whether this version of the game can show the tiles move.</summary>
    public bool IsEligibleToShowDeluxeTileAs3D(string? tilesetId)
    {
        var style = GetStaticData(tilesetId);
        return CustomTileExtensions.IsDeluxeTileset(tilesetId, style)
            && (
                style?.ClientConfigs?.MinDeluxeTileClientVersion is not { } needed
                || float.TryParse(_appInfo.BuildVersion, CultureInfo.InvariantCulture, out var version)
                    && version >= needed
            );
    }

    /// <summary>Fetches all styles and what the player has of them, unless that was done a short while ago.</summary>
    public async Task FetchCustomTilesData(bool force)
    {
        var now = TimeUtils.ServerUnix();
        var freshness = _config.CurrentConfiguration.CustomTilesFetchFreshnessInterval;
        if (!force && !TimeUtils.IsLongAgo(_lastFetch, freshness, now))
            return;
        _lastFetch = now;
        await Task.WhenAll(_catalogue.Begin(), _userData.Begin());
    }

    /// <summary>After whatever may have changed it. Ends with the first attempt.</summary>
    /// <returns>Whether there is an answer.</returns>
    public Task<bool> FetchUserData() => _userData.Begin();

    protected override void InitializeAfterHydrate()
    {
        if (HasStyles)
            GameEventBus.Instance.Dispatch(new OnCustomTilesFetchedEvent(Model.StaticData.Values));
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add(new FetchedAfterOtherDevice(HubletChangedElsewhereResponse.TileStyles, _userData));
        foreach (var (game, wish) in Model.Wishes)
            _service
                .SetActiveTileset(new(wish.TilesetId, game == 0 ? null : game, nameof(CustomTilesManager)))
                .DoNotAwait(Log<CustomTilesManager>.Instance);
        if (Model.Wishes.Count > 0)
            Save();
        Model.Wishes.Clear();
        return FetchCustomTilesData(force: false);
    }

    protected override void DoLogout() => _lastFetch = 0;

    protected override void DeInitializeBeforeModelReset() => HasUserData = false;

    private bool IsOn(ExvoOptimization experiment, string variable) => _experiments.IsOn(experiment, variable);

    private async Task<bool> FetchStaticData()
    {
        var answer = await _service.FetchProtoStaticData();
        if (answer is not { IsSuccessful: true, ResponseValue.Responses: { } styles })
        {
            Log<CustomTilesManager>.Error("Failed to fetch the tile styles: {0}", answer.ErrorInfo);
            return false;
        }
        var areNew = !HasStyles;
        foreach (var style in styles)
        {
            if (!Model.StaticData.TryGetValue(style.TilesetId, out var known))
                Model.StaticData.Add(style.TilesetId, known = new() { TilesetId = style.TilesetId });
            known.Update(style);
        }
        Save();
        if (styles.Count > 0)
            GameEventBus.Instance.Dispatch(new OnCustomTilesFetchedEvent(Model.StaticData.Values));
        // What the player wears may have been known before.
        if (areNew)
            GameEventBus.Instance.Dispatch(TileStyleChangedEvent.Instance);
        return true;
    }

    private async Task<Action?> TryFetchUserData()
    {
        var answer = await _service.FetchUserData();
        if (answer is { IsSuccessful: true, ResponseValue: { } told })
            return () => HandleUserDataResponse(told);
        Log<CustomTilesManager>.Error("Failed to fetch the player's tile styles: {0}", answer.ErrorInfo);
        return null;
    }

    private void HandleUserDataResponse(CustomTilesFetchCurrentUserDataResponse told)
    {
        HasUserData = true;
        foreach (var style in told.TilesetInventory ?? [])
            if (style.TilesetId is { Length: > 0 } id)
                GetOrAddUserDataForTileSet(id).Update(style);
        var (worn, isShown) = (EquippedTilesetId, IsDisplayEnabled);
        Model.InventoryModel = new()
        {
            // What is on its way counts more.
            EquippedTilesetId = _outbox.GetOpen<WornTileStyle>().Any(static wish => wish.Game is null)
                ? worn
                : told.EquippedTilesetId,
            DisplayToggle = _outbox.GetOpen<TileStyleDisplay>().Any() ? isShown : told.DisplayToggle,
            Favorites = told.Favorites ?? [],
        };
        _settings.SetSettingEnabled(SettingsListItem.DisplayTileStyles, IsDisplayEnabled);
        Save();
        if ((worn, isShown) != (EquippedTilesetId, IsDisplayEnabled))
            GameEventBus.Instance.Dispatch(TileStyleChangedEvent.Instance);
        AnnounceCompleted();
        GameEventBus.Instance.Dispatch(TileStylesToldEvent.Instance);
    }
}

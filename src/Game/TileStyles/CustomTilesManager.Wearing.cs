using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Customisation;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What the player's tiles look like, in all games and in single ones.
public sealed partial class CustomTilesManager
{
    /// <summary>In all games that have no style of their own.</summary>
    public string? EquippedTilesetId => Model.InventoryModel.EquippedTilesetId;

    /// <summary>Whether this player's boards show styles at all, his own and those of others.</summary>
    public bool IsDisplayEnabled => Model.InventoryModel.DisplayToggle;

    /// <summary>The style of the group to which its next pieces go.</summary>
    public string? GetFavorite(string rollGroup) =>
        _outbox.GetOpen<FavoriteTileStyle>().LastOrDefault(wish => wish.RollGroup == rollGroup)?.TilesetId
        ?? Model.InventoryModel.Favorites.GetValueOrDefault(rollGroup);

    /// <summary>Where pieces for any style go first. None before the back end has told it.</summary>
    public CustomTileUserDataModel? NextToGetPieces =>
        HasUserData
            ? InProgressTilesets.FirstOrDefault(style =>
                GetStaticData(style.TilesetId) is { TileRollGroup: { Length: > 0 } group }
                && GetFavorite(group) == style.TilesetId
            )
            : null;

    /// <summary>As the player sees it.</summary>
    /// <param name="game">None for the player's tiles outside of games.</param>
    public CustomTileModel GetShownStyle(GameModel? game, bool isLocalPlayer) =>
        GetStaticDataOrDefault(
            !IsDisplayEnabled || !IsCustomTilesExvoEnabled ? DefaultTilesetId
            : isLocalPlayer ? CustomTileExtensions.GetLocalPlayerCustomTilesetId(game, EquippedTilesetId)
            : CustomTileExtensions.GetOpponentCustomTilesetId(game, DefaultTilesetId)
        );

    /// <summary>For words that somebody has played.</summary>
    /// <param name="game">That in which he did, if it is known.</param>
    public CustomTileModel GetShownStyle(GameModel? game, UserModel? player) =>
        player is null or { IsCurrentUser: true } ? GetShownStyle(game, isLocalPlayer: true)
        : player == game?.Opponent ? GetShownStyle(game, isLocalPlayer: false)
        : GetStaticDataOrDefault(
            IsDisplayEnabled && IsCustomTilesExvoEnabled ? player.CustomTilesetId : DefaultTilesetId
        );

    /// <param name="gameId">None asks for all games.</param>
    public bool IsTileEquipped(string tilesetId, long? gameId)
    {
        var game = gameId is { } id ? _games.GetGame(id) : null;
        var worn = IsDisplayEnabled
            ? CustomTileExtensions.GetLocalPlayerCustomTilesetId(game, EquippedTilesetId)
            : DefaultTilesetId;
        return tilesetId == (string.IsNullOrEmpty(worn) ? DefaultTilesetId : worn);
    }

    /// <summary>Puts a style on at once. It comes off again if the back end refuses.</summary>
    /// <returns>Ends with the first attempt to tell the back end.</returns>
    public async Task EquipCustomTileSetAsync(CustomTilesSetActiveTilesetParams wish)
    {
        if (GetStaticData(wish.TilesetId) is null || IsTileEquipped(wish.TilesetId, wish.GameId))
        {
            Log<CustomTilesManager>.Warn("{0} can't put on {1}", wish.CallerId, wish.TilesetId);
            return;
        }
        if (wish.GameId is null)
        {
            CustomTilesTaxonomy.TrackTilesetToggledInventory(false, EquippedTilesetId);
            CustomTilesTaxonomy.TrackTilesetToggledInventory(true, wish.TilesetId);
        }
        PutOn(wish.GameId, wish.TilesetId);
        MarkAsSeenTile(wish.TilesetId, CustomizationSection.Owned);
        var sending = _service.SetActiveTileset(wish);
        if (wish.TilesetId != DefaultTilesetId && !IsDisplayEnabled)
            await SetDisplayToggle(true);
        await sending;
    }

    /// <summary>Has this player's boards show styles, or the game's own tiles alone. The back end hears of it as soon as it can.</summary>
    public Task SetDisplayToggle(bool isToggled)
    {
        Model.InventoryModel.DisplayToggle = isToggled;
        Save();
        _settings.SetSettingEnabled(SettingsListItem.DisplayTileStyles, isToggled);
        GameEventBus.Instance.Dispatch(CustomTilesDisplayToggleEvent.Instance);
        GameEventBus.Instance.Dispatch(TileStyleChangedEvent.Instance);
        return _service.SetTilesDisplayToggle(isToggled);
    }

    /// <summary>Pieces for any style of the group go to this one from now on, unless the back end refuses.</summary>
    public async Task<Verdict> MarkTileAsFavorite(string tileId, string rollGroup)
    {
        var sending = _service.SetFavoriteTileset(tileId, rollGroup);
        GameEventBus.Instance.Dispatch(CustomTilesFavoriteChangedEvent.Instance);
        return (await sending).Verdict;
    }

    private void PutOn(long? gameId, string? tilesetId)
    {
        if (gameId is not { } id)
            Model.InventoryModel.EquippedTilesetId = tilesetId;
        else if (_games.GetGame(id) is { } game)
        {
            game.LocalPlayerTileset = tilesetId;
            _games.SaveAndNotifyGame(game);
        }
        Save();
        GameEventBus.Instance.Dispatch(TileStyleChangedEvent.Instance);
    }

    private void Take(WornTileStyle wish, Verdict verdict)
    {
        _userData.Outdate();
        if (verdict != Verdict.Refused)
            return;
        Log<CustomTilesManager>.Error("The back end doesn't let the player wear {0}", wish.TilesetId);
        PutOn(wish.Game, tilesetId: null);
        var look = wish.Game is { } game ? _games.ResyncGame(game) : FetchUserData();
        look.DoNotAwait(Log<CustomTilesManager>.Instance);
    }

    private void Take(FavoriteTileStyle wish, Verdict verdict)
    {
        _userData.Outdate();
        if (verdict == Verdict.Taken)
            Model.InventoryModel.Favorites[wish.RollGroup] = wish.TilesetId;
        Save();
        GameEventBus.Instance.Dispatch(CustomTilesFavoriteChangedEvent.Instance);
    }
}

/*
 * Picks the tile style that applies to a player, and turns ids into texture references and names.
 * The pickers for the local player and the opponent try the game's own choice first and then a
 * wider one, with First skipping blanks. The image methods share Find, which gives null where no
 * texture is needed. CustomTilesManager uses the pickers to learn what is shown and worn.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>Pictures and names of tile styles, and who wears which in a game.</summary>
public static class CustomTileExtensions
{
    /// <summary>
    /// Decides alone where a caller passes only an id, as OwnsDeluxeTileStyle does; the rarity
    /// counts only if the style is given too.
    /// </summary>
    private const string DeluxePrefix = "tileset_deluxe_";

    /// <summary>Its tiles move.</summary>
    public static bool IsDeluxeTileset(string? tilesetId, CustomTileModel? style = null) =>
        tilesetId?.StartsWith(DeluxePrefix, StringComparison.Ordinal) is true
        || style?.Rarity.Value == CustomTileRarity.Deluxe;

    /// <returns>None for the game's own tiles.</returns>
    public static ExternalTextureRef? GetImageAssetId(string? tilesetId) => Find(tilesetId, TextureAssetType.Tileset);

    /// <summary>Of one piece.</summary>
    public static ExternalTextureRef? GetDooberAssetId(string? tilesetId) =>
        Find(tilesetId, TextureAssetType.TilesetPaint);

    /// <returns>None for a style without a pattern.</returns>
    public static ExternalTextureRef? GetTileMeldPatternAssetId(CustomTileModel? style) =>
        Find(style?.MeldTexture, TextureAssetType.TilesetMeldPattern);

    /// <summary>
    /// Other game types get the default style for both players, whatever ids the game holds.
    /// </summary>
    public static bool GameTypeSupportsCustomTiles(GameType gameType) =>
        gameType
            is GameType.Classic
                or GameType.FastPlay
                or GameType.SoloSeries
                or GameType.WordRivals
                or GameType.VadevIdeve
                or GameType.LegendaryLadder;

    /// <summary>
    /// An empty LocalPlayerTileset with fallback "a" gives "a"; if both are empty, the default is
    /// worn. Without a game the fallback comes back unchanged, even null or empty, which
    /// IsTileEquipped allows for.
    /// </summary>
    public static string? GetLocalPlayerCustomTilesetId(GameModel? game, string? fallback) =>
        game is null ? fallback
        : !GameTypeSupportsCustomTiles(game.GameType) ? CustomTilesManager.DefaultTilesetId
        : First(game.LocalPlayerTileset, fallback) ?? CustomTilesManager.DefaultTilesetId;

    /// <summary>
    /// The fallback comes last, after what the opponent wears in general, and is returned even if
    /// null or empty.
    /// </summary>
    public static string? GetOpponentCustomTilesetId(GameModel? game, string? fallback) =>
        game is null ? fallback
        : !GameTypeSupportsCustomTiles(game.GameType) ? CustomTilesManager.DefaultTilesetId
        : First(game.OpponentTileset, game.Opponent?.CustomTilesetId) ?? fallback;

    /// <summary>In the player's language, else in English.</summary>
    public static string GetNameForTileset(this CustomTileModel style) =>
        style.NameLocalizations?.GetValueOrDefault(LocUtils.GetCurrentLanguageCode())
        ?? style.NameLocalizations?.GetValueOrDefault(LocUtils.GetEnglishLanguageCode())
        ?? WithoutName(style);

    /// <summary>Of its pieces, in the player's language.</summary>
    public static string GetDooberNameForTileset(this CustomTileModel style) =>
        style.DooberNameLocalizations?.GetValueOrDefault(LocUtils.GetCurrentLanguageCode()) ?? WithoutName(style);

    private static string? First(params ReadOnlySpan<string?> ids)
    {
        foreach (var id in ids)
            if (!string.IsNullOrEmpty(id))
                return id;
        return null;
    }

    /// <summary>
    /// The id may also be a pattern's name, from GetTileMeldPatternAssetId.
    /// </summary>
    private static ExternalTextureRef? Find(string? tilesetId, TextureAssetType type) =>
        string.IsNullOrEmpty(tilesetId) || tilesetId == CustomTilesManager.DefaultTilesetId
            ? null
            : new(tilesetId, type);

    /// <summary>
    /// The id stands in so that there is still a text to show; each such call logs an error.
    /// </summary>
    private static string WithoutName(CustomTileModel style)
    {
        Log<CustomTileModel>.Error("Failed to retrieve a name for id '{0}'.", style.TilesetId);
        return style.TilesetId;
    }
}

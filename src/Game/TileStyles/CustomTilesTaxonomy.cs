/*
 * Counts what the player does with tile styles: looking at them, putting them on, favouring and
 * completing them, and the introductions shown on the way. A method passes a path of words, from
 * the broad to the narrow, to Counters.Count and keeps nothing, so the calls need no order among
 * themselves. Whoever calls decides that something has happened; a second call is a second count.
 */
using Brisko.Core.Util;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of tile styles.</summary>
public static class CustomTilesTaxonomy
{
    /// <summary>
    /// These words are shared by several paths, so changing one moves the counts of all methods
    /// that use it to another path.
    /// </summary>
    private const string Flows = "flows";
    private const string Profiles = "profiles";
    private const string Inventory = "inventory";
    private const string Menu = "hamburger_menu";
    private const string Details = "tile_details";
    private const string Introductions = "tiles_ftue";

    public static void TrackTilesetToggledInventory(bool isToggledOn, string? tilesetId) =>
        Counters.Count(Flows, Profiles, Inventory, isToggledOn ? "turn_on" : "turn_off", tilesetId);

    public static void TrackTilesetCompleted(string tilesetId) =>
        Counters.Count("custom_tile_sets", "complete_tile_set", tilesetId);

    public static void TrackFavorite(CustomTileUserDataModel style) =>
        Counters.Count(
            Flows,
            Profiles,
            Inventory,
            "favorite",
            style.TilesetId,
            StringUtil.ToStringInvariant(style.CollectionTarget),
            style.CollectionProgress
        );

    public static void TrackSettingsButtonPressed() =>
        Counters.Count(Flows, Inventory, clazz: "settings_button", family: "clicked");

    public static void TrackInventoryViewed() => Counters.Count(Flows, "profile", Inventory, "viewed");

    /// <summary>
    /// The source takes the fifth place even when it is null, so "viewed" stays the sixth word. The
    /// style goes apart from the path, as the attribute.
    /// </summary>
    public static void TrackTileInfoDialogViewed(string tilesetId, string? featureSource) =>
        Counters.Count(Flows, Profiles, Inventory, Details, featureSource, "viewed", attribute: tilesetId);

    public static void TrackTileEquipClicked(string tilesetId, string? featureSource) =>
        Counters.Count(Flows, Profiles, Inventory, Details, featureSource, "play_now", attribute: tilesetId);

    public static void TrackTileEquipClickedGameboard(string tilesetId) =>
        Counters.Count(Flows, Menu, "tile_sets", "turn_on", tilesetId, attribute: tilesetId);

    /// <param name="before">What the player wore until now.</param>
    public static void TrackTilesetEquippedFromReward(string? before, string tilesetId)
    {
        // One change makes two counts, off and then on. With nothing worn before, the first is
        // still sent, with null for the style.
        Counters.Count(Flows, "reward_dialog", "custom_tile_sets", "turn_off", before);
        Counters.Count(Flows, "reward_dialog", "custom_tile_sets", "turn_on", tilesetId);
    }

    public static void TrackFeaturedTileFTUEShown() => Counters.Count(Flows, Introductions, "featured_tiles");

    public static void TrackPerGameFTUEShown() => Counters.Count(Flows, Introductions, "tiles_per_game");

    public static void TrackInventoryFTUEViewed() => Counters.Count(Flows, Introductions, Inventory, genus: "view");

    public static void TrackFavoritingFTUEViewed() => Counters.Count(Flows, Introductions, "favoriting", genus: "view");

    public static void TrackTileHamburgerFtue() => Counters.Count(Flows, Introductions, Menu);

    public static void TrackTileHamburgerMenu() => Counters.Count(Flows, Menu, "clicked", "tile_sets");
}

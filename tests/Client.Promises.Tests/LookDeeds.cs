/*
 * Lists the deeds that change how tiles and the profile picture look, from buying pieces to
 * putting on a style or a frame. Buying and winning a style go through the store as a player
 * would, and WinStyle carries on from OpenTilePieces. The style for one game and the frame are
 * instead given on the backend, and the steps wait until the client knows of them before they open
 * the menus.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>How the player's tiles and picture look.</summary>
internal static class LookDeeds
{
    /// <summary>
    /// The id used on the backend. On the screen the style is found by the text "Oak".
    /// </summary>
    public const string Style = "tileset_oak";
    public const string NextStyle = "tileset_candy";
    public const string Frame = "profile_frame_forest";

    public static readonly Deed[] All =
    [
        new(
            "pieces of a tile style",
            OpenTilePieces,
            Deeds.Tap("PurchaseConfirmation/Screen/Panel/Accept"),
            (Belonging.Coins, -60),
            (Belonging.TilePieces, 3)
        ),
        new(
            "a tile style put on",
            WinStyle,
            Deeds.Tap("TileStyleCompleted/Screen/Panel/PutOn"),
            (Belonging.WornTiles, 1)
        ),
        new("the next tile style", OpenStyles, static game => game.TapText("Candy"), (Belonging.NextStyle, 1)),
        new(
            "a tile style for one game",
            ChooseStyleInGame,
            static game => game.TapText("Oak"),
            (Belonging.TilesInGames, 1)
        ),
        new("a frame", ChooseFrame, Deeds.Tap("PutOn"), (Belonging.Frame, 1)),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void OpenTilePieces(TestGame game)
    {
        Deeds.Begin(game);
        // The store is opened only when the client knows which tiles the player has.
        game.Until(static () => Root.CustomTilesManager.HasUserData);
        game.Tap("StoreHomeTab");
        game.Tap("BuyWithCoins");
        game.Until(() => game.Stage.Has("PurchaseConfirmation/Screen/Panel/Accept"));
    }

    private static void WinStyle(TestGame game)
    {
        OpenTilePieces(game);
        // This is the tap that the deed for the pieces ends with. Here it is only on the way, as
        // one purchase completes a style.
        game.Tap("PurchaseConfirmation/Screen/Panel/Accept");
        game.Tap("PurchaseSuccess/Screen/Panel/Done");
        game.Until(() => game.Stage.Has("TileStyleCompleted/Screen/Panel/PutOn"));
    }

    private static void OpenStyles(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("Bar/Profile");
        game.Tap("YourThings");
        // The entry may lie further down the page, so it is scrolled to before it is tapped.
        Deeds.ScrollTo(game, "Tile styles", "MyProfile/Page");
        game.TapText("Tile styles");
        game.Tap("BegunGroup");
        game.Until(() => game.Stage.HasText("Candy"));
    }

    private static void ChooseStyleInGame(TestGame game)
    {
        game.BeginFirstGame();
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call =>
                call.Data.Run($"insert into tile_styles values ({player.Value}, {Style}, 3, {call.Unix})")
            )
            .Finish();
        // The row was written straight into the table, so the client is made to fetch its styles
        // before the menu is opened.
        var known = Root.CustomTilesManager.FetchUserData();
        game.Until(() => known.IsCompleted);
        game.Tap("Tools/More");
        game.Tap("Menu/TileStyles");
        game.Until(() => game.Stage.HasText("Oak"));
    }

    private static void ChooseFrame(TestGame game)
    {
        Deeds.Begin(game);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, Frame, "gift")).Finish();
        // No fetch is asked for here, so this waits until the client has heard of the gift by
        // itself.
        game.Until(static () => Root.EconomyManager.HasProduct(Frame));
        game.Tap("Bar/Profile");
        game.Tap("Info/Who/Frames");
        // Only chooses the frame. PutOn is left to the deed's tap.
        game.Tap("ProfileFrameCell_02");
    }
}

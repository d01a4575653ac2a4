using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class TileStylesGameTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    private static MeldedTilesController Board => GameboardViewModel.LastActiveGameboard!.MeldedTilesController!;

    private static string? Question =>
        (Root.DialogManager.DialogStack.TopDialog.Value?.ViewModel as PurchaseConfirmationDialogViewModel)?.Destination;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_buys_his_first_style_wears_it_and_takes_another_one_for_a_single_game()
    {
        _game.Open(link: "?lx_action=navigate&lx_screen=store");
        _game.Tap("Guest");
        _game.Tap("BuyWithCoins");
        _game.Tap("PurchaseConfirmation/Screen/Panel/Accept");
        _game.Tap("PurchaseSuccess/Screen/Panel/Done");
        _game.Tap("TileStyleCompleted/Screen/Panel/PutOn");
        _game.Until(() =>
            !Root.Get<Outbox>().HasSomethingToSend && Root.CustomTilesManager.EquippedTilesetId == "tileset_oak"
        );

        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        Assert.Equal("tileset_oak", Style);
        _game.Tap("Tools/More");
        _game.Tap("Menu/TileStyles");
        _game.Tap("TileStyleCell_02");
        _game.Until(() => Style == "default" && !Root.Get<Outbox>().HasSomethingToSend);
        Assert.Equal("tileset_oak", Root.CustomTilesManager.EquippedTilesetId);

        // The opponent is told the same, and the game remembers it.
        var id = Root.GameboardManager.GameSimulation!.Game.Id!.Value;
        _game.Backend.Do(call => Assert.Equal("default", TileStyles.WornIn(call, id, Root.UserManager.CurrentUserId)));
        _game.Open(link: $"?lx_action=game&lx_game_id={id}");
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        Assert.Equal("default", Style);
    }

    [Fact]
    public void Before_he_pays_for_pieces_the_player_reads_which_style_gets_them()
    {
        _game.Open(link: "?lx_action=navigate&lx_screen=store");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.CanTap("BuyWithCoins") && Root.CustomTilesManager.HasUserData);
        Root.CustomTilesManager.MarkTileAsFavorite("tileset_denim", "boxes")
            .DoNotAwait(Log<TileStylesGameTest>.Instance);
        _game.Tap("BuyWithCoins");
        _game.Until(() => Question is not null);
        Assert.Contains("“Denim”: you have 0 of 12", Question, StringComparison.Ordinal);
        _game.Tap("PurchaseConfirmation/Screen/Panel/Accept");
        _game.Until(() => _game.Stage.HasText("Denim: 3 of 12 pieces"));
    }

    [Fact]
    public void New_tiles_never_look_plain_before_they_come()
    {
        _game.Open(link: "?lx_action=navigate&lx_screen=store");
        _game.Tap("Guest");
        _game.Tap("BuyWithCoins");
        _game.Tap("PurchaseConfirmation/Screen/Panel/Accept");
        var flashes = new HashSet<string>();
        _game.Stage.Passed += () =>
            flashes.UnionWith(
                _game
                    .Stage.Describe()
                    .Split('\n')
                    .Where(static line =>
                        line.Contains("TileStyleCompleted/", StringComparison.Ordinal)
                        && line.EndsWith("  pictures/tile", StringComparison.Ordinal)
                    )
            );
        _game.Tap("PurchaseSuccess/Screen/Panel/Done");
        _game.Until(() => _game.Stage.CanTap("TileStyleCompleted/Screen/Panel/PutOn"));
        Assert.Empty(flashes);
    }

    [Fact]
    public void Who_has_no_style_hears_on_the_board_how_they_are_won()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        _game.Tap("Tools/More");
        _game.Tap("Menu/TileStyles");
        _game.Until(() => _game.Stage.HasText("Pieces of new tiles"));
    }

    [Fact]
    public void The_star_is_explained_only_on_the_page_where_styles_have_one()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var styles = Root.CustomTilesManager;
        _game.Until(() => styles.HasStyles);
        _game.Backend.Do(call =>
        {
            foreach (var thing in new[] { "tileset_plume", "tileset_piece" })
                call.Feature<Wallet>().Give(call, Root.UserManager.CurrentUserId, thing, "test");
        });
        styles.FetchUserData().DoNotAwait(Log<TileStylesGameTest>.Instance);
        _game.Until(() => !styles.HasOnlyOneTileStyles && styles.InProgressTilesets.Any());
        // Nothing is explained before.
        _game.Until(static () => Root.PopupEventsTriggersManager.IsStartOver);
        _game.Tap("Bar/Profile");
        _game.Tap("Parts/YourThings");
        _game.Until(() => _game.Stage.HasText("Your tiles live here"));
        _game.Tap("StandardDialog/Primary");
        _game.Tap("Parts/About");
        _game.Tap("Parts/YourThings");
        _game.Settle();
        _game.Stage.Run(3);
        Assert.False(_game.Stage.Has("StandardDialog"));
        Root.DialogManager.SpawnDialogWithData<CustomTilesProfileViewModel>();
        _game.Until(() => _game.Stage.HasText("Choose a favourite"));
    }

    [Fact]
    public void Tiles_that_move_do_so_while_they_are_carried_and_then_lie_still()
    {
        _game.Open();
        _game.Tap("Guest");
        var styles = Root.CustomTilesManager;
        _game.Until(() => styles.HasStyles);
        _game.Backend.Do(call =>
            call.Feature<Wallet>().Give(call, Root.UserManager.CurrentUserId, "tileset_deluxe_tide", "test")
        );
        styles.FetchUserData().DoNotAwait(Log<TileStylesGameTest>.Instance);
        _game.Until(() => styles.IsTilesetOwned("tileset_deluxe_tide"));
        Root.CustomTilesUIManager.Equip(styles.GetStaticData("tileset_deluxe_tide")!, gameId: null);
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);

        var tile = GameboardViewModel.LastActiveGameboard!.Object.Below<TileViewModel>().First();
        var stage = _game.Stage;
        _game.Until(() => stage.IsResting && tile.Background!.Color.A == 0);
        stage.Put(tile.Object.Name, finger: 1);
        stage.Move(new(30, 200), finger: 1);
        stage.Frame();
        Assert.NotEqual(Quaternion.Identity, tile.Place.LocalRotation);
        Assert.True(stage.Has("Moving/tileset_deluxe_tide/Drag"));
        stage.Lift(finger: 1);
        stage.RunUntil(() => stage.IsResting);
        Assert.Equal(Quaternion.Identity, tile.Place.LocalRotation);
        Assert.True(tile.IsTileOnBoard);
        Assert.True(stage.Has("Moving/tileset_deluxe_tide/Drop"));

        styles.SetDisplayToggle(false).DoNotAwait(Log<TileStylesGameTest>.Instance);
        _game.Until(() => Style == "default");
        Assert.Equal(Color.White, tile.Background!.Color);
        Assert.False(tile.IsUsingDeluxeTileset);
    }

    [Fact]
    public void Another_players_tiles_show_in_the_game_where_he_wears_them_unless_one_wants_none()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.CustomTilesManager.HasStyles);
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        var id = Root.GameboardManager.GameSimulation!.Game.Id!.Value;
        _game.Backend.Do(call =>
        {
            call.Data.Run($"insert into worn_tiles_in_games values ({id}, 1001, 'tileset_plume')");
            call.Feature<GameStore>().Save(call, call.Feature<GameStore>().Find(call, id)!);
        });
        _game.Open(link: $"?lx_action=game&lx_game_id={id}");
        _game.Until(() => ModelRoot.Instance is not null && OthersStyleIn(id) == "tileset_plume");

        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1002");
        _game.Until(() =>
            Root.GameboardManager.GameSimulation?.Game.Id is { } other
            && other != id
            && OthersStyleIn(other) == "default"
        );
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=game&lx_game_id={id}");
        _game.Until(() => OthersStyleIn(id) == "tileset_plume");
        Root.CustomTilesManager.SetDisplayToggle(false).DoNotAwait(Log<TileStylesGameTest>.Instance);
        _game.Until(() => OthersStyleIn(id) == "default");
    }

    [Fact]
    public void What_is_still_to_earn_leads_to_where_it_is_given()
    {
        // On a line that takes its time, one of the ways ends among the games.
        SlowLine.Steady = 0;
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.CustomTilesManager.HasStyles && Root.RewardsPassManager.HasActiveChallenge);
        _game.Until(() => Root.AchievementsManager.MaxLevel > 0 && Root.GuildsStoreUIManager.ShouldShowStore);
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Settle();
        foreach (
            var (source, place) in (IEnumerable<(string, string)>)
                [("clubs", "StoreItem/Ground"), ("season_pass", "PassLevel_35/Gold"), ("achievements", "Map/Way")]
        )
        {
            // Home would tell of it, if it opened before that.
            if (source == "achievements")
                Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
            var styles = Root.CustomTilesManager.Model.StaticData.Values.Where(one =>
                one.FeatureSource == source && Root.GetWayTo(one.TilesetId) is not null
            );
            _game.Until(styles.Any);
            _ = Root.DeepLinkManager.HandleLink($"?lx_action=navigate&lx_tileset_id={styles.First().TilesetId}");
            _game.TapText("Show me where");
            _game.Until(() => _game.Stage.Has(place));
            _game.Stage.Run(1);
            Root.DialogManager.ForceCloseAllDialogs();
            _game.Stage.Run(1);
        }
        Root.InventoryUIManager.ShowSticker(Root.InventoryUIManager.GetLimitedStickers()[0]);
        _game.TapText("Show me where");
        _game.Until(() => _game.Stage.Has("PassLevel_01/Gold"));
    }

    [Fact]
    public void A_link_to_an_own_style_says_since_when_it_is_the_players_and_puts_it_on()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Backend.Do(call =>
            call.Feature<Wallet>().Give(call, Root.UserManager.CurrentUserId, "tileset_plume", "test")
        );
        var told = Root.CustomTilesManager.FetchCustomTilesData(force: true);
        _game.Until(() => told.IsCompleted && Root.CustomTilesManager.IsTilesetOwned("tileset_plume"));
        _ = Root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_tileset_id=tileset_plume");
        _game.Until(() => _game.Stage.Has("TileStyleDialog/Screen/Panel/PutOn"));
        Assert.StartsWith(
            "Yours since",
            _game.Stage.Text("TileStyleDialog/Screen/Panel/Body"),
            StringComparison.Ordinal
        );
        _game.TapText("Play with them");
        _game.Until(() => Root.CustomTilesManager.EquippedTilesetId == "tileset_plume");
    }

    private static string? OthersStyleIn(long game) =>
        GameboardViewModel.LastActiveGameboard is { CurrentState: GameboardUIState.Idle }
        && Root.GameboardManager.GameSimulation?.Game.Id == game
            ? Board.OpponentMeldedTiles?.Tileset?.TilesetId
            : null;

    private static string? Style => Board.LocalPlayerMeldedTiles!.Tileset?.TilesetId;
}

using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class SceneForClueTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_shows_a_word_at_the_start_of_a_game_to_who_has_no_clues_left(bool isClosed)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard", PopupPriority = ["WatchToEarnVision"] },
        ]);
        _game.Until(() => Root.PowerupManager.GetRemainingUses(PowerupType.WordClue) > 0);
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1002");
        _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        _game.Stage.Run(3);
        Assert.False(_game.Stage.HasText("A clue for a video?"));

        var clues = Root.PowerupManager.GetRemainingUses(PowerupType.WordClue);
        _game.Backend.Do(call =>
            call.Feature<Wallet>()
                .Take(call, Root.UserManager.CurrentUserId, EconomyManager.StoreWordFinderProductId, clues, "test")
        );
        Root.EconomyManager.FetchCurrentUserInventory();
        _game.Until(() => Root.PowerupManager.GetRemainingUses(PowerupType.WordClue) == 0);
        var link = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        _game.Until(() => _game.Stage.HasText("A clue for a video?"));

        _game.TapText("Watch");
        _game.Until(() => _game.Stage.HasText("then I’ll show you where a word fits"));
        // Whoever leaves it finds it again at the button, which costs nothing until then.
        _game.Tap("AdScreen/Close");
        _game.Tap("AdQuestion/Stop");
        _game.Until(() => !_game.Stage.Has("AdScreen/Room"));
        _game.Tap("WordClue");
        _game.Until(() => _game.Stage.HasText("then I’ll show you where a word fits"));
        _game.Stage.Run(11);
        if (isClosed)
        {
            // Whoever closes the game in place of the scene has the clue with his next tap on the button.
            _game.Open();
            _game.Until(() =>
                ModelRoot.Instance?.AllManagersInitialized.Value == true && Root.GamesManager.ActiveGames.Any()
            );
            _game.Until(() => Root.WatchToEarnUIManager.IsOwed(WatchToEarnSurfacingPoint.WatchToEarnPowerups));
            // Nobody enters a game before he sees his games.
            _game.Tap("GamesHomeTab");
            _ = Root.GameUIManager.EnterGame(Root.GamesManager.ActiveGames.First(), "test", showChat: false);
            _game.Until(() => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
            _game.Tap("WordClue");
        }
        else
            _game.Tap("AdScreen/Close");

        _game.Until(() => Root.WordClueManager.IsWordClueHintsVisible);
        Assert.True(link.IsCompleted);
        Assert.Equal(0, Root.PowerupManager.GetRemainingUses(PowerupType.WordClue));
        Assert.False(_game.Stage.HasText("A clue for a video?"));
        Assert.False(Root.WatchToEarnUIManager.IsOwed(WatchToEarnSurfacingPoint.WatchToEarnPowerups));
    }
}

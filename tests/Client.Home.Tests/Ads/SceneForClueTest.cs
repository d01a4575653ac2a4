/*
 * Accepts the offer of a scene at the start of a game and checks that the word shown for it costs
 * none of the player's own clues. The popup order must be added before the link is handled, as
 * entering the board brings the offer.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class SceneForClueTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_scene_shows_a_word_at_the_start_of_a_game_and_leaves_the_players_clues()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("New game"));
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard", PopupPriority = ["WatchToEarnVision"] },
        ]);
        var link = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        _game.Until(() => _game.Stage.HasText("A clue for a scene?"));
        // Counted before the scene is watched, so a clue spent on the word would show as a
        // difference.
        var clues = Root.PowerupManager.GetRemainingUses(PowerupType.WordClue);

        _game.TapText("Watch");
        _game.Until(() => _game.Stage.HasText("then I show you a word"));
        _game.Stage.Run(11);
        _game.Tap("AdScreen/Close");

        _game.Until(() => Root.WordClueManager.IsWordClueHintsVisible);
        Assert.Equal(clues, Root.PowerupManager.GetRemainingUses(PowerupType.WordClue));
        Assert.True(link.IsCompleted);
        Assert.False(_game.Stage.HasText("A clue for a scene?"));
    }
}

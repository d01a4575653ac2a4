using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>A guest plays with whom the game suggests, until there is the box.</summary>
public sealed class MatchOfTheDayGameTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Six_words_bring_the_box()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.MOTDManager.IsAvailable);
        Root.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
        _game.Tap("MatchDialog/Play");
        _game.Until(() => Root.GameboardManager.GameboardState?.Simulation.Game is GameModel { IsMotd: true });
        _game.Until(() => !Root.MOTDManager.IsAvailable);
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        var boxes = 0;
        Root.Plenk.Get<BatchedTrackService>()!.EventLogged += told =>
            boxes += told.Data.GetValueOrDefault("class") is "motd_reward_moment" ? 1 : 0;
        for (var moves = 0; moves < Root.MOTDManager.UserFacingNumMovesForReward; moves++)
        {
            Assert.Null(Root.MOTDManager.UnclaimedMysteryBox);
            Assert.NotNull(_game.PlayWord(game));
        }
        _game.Until(() => _game.Stage.HasText("6 moves"));
        Assert.Equal(1, boxes);
    }
}

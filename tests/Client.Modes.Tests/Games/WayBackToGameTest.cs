using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class WayBackToGameTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_looks_at_his_goals_or_the_store_comes_back_to_the_game()
    {
        _game.BeginFirstGame();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        _game.Until(() => Root.RewardsPassManager.HasActiveChallenge);
        Root.PersonalGoalsListUIManager.ShowPersonalGoals();
        _game.TapText("Let’s go");
        GoBack();

        Root.StoreUIManager.ShowMiniStore("test", "out_of_coins", EconomyManager.StoreCoinProductId, true);
        _game.Tap("ToStore");
        _game.Until(() => _game.Stage.HasText("BEST OFFERS"));
        GoBack();
    }

    [Fact]
    public void Who_looks_at_his_goals_after_a_solo_game_comes_back_to_its_ladder()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () =>
            Root.AllManagersInitialized.Value
            && Root.GamesManager.ActiveGames.Any(static game => game.IsSoloSeries)
            && Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence is not null
        );
        _game.UntilHome();
        _ = Root.GameUIManager.EnterGame(
            Root.GamesManager.ActiveGames.First(static game => game.IsSoloSeries),
            "games_list",
            showChat: false
        );
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Tap("More");
        _game.Tap("Resign");
        _game.Tap("GiveUp");
        _game.Until(() => _game.Stage.Has("Result/Screen/Panel/ToLadder"));
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        _game.Until(() => Root.RewardsPassManager.HasActiveChallenge);
        // As the banner of a goal does that the game has reached.
        Root.PersonalGoalsListUIManager.ShowPersonalGoals();
        _game.TapText("Let’s go");
        _game.Until(() => !_game.Stage.Has("Rack"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.Has("Ladder/Screen"));
        Assert.False(_game.Stage.Has("Rack"));
    }

    [Fact]
    public void What_belongs_to_a_board_closes_with_it()
    {
        _game.BeginFirstGame();
        _game.Tap("Tools/More");
        _game.Until(() => _game.Stage.Has("Menu/Resign"));
        _ = Root.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=social");
        _game.Until(() => !_game.Stage.Has("Rack") && Root.NavigationManager.IsOnHomeScreen);
        _game.Settle();
        Assert.False(_game.Stage.Has("Menu/Resign"));
    }

    private void GoBack()
    {
        _game.Until(() => !_game.Stage.Has("Rack"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.Has("Rack") && Root.NavigationManager.CanGoBack());
    }
}

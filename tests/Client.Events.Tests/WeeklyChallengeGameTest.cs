/*
 * Follows the shared weekly goal from its card among the games to the box it brings. The goal is
 * brought within one word by moves added to the back end, and a real word on a new board completes
 * it.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>One goal a week for everybody, where players have no list of their own.</summary>
public sealed class WeeklyChallengeGameTest : IDisposable
{
    /// <summary>
    /// With the personal list switched off, the game falls back to the one goal for everybody.
    /// </summary>
    private readonly TestGame _game = new(TestContent.With(("lxo3_personal_goal_list", "enabled", "false")));

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_sees_it_among_his_games_and_a_word_brings_its_box()
    {
        _game.Open();
        _game.Tap("Guest");
        ScrollTo("Weekly challenge");
        // All but the last word was played before.
        _game.AddEarlierMoves(
            1,
            points: 9999,
            string.Join(',', Enumerable.Repeat("AT", 100)),
            tiles: 7,
            doubleLetters: 99,
            letters: new('A', 200)
        );
        _ = Root.GameUIManager.StartCreateGameFlow(new HqxId(1001), GameCreateType.DiscoverBeginner);
        _game.Until(static () => Root.GameboardManager.IsAttachedTo(GameType.Classic));
        // The word is chosen from the board as dealt, and null would mean that none could be laid.
        Assert.NotNull(_game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game));
        _game.Until(() => Root.WeeklyChallengeUIManager.UnclaimedMysteryBox is not null);
        Root.NavigationManager.NavigateTo(NavigationRoute.Games);
        ScrollTo("You’ve done it! Your box is here.");
        _game.TapText("You’ve done it! Your box is here.");
        _game.Until(() => Root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>() is not null);
        // The box has to count as claimed once its rewards are shown, so that it isn't offered
        // twice.
        _game.Until(() => Root.WeeklyChallengeUIManager.UnclaimedMysteryBox is null);
    }

    private void ScrollTo(string text) =>
        _game.Until(() =>
        {
            if (_game.Stage.HasText(text))
                return true;
            // Drags one step for each look and reports false, so the next look sees the list
            // further on.
            if (_game.Stage.CanTap("GamesPanel/Columns/List"))
                _game.Stage.Drag("GamesPanel/Columns/List", new(0, 300));
            return false;
        });
}

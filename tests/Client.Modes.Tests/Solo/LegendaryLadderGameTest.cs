using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Solo;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A guest's first run on the ladder.</summary>
public sealed class LegendaryLadderGameTest : IDisposable
{
    // A Tuesday with a ladder.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GameModel Game => (GameModel)Root.GameboardManager.GameSimulation!.Game;

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Picked_powers_help_to_reach_the_target_and_who_gives_up_sees_the_run_in_numbers()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.PlayOnLadder();
        PickAbility();
        Win(left =>
        {
            Assert.Equal(left == 1 ? "1 move left" : $"{left} moves left", _game.Stage.Text("MovesLeft/Count"));
            // It can't help before the back end knows the opponent's move.
            _game.Until(() => _game.Stage.Find("Helpers/TileBoost/Look").Get<Group>()!.Alpha == 1);
        });
        _game.Tap("Next");
        PickAbility();
        _game.Until(() => Game is { IsGameOver: false, GameData.GoalIndex: 1 } && State == GameboardUIState.Idle);
        var powers = Root.LegendaryLadderManager.AccumulatedAbilities.Count;
        Assert.InRange(powers, 2, 3);
        _game.Tap("Powers");
        _game.Until(() => _game.Stage.HasText("Your powers"));
        Assert.Equal(powers, _game.Stage.Find("Owned/Powers").Children.Count);
        _game.Tap("Ok");
        _game.Tap("More");
        _game.TapText("How it works");
        _game.TapText("Got it");

        GiveUp();
        Assert.Equal("2 / 7", _game.Stage.Text("Reached/Much"));
        Assert.Equal(
            (LadderProgress.Complete, 2),
            (Root.LegendaryLadderManager.GetLadderProgress(), Root.LegendaryLadderManager.FreeEntriesRemaining)
        );
    }

    [Fact]
    public void Who_wants_the_next_opponent_of_a_run_that_is_over_by_now_reads_what_another_one_costs()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.PlayOnLadder();
        PickAbility();
        Win();
        _game.Backend.Do(static call => call.Data.Run($"update ladder_runs set is_over = 1"));
        var look = Root.LegendaryLadderManager.FetchChallengeForUpdate();
        _game.Until(() => look.IsCompleted);
        _game.Tap("Next");
        _game.Until(() => _game.Stage.CanTap("Bottom/NewRun"));
        Assert.Equal(2, Root.LegendaryLadderManager.FreeEntriesRemaining);
    }

    [Fact]
    public void Who_follows_a_link_to_another_game_while_he_picks_a_power_gets_there()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.PlayOnLadder();
        _game.Until(() => _game.Stage.CanTapText("Take it"));
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        _game.Until(() => BoardPlay.IsIdle && Game.Opponent?.HqxId.Value == 1001);
        Assert.False(_game.Stage.HasText("Take it"));
    }

    [Fact]
    public void Who_closes_the_card_of_his_opponent_at_once_picks_a_power_and_gets_to_the_board()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.PlayOnLadder();
        _game.Until(() => _game.Stage.Has("StartOfGame"));
        _game.Stage.Run(0.5f);
        _game.Stage.Press(Key.Back);
        PickAbility();
        _game.Until(() => State == GameboardUIState.Idle && !_game.Stage.HasText("Take it"));
    }

    /// <summary>The powers, which the sign of waiting has darkened, don't get bright once more before they go.</summary>
    [Fact]
    public void Who_has_waited_for_his_power_sees_the_board_next()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.PlayOnLadder();
        _game.Until(() => _game.Stage.CanTapText("Take it"));
        _game.Settle();
        SlowLine.Steady = 0.3;
        _game.TapText("Take it");
        _game.Until(() => _game.Stage.HasText("One moment…"));
        _game.Until(() => !_game.Stage.HasText("Take it"));
        Assert.True(_game.Stage.Has("DialogVeil/Front/Dim"));
        Assert.InRange(Group.AlphaIn(_game.Stage.Find("DialogVeil/Front/Dim")), 0.5f, 1);
    }

    [Fact]
    public void Whoever_has_no_free_run_left_pays_for_the_next_one()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.PlayOnLadder();
        Begin();
        Root.LegendaryLadderUIManager.Remember(static seen => seen.HasSeenGuidedFtue = true);
        _game.Tap("Back");
        _game.Tap("LadderCell/Card/Line/Play");
        _game.Until(() => State == GameboardUIState.Idle);
        foreach (var button in (string[])["Again", "Again", "Pay"])
        {
            GiveUp(isNextPaid: button == "Pay");
            var coins = Root.EconomyManager.CoinBalance;
            _game.Tap($"RunStats/{button}");
            Begin();
            _game.Until(() => Root.EconomyManager.CoinBalance == (button == "Pay" ? coins - 20 : coins));
        }
    }

    [Fact]
    public void No_power_is_asked_for_that_was_picked_while_the_opponent_was_shown()
    {
        _game.Open();
        _game.Tap("Guest");
        // He is shown for two seconds.
        SlowLine.Steady = 0.1;
        _game.PlayOnLadder();
        var ladder = Root.LegendaryLadderManager;
        _game.Until(() => _game.Stage.Has("DialogRoot/StartOfGame") && ladder.NormalAbilityChoices is not null);
        _game.Settle();
        _game.Backend.Do(call =>
            call.Data.Run($"update ladder_levels set chosen = {ladder.NormalAbilityChoices!.Abilities[0].Id}")
        );
        var look = ladder.FetchChallengeForUpdate();
        _game.Until(() => look.IsCompleted);
        Assert.True(_game.Stage.Has("DialogRoot/StartOfGame"));
        _game.Until(() => State == GameboardUIState.Idle || _game.Stage.HasText("Take it"));
        Assert.False(_game.Stage.HasText("Take it"));
    }

    [Fact]
    public void Who_leaves_a_game_in_which_he_has_reached_the_target_reads_so_on_the_ladder()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.PlayOnLadder();
        Begin();
        Root.LegendaryLadderUIManager.Remember(static seen => seen.HasSeenGuidedFtue = true);
        var target = Game.GameData.LegendaryLadderChallengeExtraData!.TargetScore;
        while (Game.LocalPlayerScore < target)
        {
            BoardPlay.LayWord();
            _game.Tap("Tools/Play");
            _game.Until(() => State == GameboardUIState.Idle && Game.IsLocalPlayersTurn);
        }
        var left = LegendaryLadderManager.GetLocalPlayerMovesLeft(Game);
        _game.Tap("Back");
        _game.Until(() => _game.Stage.Has("LadderCell"));
        _game.Until(() => _game.Stage.HasText($"Target reached! Moves left: {left}"));
    }

    /// <param name="look">Before each move, with the number of those that are left.</param>
    private void Win(Action<int>? look = null)
    {
        for (var left = 5; left > 0; left--)
        {
            _game.Until(() => State == GameboardUIState.Idle && Game.IsLocalPlayersTurn);
            look?.Invoke(left);
            BoardPlay.LayWord();
            _game.Tap("Tools/Play");
        }
        _game.Until(() => _game.Stage.Has("Next") || _game.Stage.HasText("Continue"));
        if (_game.Stage.HasText("Continue"))
            _game.TapText("Continue");
        _game.Until(() => _game.Stage.Has("Next"));
    }

    private void Begin()
    {
        PickAbility();
        _game.Until(() => Game is { IsGameOver: false } && State == GameboardUIState.Idle);
    }

    private void GiveUp(bool isNextPaid = false)
    {
        const string Price = "Your run ends here, and your powers go with it. The next run costs 20 coins.";
        _game.Tap("More");
        _game.Tap("Resign");
        _game.Until(() => _game.Stage.HasText("Resign this game?"));
        Assert.Equal(isNextPaid, _game.Stage.HasText(Price));
        _game.Tap("GiveUp");
        _game.Until(() => _game.Stage.HasText("Your run in numbers"));
    }

    private void PickAbility()
    {
        _game.Until(() => _game.Stage.HasText("Take it"));
        _game.Tap("Card1");
        _game.TapText("Take it");
        _game.Until(() => !_game.Stage.HasText("Take it"));
    }
}

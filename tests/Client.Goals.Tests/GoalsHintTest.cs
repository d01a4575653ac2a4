/*
 * Plays a game in a whole client and checks when the board's hint about the day's goals shows up
 * and when it stays away. Each test calls Begin, which opens the client as a guest and adds the
 * popup orders that tie hints to moments at the board, and then Play, which starts a game through
 * a link. From there the stage is polled until the hint or the awaited state is there. Begin has
 * to come first, as Root reads the model of the client that is open.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class GoalsHintTest : IDisposable
{
    private const string Hint = "Today’s goals";
    private const string Goals = "lxo3_personal_goal_list";

    private readonly TestGame _game = new(
        TestContent.With(
            (Goals, "gb_reminder_tooltip_feature", "false"),
            (Goals, "gb_reminder_tooltip_deeplink", "true"),
            (Goals, "gb_reminder_tooltip_postmove", "true")
        )
    );

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_board_points_at_the_goals_after_a_move_for_one()
    {
        Begin();
        Play();
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star."));
        // A hint that came a little late would slip past a check made at once.
        _game.Stage.Run(3);
        Assert.False(_game.Stage.HasText(Hint));
        // The condition acts as well as looks: whenever it finds the player on turn without the
        // hint, it lays and plays another word, so the wait may span several moves.
        _game.Until(() =>
        {
            if (_game.Stage.HasText(Hint))
                return true;
            // Where the opponent answers at once, it waits for the next move.
            if (BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn)
            {
                _game.LayWord();
                _game.Tap("Tools/Play");
            }
            return false;
        });
    }

    [Fact]
    public void The_board_points_at_the_goals_when_the_player_goes_after_one()
    {
        Begin();
        // MarkGoalFollowed needs an entry of the day's challenge, which is null at first.
        _game.Until(() => Root.PersonalGoalsListUIManager.ActiveDailyGoalChallenge is not null);
        var day = Root.PersonalGoalsListUIManager.ActiveDailyGoalChallenge!;
        Root.PersonalGoalsListUIManager.MarkGoalFollowed(day.Progress![0]);
        Play();
        _game.Until(() => _game.Stage.HasText(Hint));
    }

    /// <summary>He plays a good word at once, and the hint about it comes while he is offered a sticker for it.</summary>
    [Fact]
    public void No_hint_lies_over_the_word_that_the_player_plays()
    {
        Begin(good: "GoalsLinkReminderTooltip");
        Play(_game.NewPlayer("Ben").Value);
        _game.Until(() => BoardPlay.IsIdle && !_game.Stage.Has("StartOfGame"));
        Root.PlayerStatsManager.GetOrAddStatsModel(Root.LoginManager.HqxId).Stats = new() { TotalMoves = 20 };
        // Followed only now that the board has been entered, which leaves the laid word as the
        // moment for the hint.
        Root.PersonalGoalsListUIManager.MarkGoalFollowed(
            Root.PersonalGoalsListUIManager.ActiveDailyGoalChallenge!.Progress![0]
        );
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Stage.Run(2);
        Assert.True(_game.Stage.Has("StickersReminderDrawer"));
        // Leaving the drawer lets the move go on, which the wait for AnimatingMove confirms.
        _game.Stage.Press(Key.Back);
        var board = GameboardViewModel.LastActiveGameboard!;
        _game.Until(() => board.CurrentState == GameboardUIState.AnimatingMove);
        // Stops at whichever comes first. Waiting for Idle alone would miss a hint that came and
        // went during the animation.
        _game.Until(() => _game.Stage.HasText(Hint) || board.CurrentState == GameboardUIState.Idle);
        Assert.False(_game.Stage.HasText(Hint));
    }

    private static void Play(long opponent = 1001) =>
        _ = Root.DeepLinkManager.HandleLink($"?lx_action=create&lx_user_id={opponent}");

    /// <param name="good">The hint when a good word lies on the board.</param>
    private void Begin(string? good = null)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // Tests leave out all hints at the board.
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard", PopupPriority = ["GoalsLinkReminderTooltip"] },
            new ProtoPopupTriggerConfig { Id = "OnAfterTurn", PopupPriority = ["GoalsMoveReminderTooltip"] },
            new ProtoPopupTriggerConfig { Id = "OnValidMovePlaced", PopupPriority = good is null ? [] : [good] },
        ]);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
    }
}

/*
 * Checks how a new player is offered opponents to start games with, from the first launch to the
 * moment a game is entered. The tests call Open, which builds the screens, starts the app, logs in
 * and asks for the games, and then wait for the third opponent to appear. From there they tap by
 * object name and read the outcome from the stage, the DialogManager, the GamesManager or
 * Entrance. Server answers can be delayed through Answers.Held, and virtual time passes only as
 * the test runs the app.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

public sealed class FirstOpponentsTest : IDisposable
{
    /// <summary>
    /// Not readonly, because Restart hands back the app to go on with. Dispose then ends whichever
    /// one is current.
    /// </summary>
    private TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddHome().AddFriends().AddGamesList().Add(static _ => new Entrance())
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_new_player_begins_a_game_with_each_opponent_that_was_chosen()
    {
        Open();
        _app.Until(() => _app.Stage.Has("StartGameOpponent_03"));
        _app.Run(1);
        // Three opponents are chosen at first, so a tap on one takes it out and leaves 2 games.
        _app.Stage.Tap("StartGameOpponent_01");
        _app.Run(1);
        Assert.StartsWith("2 games begin now.", _app.Stage.Text("StartGameDialog/Games"));
        _app.Stage.Tap("StartGameDialog/Play");

        _app.Until(() => _app.Get<GamesManager>().ActiveGames.Count() == 2);
        // Two games begin but one is entered, the one with the lowest id. Single would throw if
        // both had been entered.
        Assert.Same(_app.Get<GamesManager>().ActiveGames.MinBy(game => game.Id), _app.Get<Entrance>().Entered.Single());
    }

    [Fact]
    public void The_opponents_stay_in_sight_until_the_first_game_is_there_but_not_for_long()
    {
        Open();
        _app.Until(() => _app.Stage.Has("StartGameOpponent_03"));
        _app.Run(1);
        var answer = new TaskCompletionSource();
        // Holds back the answer that creates games, while other requests pass at once.
        _app.Answers.Held = asked => asked.RequestId == "post_games" ? answer.Task : Task.CompletedTask;
        _app.Stage.Tap("StartGameDialog/Play");
        _app.Run(0.6f);
        // The back key would ask whether he wants to begin without a game.
        _app.Stage.Press(Key.Back);
        _app.Run(0.2f);
        // About 5.8 seconds after the tap the dialog still waits, and the back key has opened no
        // question. At 11.8 seconds it must be gone although no answer came, so the time limit
        // lies between the two.
        _app.Run(5);
        Assert.True(_app.Stage.Has("StartGameDialog/Play") && !_app.Stage.Has("StartGameClose"));
        _app.Run(6);
        Assert.False(_app.Stage.Has("StartGameDialog"));
        answer.SetResult();
        _app.Until(() => _app.Get<Entrance>().Entered.Count > 0);
    }

    [Fact]
    public void Who_closes_the_game_before_it_has_begun_one_is_asked_again_and_then_no_more()
    {
        for (var start = 0; start < 2; start++)
        {
            Open();
            _app.Until(() => _app.Stage.Has("StartGameOpponent_03"));
            _app.Run(10);
            if (start > 0)
                break;
            // What the first run has stored must be sent before the restart, or the second start
            // could not know that the player was asked already.
            _app.Until(() => !_app.Get<RemoteStorageManager>().HasSomethingToSend);
            _app = _app.Restart();
        }
        _app.Stage.Tap("StartGameDialog/Play");
        _app.Until(() => _app.Get<Entrance>().Entered.Count > 0);
        _app.Until(() => _app.Get<GamesManager>().ActiveGames.Count() == 3);

        // Who has games needs no others.
        _app.Run(10);
        _app = _app.Restart();
        Open();
        _app.Run(15);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Whoever_wants_no_game_is_asked_once_more_and_then_left_alone()
    {
        Open();
        _app.Until(() => _app.Stage.Has("StartGameOpponent_03"));
        _app.Run(1);
        _app.Stage.Tap("StartGameOpponent_01");
        _app.Stage.Tap("StartGameDialog/Close");
        _app.Run(1);
        _app.Stage.Tap("StartGameClose/Back");
        _app.Run(1);
        var dialog = _app.Get<DialogManager>().DialogStack.GetDialog<NuxStartGameDialogViewModel>();
        // One opponent had been taken out, leaving 2, yet coming back from the question offers the
        // full 3 again.
        Assert.Equal(3, dialog!.Amount);
        _app.Stage.Tap("StartGameDialog/Close");
        _app.Run(1);
        _app.Stage.Tap("StartGameClose/Later");
        _app.Run(1);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Whoever_begins_his_games_on_another_device_isnt_offered_the_same_opponents_here_any_more()
    {
        Open();
        _app.Until(() => _app.Stage.Has("StartGameOpponent_03"));
        _app.Run(1);
        var hoot = _app.Get<NuxStartGameDialogUIManager>().Users[0].HqxId;
        // Creates the game through the service, past the GamesManager, as another device would.
        // The manager learns of it only through the fetch that follows, and one such game is
        // enough to close the dialog.
        _app.Wait(new GamesService(_app.Kit<IQSRService>()).CreateGame(new() { OpponentId = hoot, RandomSeed = 1 }));
        _ = _app.Get<GamesManager>().FetchGames(default);
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Whoever_logs_out_meanwhile_begins_no_further_games()
    {
        Open();
        _app.Until(() => _app.Stage.Has("StartGameOpponent_03"));
        _app.Run(1);
        var (count, answer) = (0, new TaskCompletionSource());
        _app.Answers.Held = asked =>
        {
            if (asked.RequestId != "post_games")
                return Task.CompletedTask;
            count++;
            return answer.Task;
        };
        _app.Stage.Tap("StartGameDialog/Play");
        _app.Until(() => count > 0);
        _app.Wait(_app.Get<LoginManager>().Logout());
        answer.SetResult();
        _app.Run(2);
        // Three games were wanted, but they are requested one after another. The logout comes
        // while the first is pending, so its late answer must neither send a second request nor
        // enter a game.
        Assert.Equal(1, count);
        Assert.Empty(_app.Get<Entrance>().Entered);
    }

    private void Open()
    {
        _app.ShowUIRoot();
        _ = _app.Get<ExternalAssetManager>();
        // Resolved for the effect of creating them. They have to exist before the launch event is
        // dispatched, since an event bus reaches only those who listen by then.
        _ = _app.Get<NuxStartGameDialogUIManager>();
        _ = _app.Get<BackButtonManager>();
        _ = _app.Get<PopupEventsManager>();
        _ = _app.Get<PopupEventsTriggersManager>();
        _app.Play();
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        _ = _app.Get<GamesManager>().FetchGames(default);
    }
}

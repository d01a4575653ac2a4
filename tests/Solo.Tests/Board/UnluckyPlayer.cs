/*
 * Drives a whole app through games in steps of a tenth of a second, while a seeded generator
 * decides when the device goes out and when the connection drops. A derived class calls Start
 * before it plays; Play then acts on the state of the board, lets trouble happen and skips one
 * step, until the game ends. A kill replaces App in the middle of that loop, so nothing taken from
 * the old one may be used afterwards. The draws share one generator, which means that one more or
 * one fewer changes all that follows for a seed.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Solo;

/// <summary>Plays against opponents of this device, on a bad connection and with a device that goes out at any moment.</summary>
internal abstract class UnluckyPlayer(int seed, Action<ManagerTable> addMode) : IDisposable
{
    private static readonly TimeSpan Step = TimeSpan.FromSeconds(0.1);
    /// <summary>
    /// Measured in skipped steps and not by a real clock: ten minutes are 6000 steps.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    private readonly RecordedLog _log = new(most: 20);
    /// <summary>
    /// Goes together with App.IsOnline: MeetTrouble sets both, Connect resets both, and LoseSome
    /// reads this one.
    /// </summary>
    private bool _isCut;

    public int Games { get; private set; }

    /// <summary>What has happened besides the games.</summary>
    public int Kills { get; private set; }

    /// <inheritdoc cref="Kills"/>
    public int Cuts { get; private set; }

    /// <summary>What the game shows, and what the back end has.</summary>
    public (int Shown, int Counted) Coins => (App.Get<EconomyManager>().CoinBalance, Count(Wallet.Coins));

    protected TestApp App { get; private set; } =
        new(table =>
        {
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddFeaturesBeside<PersonalGoalsListUIManager>()
                .AddThemes()
                .AddPopups()
                .AddStore();
            addMode(table);
        });

    /// <summary>One kill in so many tenths of a second.</summary>
    protected virtual int StepsToKill => 400;

    /// <summary>
    /// Belongs to the player and not to the app, so a restart goes on with the sequence instead of
    /// repeating it.
    /// </summary>
    protected Random Chance { get; } = new(seed);

    /// <summary>
    /// Set by Start when the app has logged in. Count needs it, so nothing can be counted or given
    /// before that.
    /// </summary>
    protected HqxId Player { get; private set; }

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    public void Dispose()
    {
        App.Dispose();
        _log.Dispose();
    }

    protected int Count(string product)
    {
        var counted = 0;
        // Do takes an action without a result, so the number comes out through the captured
        // variable.
        App.Backend.Do(call => counted = call.Feature<Wallet>().Count(call, Player, product));
        return counted;
    }

    /// <summary>Also after each kill.</summary>
    protected void Start()
    {
        // The mode's managers are asked for before the login, so that they exist when its answers
        // come. Connect has to come early as well: the kill may have struck during a cut, and
        // Refresh waits for answers.
        PrepareMode();
        Connect();
        Player = App.Play();
        App.ShowUIRoot();
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        Refresh();
        // Set last, so that the login and the first refresh lose nothing by chance. A restart
        // brings another app, which is why this is done on each start.
        App.Connection.NextCut = _ => LoseSome();
    }

    /// <param name="pause">The device is off meanwhile.</param>
    protected void Restart(TimeSpan pause = default)
    {
        // The clock moves before the restart, so the next app wakes at the later time. Without a
        // pause it is a plain kill.
        App.Clock.Advance(pause);
        App = App.Restart();
        Start();
    }

    /// <summary>Managers that nobody else asks for.</summary>
    protected abstract void PrepareMode();

    /// <summary>The mode's events are known.</summary>
    protected abstract bool IsKnown { get; }

    protected void Refresh()
    {
        // Runs at least once, and again for as long as the answers have not made the mode's events
        // known.
        do
        {
            Wait(App.Get<GamesManager>().FetchGames(GamePollSubType.ColdLaunch, forceRefresh: true));
            Wait(App.Get<ChallengesManager>().FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true));
            App.Skip(Step);
        } while (!IsKnown);
    }

    /// <summary>Everything has come, so that both sides can be compared.</summary>
    protected void CatchUp()
    {
        Connect();
        Refresh();
        // The continuation gives Wait a result to return. It also completes when the fetch has
        // failed, so such an error is not thrown here.
        Wait(App.Get<EconomyManager>().FetchCurrentUserInventory().ContinueWith(static _ => true));
        App.Run(1);
    }

    /// <summary>Until the result shows, or the device goes out.</summary>
    protected void Play(GameModel game)
    {
        // MeetTrouble restarts the app from inside the loop. A changed count is how the loop
        // learns that this game and its board belong to an app that is gone.
        var kills = Kills;
        Games++;
        Open(game);
        var waited = TimeSpan.Zero;
        while (kills == Kills && !HasEnded(State) && !IsLeft(game))
        {
            if (waited >= Patience)
                Assert.Fail(
                    $"The game hangs in {State} after {game.Moves.Count} moves, sent: {!game.HasPendingMove}.\n{string.Join('\n', _log.Texts)}"
                );
            waited += Step;
            // While a move is still pending no second one is made, even if the board is idle
            // again.
            if (State == GameboardUIState.Idle && game is { IsLocalPlayersTurn: true, HasPendingMove: false })
                PlayTurn();
            // The result of the last game may come late.
            if (State == GameboardUIState.Thinking)
                App.Get<DialogManager>().ForceCloseAllDialogs();
            if (State == GameboardUIState.DesperateBuy)
                AnswerOffer();
            // Comes after all that touches the board, since App may be another one afterwards.
            MeetTrouble();
            App.Skip(Step);
        }
        // The restart has already connected, and the app that runs now has not opened this board,
        // so there is nothing to close.
        if (kills != Kills)
            return;
        // Without a connection no other game could begin.
        Connect();
        App.Get<GameboardManager>().Deactivate();
        App.Get<DialogManager>().ForceCloseAllDialogs();
    }

    protected virtual bool HasEnded(GameboardUIState? state) => state == GameboardUIState.EndOfGame;

    protected virtual void PlayTurn() => PlayWord();

    protected abstract void AnswerOffer();

    /// <summary>Requests that get lost are tried again after a while.</summary>
    protected T Wait<T>(Task<T> task)
    {
        // The task gets on only while the app is stepped, so blocking on it would not do. No kill
        // is drawn here, but requests can still be lost through LoseSome.
        for (var waited = TimeSpan.Zero; !task.IsCompleted; waited += Step)
        {
            if (waited >= Patience)
                Assert.Fail($"No answer comes.\n{string.Join('\n', _log.Texts)}");
            App.Skip(Step);
        }
        // Throws the task's own exception, not one wrapped in an AggregateException.
        return task.GetAwaiter().GetResult();
    }

    protected void PlayWord()
    {
        var state = App.Get<GameboardManager>().GameboardState!;
        // Without a word to lay the turn is passed, so the game goes on either way.
        if (new Bot().FindMove(state.Simulation) is { } word)
        {
            state.LayWord(word);
            state.PlayStagedMove();
        }
        else
        {
            state.PlayPassMove();
        }
    }

    /// <summary>The first that can be. What moves in or out can't.</summary>
    protected void TapOne(params string[] names)
    {
        // The order of the names is the order of preference. If none can be tapped nothing
        // happens, and Play asks again on a later step.
        if (Array.Find(names, App.Stage.CanTap) is { } name)
            App.Stage.Tap(name);
    }

    private static bool IsLeft(GameModel game) => game.IsOutOfSync;

    private void Open(GameModel game)
    {
        var board = App.Get<GameboardManager>();
        // Without a simulation no board is activated.
        if (Wait(board.PreloadGame(game, showErrorDialogs: true)) is { } simulation)
            board.ActivateGame(simulation, new GameboardNavigationRouteParameters(game));
        App.Skip(Step);
    }

    private void MeetTrouble()
    {
        // One draw per step. With 400, a 0 kills, on average once in 40 seconds; 1 to 4 cut the
        // connection, about every 10 seconds; 5 to 59 restore it if it is cut, so a cut lasts some
        // 7 steps. Drawing 1 to 4 during a cut counts as another cut. A larger StepsToKill makes
        // all three rarer, and it must stay above 59 to keep these proportions.
        switch (Chance.Next(StepsToKill))
        {
            case 0:
                Kills++;
                Restart();
                break;
            case < 5:
                Cuts++;
                _isCut = true;
                App.IsOnline.Value = false;
                break;
            case < 60 when _isCut:
                Connect();
                break;
        }
    }

    private void Connect()
    {
        _isCut = false;
        App.IsOnline.Value = true;
    }

    /// <summary>
    /// During a cut no request gets out. Otherwise one in 60 is lost on its way, and one in 60
    /// loses its answer, so that the back end may have acted without the app hearing of it.
    /// </summary>
    private Cut LoseSome() =>
        _isCut
            ? Cut.BeforeRequest
            : Chance.Next(60) switch
            {
                0 => Cut.BeforeRequest,
                1 => Cut.BeforeAnswer,
                _ => Cut.None,
            };
}

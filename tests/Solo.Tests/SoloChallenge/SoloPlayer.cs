/*
 * Runs an app with the solo features against the test backend and plays ladder games in it as the
 * local player. The constructor returns once games are fetched and a ladder sequence is active, so
 * Sequence and Ladder can be read at once. Beat starts a game through Begin, takes five turns
 * through Answer and fetches the challenges again. Disposing of the player disposes of the app.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Solo;

/// <summary>Somebody who plays solo games without a board, and plays them well.</summary>
internal sealed class SoloPlayer : IDisposable
{
    /// <param name="more">What the test itself has in the place of later features.</param>
    public SoloPlayer(BackendContent? content = null, Action<ManagerTable>? more = null, Device? device = null)
    {
        App = new(
            table =>
            {
                // Runs first, so what a test registers is in the table before the features add
                // theirs.
                more?.Invoke(table);
                table
                    .AddAllBelowFeatures()
                    .Add(root => new AnalyticsManager(Told, root.ExvoManager, static () => default))
                    .AddFeaturesBeside<UserViewModel>()
                    .AddFeaturesBeside<GameboardViewModel>()
                    .AddFeaturesBeside<PersonalGoalsListUIManager>()
                    .AddThemes()
                    .AddPopups()
                    .AddStore()
                    .AddSoloChallenge();
            },
            content: content,
            device: device
        );
        (Solo, Screens, Games) = (
            App.Get<SoloChallengeManager>(),
            App.Get<SoloChallengeUIManager>(),
            App.Get<GamesManager>()
        );
        // The result is dropped; the call is here to have the object in place before play starts.
        App.Get<SoloChallengeNews>();
        App.Get<TileFreezeManager>();
        // Tests begin their games themselves.
        App.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.SoloChallengeAutostart, false);
        _ = App.Get<WatchToEarnUIManager>();
        App.Play();
        App.Wait(Games.FetchGames(GamePollSubType.ColdLaunch));
        App.Until(() => Solo.EarliestActiveMiniLaddersSequence is not null);
    }

    public TestApp App { get; }

    /// <summary>What was counted.</summary>
    public SilentTrackService Told { get; } = new();

    public SoloChallengeManager Solo { get; }
    public SoloChallengeUIManager Screens { get; }
    public GamesManager Games { get; }
    /// <summary>
    /// Read anew at each use, so after a fetch it may be another sequence than before.
    /// </summary>
    public SoloChallengeSequence Sequence => Solo.EarliestActiveMiniLaddersSequence!;
    public SoloChallenge Ladder => Sequence.SoloChallenges[0];

    public void Dispose() => App.Dispose();

    /// <summary>
    /// Fetches the challenges first, so that the game is made for the ladder as the server now has
    /// it. No gameboard is shown.
    /// </summary>
    public GameModel Begin(int goal)
    {
        Fetch();
        return App.Wait(Screens.CreateGame(goal, Ladder, showGameboard: false))!;
    }

    /// <summary>
    /// Takes moves 0 to 4, then resyncs, because the win is asserted on the client's own model of
    /// the game. The last fetch brings the result into the ladder.
    /// </summary>
    public void Beat(int goal)
    {
        var game = Begin(goal);
        for (var move = 0; move < 5; move++)
            Answer(game, passes: false);
        Assert.True(App.Wait(Games.ResyncGame(game.Id!.Value)));
        Assert.True(game.IsLocalPlayerWinner);
        Fetch();
    }

    /// <summary>Waits for the opponent, and plays as well as possible.</summary>
    public void Answer(GameModel game, bool passes)
    {
        // The turn alone isn't enough: the last move must also have an id above 0 before the game
        // is loaded for simulation.
        App.Until(() => game is { IsLocalPlayersTurn: true, LastMove.Id: > 0 });
        var simulation = App.Wait(App.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: false))!;
        var bot = new Bot();
        var player = game.LocalPlayer!.HqxId;
        // The seed is the same for each move, so chance doesn't make one run differ from another.
        var move = passes ? bot.PlayPass(simulation, out _) : bot.PlayTurn(simulation, player, new Random(1));
        move.UserId = player;
        Assert.True(App.Wait(App.Get<MovesManager>().SendMove(game, move, simulation.CheckAndMarkGameAsOver())));
    }

    public void Fetch() =>
        App.Wait(App.Get<ChallengesManager>().FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true));
}

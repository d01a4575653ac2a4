using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Solo;

/// <summary>Climbs a ladder on a bad connection, with a device that goes out at any moment.</summary>
internal sealed class UnluckyClimber : IDisposable
{
    private static readonly TimeSpan Step = TimeSpan.FromSeconds(0.1);
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan TicketComes = TimeSpan.FromMinutes(20);

    private readonly Random _chance;
    private readonly RecordedLog _log = new();
    private TestApp _app;
    private HqxId _player;
    private bool _isCut;

    public UnluckyClimber(int seed)
    {
        _chance = new(seed);
        _app = new TestApp(static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddThemes()
                .AddPopups()
                .AddStore()
                .AddSoloChallenge()
        );
        Start();
    }

    public int Games { get; private set; }

    /// <summary>What has happened besides the games.</summary>
    public int Kills { get; private set; }

    /// <inheritdoc cref="Kills"/>
    public int Cuts { get; private set; }

    public SoloChallengeSequence Sequence => _app.Get<SoloChallengeManager>().EarliestActiveMiniLaddersSequence!;

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    /// <summary>Beats so many opponents, as often as it takes.</summary>
    public void Climb(int opponents)
    {
        while (Sequence.LatestCompletedGoalIndex < opponents - 1)
            if (FindOrBegin() is { } game)
                Play(game);
        Connect();
        Refresh();
        Wait(_app.Get<EconomyManager>().FetchCurrentUserInventory().ContinueWith(static _ => true));
        _app.Run(1);
    }

    /// <summary>What waits to be opened, and what should.</summary>
    public (int Found, int Earned) Boxes =>
        (
            _app.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes().Count(),
            Sequence.IntervalRewards.Count(reward => reward.StarGoal <= Sequence.MasteryProgress)
                + Sequence.LatestCompletedLadderIndex
                + 1
        );

    /// <summary>What the game shows, and what the back end has.</summary>
    public (int Shown, int Counted) Coins => (_app.Get<EconomyManager>().CoinBalance, Count(Wallet.Coins));

    /// <inheritdoc cref="Coins"/>
    public (int Shown, int Counted) Boosts =>
        (
            _app.Get<PowerupManager>().GetRemainingUses(PowerupType.Tileboost),
            Count(EconomyManager.StoreTileBoostPowerupProductId)
        );

    /// <inheritdoc cref="Coins"/>
    public (int Shown, int Counted) Ice =>
        (
            _app.Get<PowerupManager>().GetRemainingUses(PowerupType.TileFreeze),
            Count(EconomyManager.StoreTileFreezeProductId)
        );

    private int Count(string product)
    {
        var counted = 0;
        _app.Backend.Do(call => counted = call.Feature<Wallet>().Count(call, _player, product));
        return counted;
    }

    private void Start()
    {
        var settings = _app.Get<SettingsManager>();
        foreach (
            var needed in (object[])
                [_app.Get<ExternalAssetManager>(), _app.Get<SoloChallengeUIManager>(), _app.Get<TileFreezeManager>()]
        )
            Assert.NotNull(needed);
        settings.SetSettingEnabled(SettingsListItem.SoloChallengeAutostart, false);
        Connect();
        _player = _app.Play();
        _app.ShowUIRoot();
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        Refresh();
        _app.Connection.NextCut = _ => LoseSome();
    }

    private void Refresh()
    {
        do
        {
            Wait(_app.Get<GamesManager>().FetchGames(GamePollSubType.ColdLaunch, forceRefresh: true));
            Wait(_app.Get<ChallengesManager>().FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true));
            _app.Skip(Step);
        } while (_app.Get<SoloChallengeManager>().EarliestActiveMiniLaddersSequence is null);
    }

    private GameModel? FindOrBegin()
    {
        Refresh();
        var solo = _app.Get<SoloChallengeManager>();
        if (solo.GetActiveGameForSequence(Sequence) is { } open)
            return open;
        var (ladder, goal) = (Sequence.LatestUnlockedLadder!, Sequence.LatestPlayableGoal!);
        if (
            !_app.Get<EnergyManager>()
                .HasEnoughEnergy(EnergyType.SoloSeriesEnergy, solo.GetEnergyCostForGoal(goal.Index, ladder))
        )
            _app.Skip(TicketComes);
        return Wait(_app.Get<SoloChallengeUIManager>().CreateGame(goal.Index, ladder, showGameboard: false));
    }

    /// <summary>Until the result shows, or the device goes out.</summary>
    private void Play(GameModel game)
    {
        var kills = Kills;
        Games++;
        Open(game);
        var waited = TimeSpan.Zero;
        while (kills == Kills && State != GameboardUIState.EndOfGame && !IsLeft(game))
        {
            Assert.True(waited < Patience, $"The game hangs in {State}.\n{string.Join('\n', _log.Texts.TakeLast(20))}");
            waited += Step;
            if (State == GameboardUIState.Idle && game is { IsLocalPlayersTurn: true, HasPendingMove: false })
                Play();
            if (State == GameboardUIState.DesperateBuy && _app.Stage.Has("Buy") && Coins.Shown >= 40)
                _app.Stage.Tap("Buy");
            MeetTrouble();
            _app.Skip(Step);
        }
        if (kills == Kills)
            _app.Get<GameboardManager>().Deactivate();
    }

    /// <summary>Requests that get lost are tried again after a while.</summary>
    private T Wait<T>(Task<T> task)
    {
        for (var waited = TimeSpan.Zero; !task.IsCompleted; waited += Step)
        {
            Assert.True(waited < Patience, $"No answer comes.\n{string.Join('\n', _log.Texts.TakeLast(20))}");
            _app.Skip(Step);
        }
        return task.GetAwaiter().GetResult();
    }

    private static bool IsLeft(GameModel game) => game.IsOutOfSync;

    private void Open(GameModel game)
    {
        var board = _app.Get<GameboardManager>();
        if (Wait(board.PreloadGame(game, showErrorDialogs: true)) is { } simulation)
            board.ActivateGame(simulation, new GameboardNavigationRouteParameters(game, "test"));
        _app.Skip(Step);
    }

    private void Play()
    {
        var boosts = _app.Get<TileBoostManager>();
        var ice = _app.Get<TileFreezeManager>();
        if (boosts.IsUsable && _chance.Next(2) == 0)
            _ = boosts.UseOrBuy();
        else if (ice.State == TileFreezeState.Usable && _chance.Next(4) == 0)
            _ = ice.Freeze(new(_chance.Next(11), _chance.Next(11)));
        else if (!_app.Get<PowerupManager>().IsPaying.Value)
            PlayWord();
    }

    private void PlayWord()
    {
        var state = _app.Get<GameboardManager>().GameboardState!;
        var moves = new GBBotMoveSelector();
        new Bot().FindPossibleMoves(state.Simulation, moves);
        var word = moves
            .Moves.Where(static move => move.TileMoves.All(static piece => !piece.Tile.IsBlankTile))
            .MaxBy(static move => move.Weight);
        foreach (var piece in word?.TileMoves ?? [])
        {
            var tile = Array.FindIndex(state.Tiles, one => one.Value.Tile?.TileBagIndex == piece.Tile.TileBagIndex);
            state.MoveTileToBoard(tile, piece.Coord, autoZoomInGameboardPos: false);
        }
        if (word is null)
            state.PlayPassMove();
        else
            state.PlayStagedMove();
    }

    private void MeetTrouble()
    {
        switch (_chance.Next(400))
        {
            case 0:
                Kills++;
                _app = _app.Restart();
                Start();
                break;
            case < 5:
                Cuts++;
                _isCut = true;
                _app.IsOnline.Value = false;
                break;
            case < 60 when _isCut:
                Connect();
                break;
        }
    }

    private void Connect()
    {
        _isCut = false;
        _app.IsOnline.Value = true;
    }

    private Cut LoseSome() =>
        _isCut
            ? Cut.BeforeRequest
            : _chance.Next(60) switch
            {
                0 => Cut.BeforeRequest,
                1 => Cut.BeforeAnswer,
                _ => Cut.None,
            };
}

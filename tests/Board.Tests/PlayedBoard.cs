using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Board;

/// <summary>A game on the board screen, against a computer player that moves when the test says so.</summary>
internal sealed partial class PlayedBoard : IDisposable
{
    private const int MostDialogs = 5;
    private const float DropSeconds = 0.2f;

    private static readonly HqxId Opponent = new(2);

    private TestApp _app;
    private readonly Bot _bot = new();
    private readonly SilentTrackService _told = new();

    /// <param name="letters">
    /// The first tiles: the player's, the opponent's, then what they draw. A letter that the bag doesn't hold any more
    /// gives a blank.
    /// </param>
    /// <param name="squares">Row by row, another board than the usual one.</param>
    /// <param name="features">What shows something there besides.</param>
    public PlayedBoard(
        string letters = "",
        LocaleCode language = LocaleCode.EN,
        Device? device = null,
        BoardBonusTileType[][]? squares = null,
        Action<ManagerTable>? features = null
    )
    {
        _app = new TestApp(
            table =>
            {
                AddManagers(table);
                features?.Invoke(table);
            },
            device: device
        );
        _app.Get<GameUIManager>();
        _app.Get<CelebratoryMomentsManager>();
        _app.Get<WordFinderManager>();
        _app.Get<SoundSystemManager>();
        _app.Until(() => _app.Get<SoundSystem>().IsStarted);
        _app.ShowUIRoot();
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        var deal = new FixedTileBagRuleData
        {
            InsertFirst = true,
            Letters = [.. letters.Select(letter => $"{letter}")],
        };
        Game.UpdateForLocalGame(
            nameof(GameCreateType.Rematch),
            id: 1,
            new CurrentUserModel(new HqxId(1), default, new UserFlavor()) { Name = "You" },
            new UserModel(Opponent, new UserFlavor()) { Name = "Maya", SupportedGameModeVersion = 1 },
            new()
            {
                GameLang = new(language),
                Board = squares is null
                    ? null
                    : new BoardLayout
                    {
                        Layout = Array.ConvertAll(squares, static row =>
                            Array.ConvertAll(row, static kind => (int)kind)
                        ),
                    },
                ExtraRules = letters == "" ? null : [new GameRuleData { FixedTileBagRule = deal }],
            },
            now: 0,
            seed: 1
        );
        Open();
        UntilIdle();
        Settle();
    }

    public TestStage Stage => _app.Stage;

    public GameModel Game { get; } = new();

    public GameboardViewModel Screen => GameboardViewModel.LastActiveGameboard!;

    public GameSimulation Simulation => Screen.Simulation!;

    public bool IsOver => Stage.Has("Again");

    private GameboardManager Manager => _app.Get<GameboardManager>();

    public T Get<T>()
        where T : class => _app.Get<T>();

    /// <summary>What lies in the rack, from left to right; a blank is a question mark.</summary>
    public string Rack =>
        LettersOf(
            from tile in Screen.GameboardState!.Tiles
            where tile.Value is { IsOnRack: true, Valid: true }
            orderby tile.Value.RackPosition
            select tile.Value.Tile
        );

    /// <summary>What the player holds by the rules, in any order.</summary>
    public string Dealt => LettersOf(Simulation.GetLocalPlayerTileRack().Tiles);

    /// <summary>Both players move without the board, until the game has so many moves.</summary>
    public void PlayAhead(int moves)
    {
        Manager.Deactivate();
        var beginner = new Bot();
        beginner.AddRule(new ScoreWithinPercentileRule(0, 20));
        while (Game.Moves.Count < moves)
        {
            var simulation = Replay();
            var player = Game.Users[simulation.UserWhoseTurnItIs].HqxId;
            AcceptedMoves.Accept(Game, beginner.PlayTurn(simulation, player, new Random(1)));
        }
        Game.LastSeenMoveIndex = moves - 1;
    }

    /// <summary>Up to the first frame.</summary>
    public void Open()
    {
        Manager.Deactivate();
        var simulation = _app.Wait(Manager.PreloadGame(Game, showErrorDialogs: true))!;
        Manager.ActivateGame(simulation, new GameboardNavigationRouteParameters(Game));
        Stage.Frame();
    }

    /// <summary>Everybody who is logged in has some.</summary>
    public void GetStickers()
    {
        _app.Play();
        _app.Until(() => _app.Get<StickersManager>().InventoryOrderedOwnedStickers.Any());
    }

    /// <summary>Knows the game already.</summary>
    public void GetExperienced() =>
        _app.Get<PlayerStatsManager>().GetOrAddStatsModel(_app.Get<LoginManager>().HqxId).Stats = new()
        {
            TotalMoves = 10,
        };

    /// <summary>Drags a tile from the rack to a square, which comes into sight first.</summary>
    public void Lay(string letter, int x, int y)
    {
        var board = Screen.Board!;
        var window = board.ScrollRect!.Box!;
        var place = window.ToLocal(board.GetWorldPositionForCoord(new(x, y)));
        if (!window.Area.Contains(new(place.X, place.Y)))
            board.ZoomOut(force: true);
        var tile = Stage.Find($"RackTiles/Tile {letter}");
        // A finger stays below the square.
        var finger = Stage.UsesTouch
            ? tile.Get<TileViewModel>()!.TouchedAim / board.BoardContainer.LocalScale.X
            : default;
        Stage.Drag($"RackTiles/{tile.Name}", "Squares", board.GetLocalPositionForCoord(new(x, y)) - finger);
        Stage.Run(DropSeconds / Clock.Scale);
    }

    /// <summary>Lays the best word there is, or passes.</summary>
    public void PlayBestMove() => PlayMove(static moves => moves[0]);

    /// <summary>Lays the word where it counts most from top to bottom.</summary>
    public void PlayDown(string word) =>
        PlayMove(moves => moves.First(move => move.Down && move.LocalizedWord == word));

    /// <summary>Lays one of the words, or passes.</summary>
    /// <param name="choose">Of all words, the best one first.</param>
    public void PlayMove(Func<IReadOnlyList<PossibleMove>, PossibleMove> choose)
    {
        var moves = _bot.FindPossibleMoves(Replay());
        if (moves.Count == 0)
        {
            Tap("More", "Pass", "Primary");
            return;
        }
        foreach (var piece in choose(moves).TileMoves)
        {
            var letter = Simulation.LocLanguage.GetLetterByIndex(piece.Tile.LetterIndex)!.Text;
            Lay(piece.Tile.IsBlankTile ? "blank" : letter, piece.X, piece.Y);
            if (!piece.Tile.IsBlankTile)
                continue;
            // The letters slide in.
            Settle();
            Tap($"Letter {letter}");
        }
        Stage.Tap("Play");
    }

    /// <summary>Lays letters of the rack as if an older game had known the word. The opponent passes.</summary>
    public void PlayOldWord(string word, int x, int y)
    {
        Manager.Deactivate();
        var (simulation, moves) = (Replay(), new AcceptedMoves());
        var rack = simulation.GetLocalPlayerTileRack().Tiles;
        var laid = new GameSimulation.NormalMove([
            .. word.Select(
                (letter, i) =>
                    new TileMove(rack.First(tile => LettersOf([tile]) == $"{letter}"), new(x + i, y), wordIndex: -1)
            ),
        ]);
        if (!laid.Apply(simulation))
            throw new InvalidOperationException($"{word} can't lie there.");
        moves.Commit(laid, simulation);
        var pass = new GameSimulation.PassMove();
        pass.Apply(simulation);
        moves.Commit(pass, simulation);
        Open();
        UntilIdle();
        Settle();
    }

    /// <summary>The opponent's move arrives.</summary>
    public void Answer(string? sticker = null)
    {
        var move = _bot.PlayTurn(Replay(), Opponent, new Random(1));
        if (sticker is not null)
            move.Data = new() { StickerIdentifier = sticker };
        AcceptedMoves.Accept(Game, move);
    }

    public void PassOpponent()
    {
        var (simulation, pass) = (Replay(), new GameSimulation.PassMove());
        pass.Apply(simulation);
        AcceptedMoves.Accept(Game, pass.CreateMoveData(simulation));
    }

    /// <summary>The opponent gives up, also when it isn't his turn.</summary>
    public void ResignOpponent() => End(Opponent, MoveTypeCode.Resign);

    /// <summary>Whoever is to move has taken too long.</summary>
    public void RunOutOfTime()
    {
        var how = Game.Moves.Count < 2 ? MoveTypeCode.Decline : MoveTypeCode.Resign;
        End(Game.IsLocalPlayersTurn ? Game.LocalPlayer!.HqxId : Opponent, how, (int)how);
    }

    /// <summary>The opponent doesn't want to play.</summary>
    public void Decline() => End(Opponent, MoveTypeCode.Decline);

    /// <param name="code">The same again when the back end does it for him.</param>
    private void End(HqxId player, MoveTypeCode how, int code = 0)
    {
        var simulation = Replay();
        AcceptedMoves.Accept(
            Game,
            new()
            {
                GameId = 1,
                UserId = player,
                BoardChecksum = simulation.BoardChecksum,
                MoveIndex = simulation.LastTurnIndex + 1,
                FromX = (int)how,
                FromY = code,
                ToX = code,
                ToY = code,
            }
        );
    }

    /// <summary>As a rule of the game has it.</summary>
    public void EndAfter(int moves)
    {
        Game.GameData.ExtraRules!.Add(new() { MoveCountGameOverRule = new() { MoveCount = moves } });
        Open();
        UntilIdle();
        Settle();
    }

    /// <summary>At five times the speed.</summary>
    public void PlayToTheEnd()
    {
        Clock.Scale = 5;
        while (!IsOver)
        {
            if (Game.IsLocalPlayersTurn)
                PlayBestMove();
            else
                Answer();
            UntilIdle();
        }
        Clock.Scale = 1;
    }

    /// <summary>No two so quickly that they are a double click, at whatever speed.</summary>
    public void Tap(params string[] names)
    {
        foreach (var name in names)
        {
            Stage.Tap(name);
            Settle(0.6 * Clock.Scale);
        }
    }

    /// <summary>Nothing lies over the board any more, nor any loose tile on it.</summary>
    public void TidyUp()
    {
        for (var i = 0; i < MostDialogs && (_app.Get<DialogManager>().HasDialogs || Screen.IsSwapping); i++)
            GoBack();
        if (Stage.Has("TakeBack"))
            Tap("TakeBack");
    }

    /// <summary>As by the key or the gesture of the device.</summary>
    public void GoBack()
    {
        _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        Settle();
    }

    /// <summary>For what the back end has to answer.</summary>
    public void Until(Func<bool> condition) => _app.Until(condition);

    /// <summary>Until the player may act, or the result shows.</summary>
    public void UntilIdle()
    {
        Stage.Run(0.1f);
        Stage.RunUntil(() => Screen.CurrentState == GameboardUIState.Idle || IsOver);
    }

    /// <summary>As if the game lay in a pocket.</summary>
    public void Skip(TimeSpan time)
    {
        _app.Skip(time);
        Settle();
    }

    public void Settle(double seconds = 0.6) => _app.Run(seconds / Clock.Scale);

    public void Dispose() => _app.Dispose();

    private void AddManagers(ManagerTable table)
    {
        table.AddAllBelowFeatures().AddFeaturesBeside<UserViewModel>().AddFeaturesBeside<GameboardViewModel>();
        table.Add(static root => new GameboardManager(
            root.Plenk.Get<IProtoDatabase>(),
            root.GamesManager,
            new AcceptedMoves(),
            root.Find<IDictionaryContent>()!,
            static () => null,
            new Random(1)
        ));
        table.Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => default));
    }

    private GameSimulation Replay()
    {
        var simulation = GameSimulationFactory.CreateSimulation(Game);
        simulation.StepToLastMove();
        return simulation;
    }

    private string LettersOf(IEnumerable<GameboardTile> tiles) =>
        string.Concat(
            tiles.Select(tile =>
                tile.IsBlankTile ? "?" : Simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)!.Text
            )
        );
}

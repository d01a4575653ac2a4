using System.Collections;
using System.Numerics;
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

internal static class BoardSamples
{
    internal const int Moves = 14;

    /// <summary>That of the picture, as far as there are words.</summary>
    private static LocaleCode Language =>
        LocUtils.GetCurrentLocaleCode() is var language && language == LocaleCode.GB ? LocaleCode.EN : language;

    [Sample]
    public static Task Game(ModelRoot root) => Enter(root);

    [Sample]
    public static Task FirstMove(ModelRoot root) => Enter(root, 0);

    /// <summary>What the film about points shows: a word on plain squares, then with a tile on a pink one.</summary>
    [Sample]
    public static async Task Points(ModelRoot root)
    {
        // All texts about it name the same word.
        var word = Language switch
        {
            LocaleCode.DE => "TORTE",
            LocaleCode.ES => "PANES",
            LocaleCode.FR => "PAINS",
            LocaleCode.IT => "PASTA",
            LocaleCode.PT => "BOLOS",
            _ => "BREAD",
        };
        _ = root.Get<SoundSystemManager>();
        await Enter(root, 0, letters: word + "TO");
        GameboardViewModel.LastActiveGameboard!.StartRoutine(LayTwice(root.GameboardManager.GameboardState!));

        IEnumerator LayTwice(GameboardState state)
        {
            yield return Wait.Seconds(1);
            // Both places are in sight then.
            GameboardViewModel.LastActiveGameboard!.Board!.ZoomIn(new(6, 7));
            yield return Wait.Seconds(1);
            yield return Lay(state, column: 4);
            state.RecallTiles(isLocalPlayerAction: true);
            yield return Wait.Seconds(1);
            yield return Lay(state, column: 3);
        }

        IEnumerator Lay(GameboardState state, int column)
        {
            for (var letter = 0; letter < word.Length; letter++)
            {
                state.MoveTileToBoard(letter, new(column + letter, 7), autoZoomInGameboardPos: false);
                yield return Wait.Seconds(0.2f);
                root.SoundSystem.OnAudioEvent("tileDrop");
                yield return Wait.Seconds(0.25f);
            }
            yield return Wait.Seconds(1.6f);
        }
    }

    /// <summary>Each player has a style of his own.</summary>
    [Sample]
    public static Task TileStyles(ModelRoot root) => Wear(root, "tileset_plume", "tileset_candy");

    [Sample]
    public static Task OakAndHoney(ModelRoot root) => Wear(root, "tileset_oak", "tileset_honey");

    [Sample]
    public static Task DenimAndMaple(ModelRoot root) => Wear(root, "tileset_denim", "tileset_maple");

    [Sample]
    public static Task FrostAndIvy(ModelRoot root) => Wear(root, "tileset_frost", "tileset_ivy");

    [Sample]
    public static Task PaperAndStone(ModelRoot root) => Wear(root, "tileset_paper", "tileset_stone");

    [Sample]
    public static Task WaveAndCoral(ModelRoot root) => Wear(root, "tileset_wave", "tileset_coral");

    [Sample]
    public static Task CometAndMoon(ModelRoot root) => Wear(root, "tileset_comet", "tileset_moon");

    /// <summary>Tiles that move.</summary>
    [Sample]
    public static Task Tide(ModelRoot root) => Wear(root, "tileset_deluxe_tide", "tileset_deluxe_aurora");

    [Sample]
    public static Task Aurora(ModelRoot root) => Wear(root, "tileset_deluxe_aurora", "tileset_deluxe_tide");

    /// <summary>On the small board, where time counts.</summary>
    [Sample]
    public static Task ShortGame(ModelRoot root) => Enter(root, createType: "FastAutoBot");

    [Sample]
    public static async Task ShortGameInfo(ModelRoot root)
    {
        await ShortGame(root);
        root.FastPlayUIManager.ShowToaster();
    }

    /// <summary>With an object for each square, as small machines may like it better.</summary>
    [Sample]
    public static Task SeparateSquares(ModelRoot root) => Enter(root, isMelded: false);

    [Sample]
    public static Task Result(ModelRoot root) => End(root, Moves);

    /// <summary>Nobody has laid one.</summary>
    [Sample]
    public static Task ResultWithoutWords(ModelRoot root) => End(root, moves: 0);

    /// <summary>The invitation was refused.</summary>
    [Sample]
    public static Task ResultOfRefusal(ModelRoot root) => EndEarly(root, MoveTypeCode.Decline, moves: 1);

    /// <summary>Nobody plays a word any more.</summary>
    [Sample]
    public static async Task ResultOfPasses(ModelRoot root)
    {
        await Enter(root);
        var game = root.GameboardManager.GameSimulation!;
        while (!game.CheckAndMarkGameAsOver())
            ((GameModel)game.Game).AddMove(new Bot().PlayPass(game, out _));
        await ShowEnd(root, game);
    }

    [Sample]
    public static Task ResultOfResignation(ModelRoot root) => EndEarly(root, MoveTypeCode.Resign, Moves);

    /// <summary>The opponent has let it pass.</summary>
    [Sample]
    public static Task ResultOfTimeOut(ModelRoot root) =>
        EndEarly(root, MoveTypeCode.Resign, Moves, (int)MoveTypeCode.Resign);

    /// <summary>With what the tiles left over brought.</summary>
    [Sample]
    public static async Task ResultStats(ModelRoot root)
    {
        await Enter(root, moves: 100);
        root.DialogManager.SpawnDialogWithData<EndOfGameStatsViewModel>(
            GamePlayerStats.Of(root.GameboardManager.GameSimulation!)
        );
    }

    [Sample]
    public static void StartOfGame(ModelRoot root) => root.GameUIManager.OpenStartOfGame(NewGame(isInvited: false));

    [Sample]
    public static void Invitation(ModelRoot root) => root.GameUIManager.OpenStartOfGame(NewGame(isInvited: true));

    [Sample]
    public static void InvitationToShortGame(ModelRoot root) =>
        root.GameUIManager.OpenStartOfGame(NewGame(isInvited: true, "FastAutoBot"));

    [Sample]
    public static void InvitationInOtherLanguage(ModelRoot root)
    {
        var game = NewGame(isInvited: true, nameof(GameCreateType.AutostartFriends));
        game.GameData.GameLang = new(LocaleCode.PT);
        root.GameUIManager.OpenStartOfGame(game);
    }

    [Sample]
    public static void OldFriend(ModelRoot root)
    {
        var game = NewGame(isInvited: false, nameof(GameCreateType.AutostartFriends));
        game.Id = -1;
        root.GameUIManager.OpenStartOfGame(game);
    }

    [Sample]
    public static async Task Letters(ModelRoot root)
    {
        await Enter(root);
        var state = root.GameboardManager.GameboardState!;
        root.DialogManager.SpawnDialogWithData<BlankTileSelectorViewModel>(
            null,
            [state, state.Simulation.LocLanguage, 0]
        );
    }

    [Sample]
    public static async Task TileBag(ModelRoot root)
    {
        await Enter(root);
        root.DialogManager.SpawnDialogWithData<TileBagViewModel>(null, [root.GameboardManager.GameboardState]);
    }

    [Sample]
    public static async Task Menu(ModelRoot root)
    {
        await Enter(root);
        root.DialogManager.SpawnDialogWithData<GameboardMenuViewModel>(GameboardViewModel.LastActiveGameboard, []);
    }

    [Sample]
    public static async Task Stickers(ModelRoot root)
    {
        await Enter(root);
        LayWord(root.GameboardManager.GameboardState!);
        GameboardViewModel.LastActiveGameboard!.OnStickersButtonClicked();
    }

    [Sample]
    public static async Task StickersHint(ModelRoot root)
    {
        await Enter(root);
        root.StickersUIManager.ShowFtue();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task StickersWithoutWord(ModelRoot root)
    {
        await Enter(root);
        GameboardViewModel.LastActiveGameboard!.OnStickersButtonClicked();
    }

    [Sample]
    public static async Task StickersReminder(ModelRoot root)
    {
        await Enter(root);
        root.DialogManager.SpawnDialogWithData<StickersReminderDrawerViewModel>(
            GameboardViewModel.LastActiveGameboard,
            [root.GameboardManager.GameboardState]
        );
    }

    /// <summary>The player has chosen one for his word.</summary>
    [Sample]
    public static async Task StickerOnWord(ModelRoot root)
    {
        await Enter(root);
        LayWord(root.GameboardManager.GameboardState!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        root.StickersManager.AttachStickerToMove(root.StickersManager.GetStickerModel("sticker_party_popper")!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(3));
    }

    /// <summary>On its way from the opponent to the word.</summary>
    [Sample]
    public static async Task StickerComes(ModelRoot root)
    {
        await Enter(root);
        root.DialogManager.SpawnDialogWithData<StickerDialogViewModel>(
            StickerAnimation.Opponent,
            root.StickersManager.GetStickerModel("sticker_turtle")!,
            new Vector3(Display.Width, Display.Height, 0) / 2
        );
    }

    [Sample]
    public static async Task Celebration(ModelRoot root)
    {
        await root.CelebratoryMomentsManager.WhenInitialized;
        await Enter(root);
        var state = root.GameboardManager.GameboardState!;
        LayWord(state);
        state.PlayStagedMove();
    }

    [Sample]
    public static async Task Swap(ModelRoot root)
    {
        await Enter(root);
        var board = GameboardViewModel.LastActiveGameboard!;
        board.ShowSwapRack(SwapRackKind.Swap);
        board.SwapRack!.Toggle(2);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static Task HintOfTiles(ModelRoot root) => ShowHint(root, NuxUIManager.SpellAWord);

    [Sample]
    public static async Task HintOfStar(ModelRoot root)
    {
        await ShowHint(root, NuxUIManager.SpellAWord);
        root.ActiveTooltipManager.OnBackButton();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.6));
    }

    [Sample]
    public static Task HintOfColouredSquares(ModelRoot root) => ShowHint(root, NuxUIManager.BonusTiles, hasWord: true);

    [Sample]
    public static Task HintOfPoints(ModelRoot root) => ShowHint(root, NuxUIManager.LetterTile, hasWord: true);

    [Sample]
    public static Task HintWhileWaiting(ModelRoot root) => ShowHint(root, NuxUIManager.WhileWaiting, moves: 1);

    [Sample]
    public static void ColouredSquares(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<NuxBonusTileViewModel>();

    /// <param name="hasWord">The player has just laid it.</param>
    private static async Task ShowHint(ModelRoot root, string key, bool hasWord = false, int moves = 0)
    {
        await root.ActiveTooltipManager.WhenInitialized;
        await Enter(root, moves);
        if (hasWord)
            LayWord(root.GameboardManager.GameboardState!);
        NuxUIManager.Show(key);
        // The tiles are dealt first.
        while (!root.ActiveTooltipManager.HasSceneAnActiveTooltip())
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.7));
    }

    /// <summary>With the helpers and stickers that everybody has.</summary>
    internal static async Task Enter(
        ModelRoot root,
        int moves = Moves,
        bool isMelded = true,
        string createType = nameof(GameCreateType.Rematch),
        string letters = ""
    )
    {
        await Task.WhenAll(root.EconomyManager.WhenInitialized, root.RemoteStorageManager.WhenInitialized);
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await Task.WhenAll(
            root.WordClueManager.WhenInitialized,
            root.WordRadarManager.WhenInitialized,
            root.HindSightManager.WhenInitialized,
            root.WordStrengthManager.WhenInitialized
        );
        Open(root, moves, isMelded, createType, letters);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    internal static void LayWord(GameboardState state) =>
        state.LayWord(new Bot().FindPossibleMoves(state.Simulation)[0]);

    private static async Task End(ModelRoot root, int moves)
    {
        await Enter(root, moves);
        await ShowEnd(root, root.GameboardManager.GameSimulation!);
    }

    private static Task ShowEnd(ModelRoot root, GameSimulation game)
    {
        root.GameUIManager.OpenEndOfGame(game);
        // The points are counted first.
        return TaskUtil.Delay(TimeSpan.FromSeconds(4));
    }

    /// <summary>The opponent plays no further.</summary>
    /// <param name="code">The same again when the back end does it for him.</param>
    private static async Task EndEarly(ModelRoot root, MoveTypeCode how, int moves, int code = 0)
    {
        await Enter(root, moves);
        var game = (GameModel)root.GameboardManager.GameSimulation!.Game;
        game.AddMove(
            new()
            {
                UserId = game.Opponent!.HqxId,
                MoveIndex = moves,
                FromX = (int)how,
                FromY = code,
                ToX = code,
                ToY = code,
            }
        );
        var simulation = GameSimulationFactory.CreateSimulation(game);
        simulation.StepToLastMove();
        await ShowEnd(root, simulation);
    }

    /// <summary>A game that two computer players have begun. It goes the same way every time.</summary>
    private static void Open(ModelRoot root, int moves, bool isMelded, string createType, string letters)
    {
        GameboardState.BoardMeldingEnabled = isMelded;
        var words = root.Get<DictionaryFolder>();
#pragma warning disable RS0030 // A picture has to wait for the words.
        Task.Run(() => LocDictionaryCache.Prefetch(Language, LocDictionary.FullWordList, words)).Wait();
#pragma warning restore RS0030
        var game = NewGame(isInvited: false, createType, letters);
        var simulation = GameSimulationFactory.CreateSimulation(game);
        simulation.StepToLastMove();
        var random = new Random(1);
        for (var i = 0; i < moves && !simulation.CheckAndMarkGameAsOver(); i++)
        {
            var bot = new Bot();
            bot.AddRule(new ScoreWithinPercentileRule(50, 80));
            game.AddMove(bot.PlayTurn(simulation, game.Users[simulation.UserWhoseTurnItIs].HqxId, random));
        }
        game.LastSeenMoveIndex = game.Moves.Count - 1;
        root.GameboardManager.ActivateGame(simulation, new GameboardNavigationRouteParameters(game));
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
    }

    /// <param name="letters">The player's first ones, if they matter.</param>
    private static GameModel NewGame(
        bool isInvited,
        string createType = nameof(GameCreateType.Rematch),
        string letters = ""
    )
    {
        var game = new GameModel();
        game.UpdateForLocalGame(
            createType,
            id: 1,
            new CurrentUserModel(new HqxId(1), default, new UserFlavor()) { Name = "You" },
            new UserModel(new HqxId(2), new UserFlavor()) { Name = "Maya", SupportedGameModeVersion = 1 },
            new()
            {
                GameLang = new(Language),
                ExtraRules =
                    letters == ""
                        ? null
                        :
                        [
                            new()
                            {
                                FixedTileBagRule = new()
                                {
                                    InsertFirst = true,
                                    Letters = [.. letters.Select(static letter => $"{letter}")],
                                },
                            },
                        ],
            },
            now: 0,
            seed: 5
        );
        if (isInvited)
            game.CreatedByUserId = new HqxId(2);
        return game;
    }

    private static async Task Wear(ModelRoot root, string ownStyle, string opponentsStyle)
    {
        await Enter(root);
        await root.CustomTilesManager.FetchCustomTilesData(force: true);
        var game = (GameModel)root.GameboardManager.GameSimulation!.Game;
        (game.LocalPlayerTileset, game.OpponentTileset) = (ownStyle, opponentsStyle);
        GameEventBus.Instance.Dispatch(TileStyleChangedEvent.Instance);
        LayWord(root.GameboardManager.GameboardState!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }
}

using Brisko.Core.Tasks;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Words;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Board;

internal static class BoardSamples
{
    private const int Moves = 14;

    [Sample]
    public static void Game(ModelRoot root) => Open(root, Moves);

    [Sample]
    public static void FirstMove(ModelRoot root) => Open(root, 0);

    [Sample]
    public static void Result(ModelRoot root)
    {
        Open(root, Moves);
        root.GameUIManager.OpenEndOfGame(root.GameboardManager.GameSimulation!);
    }

    [Sample]
    public static Task StartOfGame(ModelRoot root) => Meet(root, isInvited: false);

    [Sample]
    public static Task Invitation(ModelRoot root) => Meet(root, isInvited: true);

    [Sample]
    public static void Letters(ModelRoot root)
    {
        Open(root, Moves);
        var state = root.GameboardManager.GameboardState!;
        root.DialogManager.SpawnDialogWithData<BlankTileSelectorViewModel>(
            null,
            [state, state.Simulation.LocLanguage, 0]
        );
    }

    [Sample]
    public static void TileBag(ModelRoot root)
    {
        Open(root, Moves);
        root.DialogManager.SpawnDialogWithData<TileBagViewModel>(null, [root.GameboardManager.GameboardState]);
    }

    [Sample]
    public static void Menu(ModelRoot root)
    {
        Open(root, Moves);
        root.DialogManager.SpawnDialogWithData<GameboardMenuViewModel>(GameboardViewModel.LastActiveGameboard, []);
    }

    /// <summary>A game that two computer players have begun. It goes the same way every time.</summary>
    private static void Open(ModelRoot root, int moves)
    {
#pragma warning disable RS0030 // A picture has to wait for the words.
        Task.Run(() =>
                LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, root.Get<DictionaryFolder>())
            )
            .Wait();
#pragma warning restore RS0030
        var game = NewGame(isInvited: false);
        var simulation = GameSimulationFactory.CreateSimulation(game);
        simulation.StepToLastMove();
        var random = new Random(1);
        for (var i = 0; i < moves; i++)
        {
            var bot = new Bot();
            bot.AddRule(new ScoreWithinPercentileRule(50, 80));
            game.AddMove(bot.PlayTurn(simulation, game.Users[simulation.UserWhoseTurnItIs].HqxId, random));
        }
        game.LastSeenMoveIndex = moves - 1;
        root.GameboardManager.ActivateGame(simulation, new GameboardNavigationRouteParameters(game, "sample"));
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
    }

    private static Task Meet(ModelRoot root, bool isInvited)
    {
        root.GameUIManager.EnterGame(NewGame(isInvited), "sample");
        // Both players have come by then.
        return TaskUtil.Delay(TimeSpan.FromSeconds(2));
    }

    private static GameModel NewGame(bool isInvited)
    {
        var game = new GameModel();
        game.UpdateForLocalGame(
            nameof(GameCreateType.Rematch),
            id: 1,
            new CurrentUserModel(new HqxId(1), default, new UserFlavor()) { Name = "You" },
            new UserModel(new HqxId(2), new UserFlavor()) { Name = "Maya" },
            new() { GameLang = new(LocaleCode.EN) },
            now: 0,
            seed: 5
        );
        if (isInvited)
            game.CreatedByUserId = new HqxId(2);
        return game;
    }
}

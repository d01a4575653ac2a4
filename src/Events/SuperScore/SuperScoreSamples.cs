using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Events;

internal static class SuperScoreSamples
{
    [Sample]
    public static Task Game(ModelRoot root) => Enter(root, moves: 5);

    /// <summary>The player's first game.</summary>
    [Sample]
    public static async Task Hint(ModelRoot root)
    {
        await Enter(root, moves: 4);
        GameEventBus.Instance.Dispatch(SuperScoreIntroducedEvent.Instance);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>Two for some moves, beside one that is better for good.</summary>
    [Sample]
    public static Task HotTiles(ModelRoot root) => Enter(root, moves: 4, prepare: HeatTiles);

    /// <summary>The first that a surprise has made better for good.</summary>
    [Sample]
    public static async Task Powerhouse(ModelRoot root)
    {
        await Enter(root, moves: 4, prepare: static simulation =>
        {
            HeatTiles(simulation);
            var game = (GameModel)simulation.Game;
            game.Moves.FindLast(move => move?.UserId == game.LocalPlayer!.HqxId)!.Data = new()
            {
                VadevIdeveData = new() { MysteryRollData = [new(0, 0, BoardBonusTileType.BoardBonusPowerfulTile)] },
            };
        });
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static void LastMove(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<VadevIdeveLastTurnDialogViewModel>();

    [Sample]
    public static async Task Result(ModelRoot root)
    {
        await Enter(root, moves: 20);
        root.GameUIManager.OpenEndOfGame(root.GameboardManager.GameSimulation!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(4));
    }

    /// <summary>A classic game leads to one of these.</summary>
    [Sample]
    public static async Task ResultElsewhere(ModelRoot root)
    {
        await Enter(root, moves: 20, GameType.Classic);
        await root.VadevIdeveManager.WhenEventsKnown;
        root.GameUIManager.OpenEndOfGame(root.GameboardManager.GameSimulation!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(4));
    }

    [Sample]
    public static async Task Opponents(ModelRoot root)
    {
        _ = root.VadevIdeveManager;
        await EventTabSamples.LogIn(root);
        await root.DiscoverManager.WhenReady;
        root.DialogManager.SpawnDialogWithData<VadevIdeveStartGameDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Flash(ModelRoot root)
    {
        await Enter(root, moves: 1);
        root.DialogManager.SpawnDialogWithData<SuperAbilityFlashViewModel>(System.Numerics.Vector3.Zero);
    }

    [Sample]
    public static async Task FlashInfo(ModelRoot root)
    {
        await Enter(root, moves: 1);
        root.DialogManager.SpawnDialogWithData<SuperAbilityDialogViewModel>();
    }

    [Sample]
    public static void Surprises(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<MysteryTileInformationViewModel>();

    [Sample]
    public static async Task Surprise(ModelRoot root)
    {
        root.DialogManager.SpawnDialogWithData<MysteryTileRollingViewModel>(
            root.VadevIdeveUIManager.Surprises.First(),
            System.Numerics.Vector3.Zero
        );
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.4));
    }

    [Sample]
    public static async Task Hub(ModelRoot root)
    {
        _ = root.VadevIdeveUIManager;
        await EventTabSamples.LogIn(root);
        await root.VadevIdeveManager.WhenEventsKnown;
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        root.VadevIdeveUIManager.OpenHub("sample");
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Start(ModelRoot root)
    {
        _ = root.VadevIdeveUIManager;
        await EventTabSamples.LogIn(root);
        await root.VadevIdeveManager.WhenEventsKnown;
        root.DialogManager.SpawnDialogWithData<VadevIdeveEventStartDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    private static void HeatTiles(GameSimulation simulation)
    {
        var rack = simulation.GetLocalPlayerTileRack().Tiles;
        foreach (var tile in rack.Take(2))
            (tile.LimitedBoostPoints, tile.FireTileBoostStep) = (3, 3);
        rack[2].BoostPoints = 5;
    }

    private static async Task Enter(
        ModelRoot root,
        int moves,
        GameType gameType = GameType.VadevIdeve,
        Action<GameSimulation>? prepare = null
    )
    {
        _ = root.VadevIdeveUIManager;
        await EventTabSamples.LogIn(root);
        var game = (
            await root.GamesManager.CreateStandardGame(
                new HqxId(1001),
                gameType == GameType.VadevIdeve ? GameCreateType.VadevIdeveRecommendation : GameCreateType.Discover,
                gameType
            )
        )!;
        for (var move = 0; move < moves; move++)
        {
            var simulation = (await root.GameboardManager.PreloadGame(game, showErrorDialogs: false))!;
            var player = game.Users[move % 2].HqxId;
            var word = new Bot().PlayTurn(simulation, player, new Random(move));
            (word.UserId, word.Id) = (player, move + 1);
            game.AddMove(word);
        }
        game.LastSeenMoveIndex = game.Moves.Count - 1;
        var table = (await root.GameboardManager.PreloadGame(game, showErrorDialogs: false))!;
        prepare?.Invoke(table);
        root.GameboardManager.ActivateGame(table, new GameboardNavigationRouteParameters(game));
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }
}

using Lexaloo.Common.Time;
using Lexaloo.Goals;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

internal static class SoloBoardSamples
{
    [Sample]
    public static Task Game(ModelRoot root) => Enter(root, moves: 2);

    /// <summary>The star has risen, and its first rays meet the tiles.</summary>
    [Sample]
    public static async Task TileBoost(ModelRoot root)
    {
        await Enter(root, moves: 2);
        GameboardViewModel.LastActiveGameboard!.Object.Below<TileBoostButtonViewModel>().Single().OnFtueCtaPressed();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.8));
    }

    [Sample]
    public static async Task TileBoosted(ModelRoot root)
    {
        await TileBoost(root);
        await TaskUtil.Delay(TimeSpan.FromSeconds(2));
    }

    /// <summary>The player chooses squares for the first time.</summary>
    [Sample]
    public static async Task TileFreeze(ModelRoot root)
    {
        _ = root.TileFreezeManager;
        await Enter(root, moves: 2);
        // About the stars.
        root.Get<ActiveTooltipManager>().OnBackButton();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        GameboardViewModel.LastActiveGameboard!.Object.Below<TileFreezeButtonViewModel>().Single().OnFtueCtaPressed();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task Thinking(ModelRoot root)
    {
        await Enter(root, moves: 1);
        root.GameboardManager.GameboardState!.PlayPassMove();
        await TaskUtil.Delay(TimeSpan.FromSeconds(2));
    }

    [Sample]
    public static async Task StartOfGame(ModelRoot root) =>
        root.GameUIManager.OpenStartOfGame(await Begin(root, moves: 0));

    [Sample]
    public static async Task GivingUp(ModelRoot root)
    {
        await Enter(root, moves: 2);
        GameboardViewModel.LastActiveGameboard!.OnResignClicked();
    }

    /// <summary>The player has passed five times.</summary>
    [Sample]
    public static async Task OneMoreMove(ModelRoot root)
    {
        await Enter(root, moves: 5, isLosing: true);
        await TaskUtil.Delay(TimeSpan.FromSeconds(3));
    }

    /// <summary>The larger season pass pays for the move.</summary>
    [Sample]
    public static Task FreeMove(ModelRoot root) => OfferWithPass(root, hasPass: true, moves: 1);

    [Sample]
    public static Task NextFreeMove(ModelRoot root) => OfferWithPass(root, hasPass: true, moves: 0);

    [Sample]
    public static Task FreeMoveForSale(ModelRoot root) => OfferWithPass(root, hasPass: false, moves: 0);

    [Sample]
    public static async Task Won(ModelRoot root)
    {
        await Enter(root, moves: 5);
        await TaskUtil.Delay(TimeSpan.FromSeconds(4));
    }

    /// <summary>The next game is the first that takes one.</summary>
    [Sample]
    public static async Task FirstTicket(ModelRoot root)
    {
        root.SoloChallengeUIManager.TakeFirstSightOfStars();
        await Enter(root, moves: 5);
        await TaskUtil.Delay(TimeSpan.FromSeconds(7));
    }

    private static async Task OfferWithPass(ModelRoot root, bool hasPass, int moves)
    {
        var game = await Begin(root, moves: 5, isLosing: true);
        root.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        while (!root.RewardsPassManager.IsFeatureUnlocked())
            await Task.Yield();
        var settings = root.ExvoManager.GetOptimization(ExvoOptimizations.SeasonPassPlus)!.Variables!;
        ((IDictionary<string, string>)settings)["enabled"] = "true";
        var season = root.RewardsPassManager.CurrentRewardsPassDooberChallenge!;
        season.ChallengeConfigData = season.ChallengeConfigData!.Replace(
            "\"has_plus\":false",
            $"\"has_plus\":{(hasPass ? "true" : "false")}",
            StringComparison.Ordinal
        );
        season.AvailableFreeSoloChallengeDesperateBuy = moves;
        season.NextFreeSoloChallengeDesperateBuyTime = (long)TimeUtils.ServerUnix() + TimeUtils.DayInSeconds / 2;
        await ShowBoard(root, game);
        await TaskUtil.Delay(TimeSpan.FromSeconds(3));
    }

    /// <summary>A game against the first opponent, as far as the back end has it.</summary>
    /// <param name="moves">Of the player, who plays as well as he can.</param>
    /// <param name="isLosing">He passes instead.</param>
    private static async Task Enter(ModelRoot root, int moves, bool isLosing = false) =>
        await ShowBoard(root, await Begin(root, moves, isLosing));

    internal static async Task ShowBoard(ModelRoot root, GameModel game)
    {
        game.LastSeenMoveIndex = game.Moves.Count - 1;
        root.GameboardManager.ActivateGame(
            (await root.GameboardManager.PreloadGame(game, showErrorDialogs: false))!,
            new GameboardNavigationRouteParameters(game)
        );
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    private static async Task<GameModel> Begin(ModelRoot root, int moves, bool isLosing = false)
    {
        _ = (root.SoloChallengeUIManager, root.Get<SoloChallengeDLCSystem>());
        await LogIn(root);
        SoloChallengeSequence? sequence;
        while ((sequence = root.SoloChallengeManager.EarliestActiveMiniLaddersSequence) is null)
            await Task.Yield();
        var ladder = sequence.SoloChallenges[0];
        var game = (await root.SoloChallengeUIManager.CreateGame(0, ladder, showGameboard: false))!;
        for (var move = 0; move < moves; move++)
        {
            await WaitForOpponent(game);
            await Play(root, game, isLosing);
        }
        if (moves < 5)
            await WaitForOpponent(game);
        return game;
    }

    internal static async Task LogIn(ModelRoot root)
    {
        await Task.WhenAll(root.EconomyManager.WhenInitialized, root.RemoteStorageManager.WhenInitialized);
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
    }

    private static async Task WaitForOpponent(GameModel game)
    {
        while (game is not { IsLocalPlayersTurn: true, LastMove.Id: > 0 })
            await Task.Yield();
    }

    internal static async Task Play(ModelRoot root, GameModel game, bool passes)
    {
        var simulation = (await root.GameboardManager.PreloadGame(game, showErrorDialogs: false))!;
        var player = game.LocalPlayer!.HqxId;
        var bot = new Bot();
        var move = passes ? bot.PlayPass(simulation, out _) : bot.PlayTurn(simulation, player, new Random(1));
        move.UserId = player;
        await root.MovesManager.SendMove(game, move, simulation.CheckAndMarkGameAsOver());
    }
}

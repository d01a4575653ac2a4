/*
 * Brings the app to chosen moments of a ladder game, so that each can be looked at. Begin logs in,
 * waits for a ladder, starts a run and creates a game. Enter builds on it: it picks an ability,
 * plays some moves, adds a fixed set of powers if asked to, and opens the board. Most samples call
 * Enter and then open a dialog or act on the board, which must be there by then.
 */
using Brisko.Core.Util;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

internal static class LadderSamples
{
    [Sample]
    public static async Task StartOfGame(ModelRoot root) => root.GameUIManager.OpenStartOfGame(await Begin(root));

    /// <summary>
    /// The game has just been created and isn't over, so the dialog offers a choice and not a
    /// bonus. Null means that nothing is called after the pick.
    /// </summary>
    [Sample]
    public static async Task PickAPower(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<LegendaryLadderSelectAbilityViewModel>(await Begin(root), null);

    [Sample]
    public static Task Game(ModelRoot root) => Enter(root, moves: 0);

    /// <summary>Two powers make the word better.</summary>
    [Sample]
    public static async Task BetterWord(ModelRoot root)
    {
        // LayWord needs the powers that Enter has added, since it keeps only a word that earns a
        // bonus.
        await Enter(root, moves: 2);
        LayWord(root.GameboardManager.GameboardState!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>The power flies to the player whom it has brought points.</summary>
    [Sample]
    public static async Task Flight(ModelRoot root)
    {
        // The fixed powers are left out, so the bonus has to come from the rules that the game
        // itself has.
        await Enter(root, moves: 0, hasAllPowers: false);
        LayWord(root.GameboardManager.GameboardState!);
        root.GameboardManager.GameboardState!.PlayStagedMove();
        // A flight for a bonus takes 1.65 seconds, so it can't be over yet.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.4));
    }

    [Sample]
    public static async Task Powers(ModelRoot root)
    {
        await Enter(root, moves: 0);
        root.DialogManager.SpawnDialogWithData<LegendaryLadderAbilityWalletDialogViewModel>();
    }

    /// <summary>A power marks the letters that make words.</summary>
    [Sample]
    public static async Task CleverBlank(ModelRoot root)
    {
        await Enter(root, moves: 0);
        var board = root.GameboardManager.GameboardState!;
        // There must be a blank among the tiles, or the index is -1.
        var blank = Array.FindIndex(board.Tiles, static tile => tile.Value.Tile!.IsBlankTile);
        // The square to the right of the last tile that was laid. This needs a move to have been
        // made already.
        var beside = board.Simulation.LastMoveHistory!.PieceMoves[^1].Coord;
        board.MoveTileToBoard(blank, beside + Coord.Right, autoZoomInGameboardPos: false);
    }

    [Sample]
    public static async Task TargetReached(ModelRoot root)
    {
        await Enter(root, moves: 0);
        root.DialogManager.SpawnDialogWithData<LegendaryLadderTargetReachedViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task GivingUp(ModelRoot root)
    {
        await Enter(root, moves: 0);
        GameboardViewModel.LastActiveGameboard!.OnResignClicked();
    }

    [Sample]
    public static async Task Menu(ModelRoot root)
    {
        await Enter(root, moves: 0);
        GameboardViewModel.LastActiveGameboard!.OnMenuClicked();
    }

    [Sample]
    public static async Task RunOver(ModelRoot root)
    {
        await Enter(root, moves: 0);
        root.DialogManager.SpawnDialogWithData<LegendaryLadderEndOfRunStatsViewModel>(
            root.GameboardManager.GameSimulation
        );
    }

    [Sample]
    public static async Task Result(ModelRoot root)
    {
        await Enter(root, moves: 2);
        // The game isn't over after two moves. The dialog is opened directly and takes its numbers
        // from the simulation as it stands.
        root.DialogManager.SpawnDialogWithData<EndOfGameLegendaryLadderViewModel>(root.GameboardManager.GameSimulation);
    }

    [Sample]
    public static async Task Thinking(ModelRoot root)
    {
        await Enter(root, moves: 0);
        // Passing hands the turn to the opponent without needing a word.
        root.GameboardManager.GameboardState!.PlayPassMove();
        await TaskUtil.Delay(TimeSpan.FromSeconds(2));
    }

    /// <summary>The player has passed five times.</summary>
    [Sample]
    public static async Task OneMoreMove(ModelRoot root)
    {
        await Enter(root, moves: 5, isLosing: true);
        await TaskUtil.Delay(TimeSpan.FromSeconds(3));
    }

    /// <summary>
    /// Ends with the board open and, unless the game asks for the decision about another move, with
    /// the turn at the player.
    /// </summary>
    internal static async Task Enter(ModelRoot root, int moves, bool hasAllPowers = true, bool isLosing = false)
    {
        var game = await Begin(root);
        var ladder = root.LegendaryLadderManager;
        // The choice has to be made before the first move. The second of the offered abilities is
        // taken, so at least two must be there.
        await ladder.SelectAbilityAsync(ladder.NormalAbilityChoices!.Abilities[1], game);
        await WaitForOpponent(game);
        for (var move = 0; move < moves; move++)
        {
            await SoloBoardSamples.Play(root, game, isLosing);
            // While that decision is open the game waits for the player, and waiting for the
            // opponent's turn to pass might never end.
            if (!game.IsWaitingForDesperateBuyDecision)
                await WaitForOpponent(game);
        }
        // Added after the moves, which are thus played without these powers, but before the board
        // opens, so that it shows them from the start.
        if (hasAllPowers)
            GivePowers(ladder, game);
        await SoloBoardSamples.ShowBoard(root, game);
    }

    /// <summary>
    /// Returns a new game in which no ability has been picked yet.
    /// </summary>
    internal static async Task<GameModel> Begin(ModelRoot root)
    {
        // Pictures are taken in a week without a ladder.
        if (TimeUtil.Clock is ManualTime clock)
            clock.Advance(TimeSpan.FromDays(5));
        // Both are fetched before the login, so that they exist when it happens.
        _ = (root.LegendaryLadderUIManager, root.Get<LegendaryLadderDLCSystem>());
        await SoloBoardSamples.LogIn(root);
        var ladder = root.LegendaryLadderManager;
        // The ladder arrives some time after the login, and a run can't start without it. There is
        // no time limit.
        while (!ladder.IsChallengeActive)
            await Task.Yield();
        await ladder.StartRunAsync();
        return (await ladder.CreateGame(0))!;
    }

    /// <summary>The same ones in each picture. Only this device knows of them.</summary>
    internal static void GivePowers(LegendaryLadderManager ladder, GameModel game)
    {
        // The rules change the points, while the list below is what the wallet shows. Letter,
        // length and points have to agree in both, such as E with 3 points. Rules are added to
        // those that the game has, but the list is replaced, so the ability picked in Enter is no
        // longer in it.
        game.GameData.ExtraRules!.AddRange([
            new()
            {
                UpgradeLetterRule = new() { Letter = "E", Points = 3 },
            },
            new()
            {
                WordLengthBonusRule = new() { WordLength = 5, Points = 5 },
            },
            new() { LittleHelpRule = new() { Points = 4 } },
            new() { BlankCheckRule = new() },
            new() { SimmerRule = new() { Points = 1 } },
        ]);
        ladder.ChallengeModel!.LegendaryLadderUserGoalData!.AccumulatedAbilities =
        [
            Power(LegendaryLadderAbilityType.UpgradeLetter, LegendaryLadderRarity.R4, points: 3, letter: "E"),
            Power(LegendaryLadderAbilityType.WordLength, LegendaryLadderRarity.R4, points: 5, length: 5),
            Power(LegendaryLadderAbilityType.Simmer, LegendaryLadderRarity.R3, points: 1),
            Power(LegendaryLadderAbilityType.BlankCheck, LegendaryLadderRarity.R1),
            Power(LegendaryLadderAbilityType.BotAttack, LegendaryLadderRarity.R2, points: 2),
            Power(LegendaryLadderAbilityType.LittleHelp, LegendaryLadderRarity.R2, points: 4),
        ];
    }

    /// <summary>
    /// The type's name serves as Id, so a list can hold only one ability of each type without
    /// repeating an Id.
    /// </summary>
    private static LegendaryLadderAbility Power(
        LegendaryLadderAbilityType type,
        LegendaryLadderRarity rarity,
        int points = 0,
        int length = 0,
        string letter = ""
    ) =>
        new()
        {
            Id = $"{type}",
            Type = new(type),
            Rarity = new(rarity),
            Points = points,
            Length = length,
            Letter = letter,
        };

    private static async Task WaitForOpponent(GameModel game)
    {
        // The turn alone isn't enough: actions may still be pending when it has come back to the
        // player. Returns at once if neither holds it up.
        while (!game.IsLocalPlayersTurn || game.HasPendingActions())
            await Task.Yield();
    }

    /// <summary>The best one that powers make better.</summary>
    private static void LayWord(GameboardState board)
    {
        // With weights of 30, 24 and 20 and bonuses of 0, 5 and 9, the first word is laid and
        // taken back, the second stays, and the third is never tried. If no word earns a bonus,
        // the board is left with nothing staged.
        foreach (
            var word in new Bot().FindPossibleMoves(board.Simulation).OrderByDescending(static move => move.Weight)
        )
        {
            board.LayWord(word);
            // The bonus is that of the staged word, so each word must be laid before it can be
            // judged.
            if (board.GetStagedMoveBonus() > 0)
                return;
            // The next word may need the same tiles and squares.
            board.RecallTiles(isLocalPlayerAction: false);
        }
    }
}

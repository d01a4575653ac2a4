/*
 * Checks that clumsy presses end in the same state as a plain tap. FindEnd opens a fresh game,
 * leads it to the start of a way, sets a hand while the way runs and describes the outcome as one
 * line of text. Leads compares that text with the one from a run without a hand, which Ends keeps
 * for the other hands. A short theory runs by default, the full one only on demand, and a separate
 * fact covers a late second tap after a prize.
 */
using System.Numerics;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation.Board;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Whoever presses twice, slips, or stays too long gets to where a steady hand does.</summary>
public sealed class TremblingHandTest : IDisposable
{
    /// <summary>
    /// How far a second press, a near miss or a slip lands from the place aimed at: about 12 units,
    /// as 8 * 8 + 9 * 9 is 145.
    /// </summary>
    private static readonly Vector2 Beside = new(8, -9);

    /// <summary>
    /// A hand gets the place aimed at and makes the whole press itself. Frames count as 60 to the
    /// second, as in PressTwice.
    /// </summary>
    private static readonly Dictionary<string, Action<TestStage, Vector2>> Hands = new()
    {
        ["twice within 80 ms"] = static (stage, place) => PressTwice(stage, place, 80),
        ["twice within 250 ms"] = static (stage, place) => PressTwice(stage, place, 250),
        ["twice within 450 ms"] = static (stage, place) => PressTwice(stage, place, 450),
        ["beside it"] = static (stage, place) => stage.Tap(place + Beside),
        ["for a second"] = static (stage, place) => Press(stage, place, Vector2.Zero, frames: 60),
        ["and slips"] = static (stage, place) => Press(stage, place, Beside, frames: 6),
    };

    /// <summary>
    /// The first seven only move about, and are compared by the common state alone. Those chosen by
    /// name take their steps from Deeds and carry the deed, so its own counts are compared as well.
    /// Names must differ, as Leads finds a way by its name and Ends is keyed by it.
    /// </summary>
    private static readonly Way[] Ways =
    [
        new("lay two letters", BoardPlay.BeginFirstGame, LayTwoLetters),
        new("take a letter back", LayLetter, static game => PressSquare(game, new(7, 7))),
        new("choose letters to swap", WantToSwap, ChooseTwoLetters),
        new("see what comes next", PlayBesideAnotherGame, Deeds.Tap("Main/NextGame")),
        new("open a game from the list", SeeGames, static game => game.TapText("Play")),
        new("leave a game", BoardPlay.BeginFirstGame, Deeds.Tap("Header/Back")),
        new("leave out an opponent", SeeFirstOpponents, Deeds.Tap("StartGameOpponent_02")),
        .. from name in (string[])
            [
                "a word in a game",
                "swapped letters",
                "a pass",
                "a new game",
                "a rematch",
                "a goal's keys",
                "the daily gift",
                "a present in the inbox",
                "a clue",
                "a clue for coins",
                "coins for a helper",
                "crossword help",
                "a favourite",
                "a frame",
                "a message",
                "a muted player",
                "coins for money",
            ]
        let deed = Deeds.Find(name)
        select new Way(name, deed.Begin, deed.Tap) { Deed = deed },
    ];

    /// <summary>Where each way leads a steady hand.</summary>
    private static readonly Dictionary<string, string> Ends = [];

    // Whatever is still asked when a game ends is logged.
    private readonly RecordedLog _expected = new();

    /// <summary>
    /// Three ways with two hands make six cases.
    /// </summary>
    public static TheoryData<string, string> Few =>
        [
            .. from way in (string[])["lay two letters", "swapped letters", "a favourite"]
            from hand in (string[])["twice within 250 ms", "and slips"]
            select (way, hand),
        ];

    /// <summary>
    /// 24 ways with six hands make 144 cases. The rows hold only names, and Leads looks up the
    /// delegates behind them.
    /// </summary>
    public static TheoryData<string, string> All =>
        [.. from way in Ways from hand in Hands.Keys select (way.Name, hand)];

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _expected.Dispose();

    [Theory]
    [MemberData(nameof(Few))]
    public void He_gets_there(string way, string hand) => Leads(way, hand);

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void He_gets_there_whatever_he_does(string way, string hand) => Leads(way, hand);

    /// <summary>The home tabs lie there.</summary>
    [Fact]
    public void His_second_tap_hits_nothing_that_a_prize_had_covered()
    {
        var way = new Way("close a prize", WinPrize, static game => game.TapText("Continue"));
        // The second tap comes 46 frames after the first (800 * 60 / 1000 - 2), when the prize may
        // be gone and what lay under it can be hit. This way isn't in Ways, so both ends are found
        // here.
        Assert.Equal(FindEnd(way, hand: null), FindEnd(way, static (stage, place) => PressTwice(stage, place, 800)));
    }

    private static void Leads(string name, string hand)
    {
        var way = Array.Find(Ways, way => way.Name == name)!;
        // Ends is static because xUnit makes a new instance of the class for each case. The steady
        // run is thus done for the first hand and reused for the next ones.
        if (!Ends.TryGetValue(name, out var end))
            Ends[name] = end = FindEnd(way, hand: null);
        Assert.Equal(end, FindEnd(way, Hands[hand]));
    }

    private static string FindEnd(Way way, Action<TestStage, Vector2>? hand)
    {
        // Both runs begin with a new game made in the same way, so that a difference in the end
        // comes from the hand.
        using var game = way.Deed?.MakeGame() ?? new TestGame();
        game.Device = Device.Window1280;
        way.Begin(game);
        game.Settle();
        // Set only after Begin has settled, so the way there stays steady and only the presses of
        // Go tremble. It is cleared again before the answers are awaited.
        game.Hand = hand;
        way.Go(game);
        game.Hand = null;
        game.AwaitAnswers();
        return Describe(game, way.Deed);
    }

    /// <summary>
    /// Gathers what a press too many could change: the route, dialogs, tiles, coins, games, turns,
    /// ticks and the deed's own counts. As it is plain text, a failed comparison shows which part
    /// differs.
    /// </summary>
    private static string Describe(TestGame game, Deed? deed)
    {
        // Null when there is no board. The opponent then stays blank and no tiles are listed.
        var board = Root.GameboardManager.GameboardState;
        var player = Root.UserManager.CurrentUserId;
        var dialogs = Root.DialogManager.DialogStack.OpenDialogs().Where(static dialog => !dialog.IsEmbedded);
        // The tiles are sorted, so the order in which the board holds them makes no difference.
        // Dialogs keep the order they come in.
        return string.Join(
            "; ",
            [
                $"at {Root.NavigationManager.CurrentRoute.Value?.RouteName}",
                .. dialogs.Select(static dialog => dialog.TemplateData!.Id),
                $"against {board?.Simulation.Game.Opponent?.HqxId}",
                .. (board?.Tiles ?? []).Select(static tile => Place(tile.Value)).OfType<string>().Order(),
                $"{Root.EconomyManager.CoinBalance} coins",
                $"{Root.GamesManager.AllGames.Count} games",
                $"{Root.GamesManager.AllGames.Sum(one => one.Moves.Count(move => move?.UserId == player))} turns",
                $"{game.Stage.Describe().Split('\n').Count(static line => line.EndsWith("icons/check"))} ticks",
                .. deed?.Count(game).Select(static count => $"{count}") ?? [],
            ]
        );

        // The swap rack is asked first. A tile that is neither there nor on a square gives null,
        // which OfType drops, so letters left on the rack aren't mentioned.
        static string? Place(TileState tile) =>
            tile.IsOnSwapRack ? "a letter to swap"
            : tile.BoardPosition is { } square ? $"a letter at {square}"
            : null;
    }

    private static void PressTwice(TestStage stage, Vector2 place, int milliseconds)
    {
        // For 80 ms the wait is 4 - 2 = 2 frames, for 250 ms it is 13 and for 450 ms 25. Below 34
        // ms the whole-number division would give a negative count.
        stage.Tap(place);
        // The finger is down for a frame of each.
        stage.Frame(milliseconds * 60 / 1000 - 2);
        stage.Tap(place + Beside);
    }

    private static void Press(TestStage stage, Vector2 place, Vector2 way, int frames)
    {
        // Has to be set before the drag that uses it. With a zero way the finger stays in place,
        // which makes a long press.
        stage.DragFrames = frames;
        stage.Drag(place, place + way);
    }

    private static void WinPrize(TestGame game)
    {
        var gift = Deeds.Find("the gift for five days");
        gift.Begin(game);
        gift.Tap(game);
        game.Until(() => game.Stage.CanTapText("Continue"));
    }

    private static void LayTwoLetters(TestGame game)
    {
        for (var i = 0; i < 2; i++)
        {
            // The first letter has left the rack by the second round, so the name is looked up
            // again. The letters go to (7, 7) and (8, 7).
            game.Tap($"RackTiles/{game.Stage.Find("RackTiles").Children[0].Name}");
            PressSquare(game, new(7 + i, 7));
        }
    }

    private static void LayLetter(TestGame game)
    {
        game.BeginFirstGame();
        // Laid by code, on the same square that the way then presses to take it back.
        BoardPlay.Board.MoveTileToBoard(0, new(7, 7), autoZoomInGameboardPos: false);
    }

    private static void WantToSwap(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Tools/Swap");
    }

    private static void ChooseTwoLetters(TestGame game)
    {
        // The array fixes the two tiles before the first press, which may change the rack's
        // children.
        foreach (var tile in game.Stage.Find("RackTiles").Children.Take(2).ToArray())
            PressAt(game, StageTouch.CenterOf(tile));
    }

    private static void PlayBesideAnotherGame(TestGame game)
    {
        game.BeginFirstGame();
        _ = Root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1002");
        // The first game may still be on the board after the link. Checking the opponent makes
        // sure that the word is laid in the second one.
        game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.Game.Opponent?.HqxId.Value == 1002);
        game.LayWord();
        game.Tap("Tools/Play");
        game.Until(() => game.Stage.CanTap("Main/NextGame"));
    }

    private static void SeeGames(TestGame game)
    {
        game.BeginFirstGame();
        game.Tap("Header/Back");
        game.UntilHome();
    }

    private static void SeeFirstOpponents(TestGame game)
    {
        game.GuidesNewPlayers = true;
        game.Open();
        game.Tap("Guest");
        game.Until(() => game.Stage.Has("StartGameOpponent_03"));
    }

    private static void PressSquare(TestGame game, Coord square)
    {
        // The square's place on the screen depends on where the board and camera are, so they must
        // have come to rest before it is worked out.
        game.Settle();
        var board = GameboardViewModel.LastActiveGameboard!.Board!;
        var place = board.Object.Above<Canvas>()!.Root.Camera!.ToScreen(board.GetWorldPositionForCoord(square));
        PressAt(game, new(place.X, place.Y));
    }

    private static void PressAt(TestGame game, Vector2 place)
    {
        // Squares and tiles are pressed here by place and not by name, so the hand has to be
        // applied here too.
        if (game.Hand is { } hand)
            hand(game.Stage, place);
        else
            game.Stage.Tap(place);
        game.Settle();
    }
}

using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What one plays alone.</summary>
internal static class PuzzleDeeds
{
    public static readonly Deed[] All =
    [
        new(
            "the last word of a solo game",
            BeginLastSoloWord,
            Deeds.Tap("Tools/Play"),
            (Belonging.Words, 1),
            (Belonging.EndedGames, 1)
        )
        {
            // On the last day of a ladder.
            Time = new(2026, 3, 29, 12, 0, 0, TimeSpan.Zero),
        },
        new("a daily board", OpenDailyBoard, Deeds.Tap("Tools/Play"), (Belonging.DailyBoards, 1))
        {
            IsOutOfSightLate = true,
        },
        new("crossword help", OpenCrossword, Deeds.Tap("Letters"), (Belonging.Coins, -10), (Belonging.CrosswordHelp, 1))
        {
            ComesToNothingLate = true,
        },
        new("a wheel's hint", AskForSecondHint, Deeds.Tap("Buy"), (Belonging.Coins, -10), (Belonging.WheelHints, 1))
        {
            Life = TimeSpan.FromDays(7),
            ComesToNothingLate = true,
        },
        new("a word wheel's box", OpenLastWheel, DrawLastWord, (Belonging.Wheels, 1))
        {
            // All nine wheels have come.
            Time = new(2026, 12, 24, 20, 0, 0, TimeSpan.Zero),
            Life = TimeSpan.FromDays(4),
            IsOutOfSightLate = true,
        },
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void BeginLastSoloWord(TestGame game)
    {
        Deeds.Begin(game);
        game.TapText("New game");
        game.TapText("Solo ladder");
        game.TapText("Got it");
        game.Tap("LadderCell_06/Card/Line/Play");
        for (var word = 0; word < 5; word++)
        {
            game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
            game.LayWord();
            if (word == 4)
                break;
            game.Tap("Tools/Play");
            game.Until(static () => !BoardPlay.IsIdle);
        }
    }

    private static void OpenDailyBoard(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("EventsHomeTab");
        game.Tap("DailyChallengeModeCard");
        game.Until(static () =>
            Root.DailyChallengeManager.NextGame is { } next
            && Root.GameboardManager.ActiveGameId.Value == next.GameModel.Id
            && BoardPlay.IsIdle
        );
        game.LayWord();
    }

    private static void OpenCrossword(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("EventsHomeTab");
        game.TapText("Crossword");
        game.TapText("Got it");
        game.Tap("Ok");
        game.Until(() => game.Stage.Has("Keys"));
    }

    private static void AskForSecondHint(TestGame game)
    {
        Deeds.Begin(game);
        game.OpenWheel();
        game.Tap("Hint");
        game.TapText("OK");
        game.Until(static () => Root.WordWheelManager.HasSeen(WordWheelFlags.UsedHint));
        game.Until(static () => !Root.Get<Outbox>().HasSomethingToSend);
        game.Tap("Hint");
    }

    private static void OpenLastWheel(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.WordWheelManager.Puzzles.Count == 9);
        foreach (var wheel in Root.WordWheelManager.Puzzles.SkipLast(1))
        foreach (var word in wheel.Board!.WordObjs)
            Root.WordWheelManager.Play(wheel, (string)word[0]!);
        foreach (var word in game.OpenWheel().SkipLast(1))
            game.Draw(word);
        game.Until(static () => !Root.Get<Outbox>().HasSomethingToSend);
    }

    private static void DrawLastWord(TestGame game) =>
        game.Draw((string)Root.WordWheelManager.FirstPlayable!.Board!.WordObjs[^1][0]!);
}

/*
 * Lists deeds in the daily boards, crosswords, word searches and word wheels, each with a
 * beginning that leaves one step to do, the step itself, and the change it must bring. Long ways
 * are shortened: earlier solutions are written into the back end, and wheels are solved through
 * their manager. TypeLetter and DrawWord serve both to solve a puzzle up to its last step and as
 * the deed that ends it. Where an earlier step still has something to send, the beginning waits
 * until the outbox is empty, so that it isn't counted with the deed.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>The puzzles of the day and of the week.</summary>
internal static class PuzzleDeeds
{
    /// <summary>
    /// ComesToNothingLate makes PromisesTest expect no change at all after BackAfterItsTime, so the
    /// coins must not be taken either. AddsUp on the crossword letter keeps TappedAgain from typing
    /// a second one.
    /// </summary>
    public static readonly Deed[] All =
    [
        new("a daily board", LayOnDailyBoard, Deeds.Tap("Tools/Play"), (Belonging.DailyBoards, 1))
        {
            // After the day has passed only the back end's count is compared, as the game no
            // longer shows this board.
            IsOutOfSightLate = true,
        },
        new("the daily boards’ box", OpenLastDailyBoard, Deeds.Tap("Tools/Play"), (Belonging.DailyBoxes, 1))
        {
            IsOutOfSightLate = true,
        },
        new("a letter in the crossword", OpenCrossword, Deeds.Tap("TopKeys/W"), (Belonging.CrosswordLetters, 1))
        {
            ComesToNothingLate = true,
            AddsUp = true,
        },
        new("the last letter of a crossword", BeginLastLetter, TypeLetter, (Belonging.Crosswords, 1)),
        new("a crossword for the club", BeginLastLetterForClub, TypeLetter, (Belonging.Trophies, 20)),
        new("crossword help", OpenCrossword, Deeds.Tap("Letters"), (Belonging.Coins, -10), (Belonging.CrosswordHelp, 1))
        {
            ComesToNothingLate = true,
        },
        new("a wheel's hint", AskForSecondHint, Deeds.Tap("Buy"), (Belonging.Coins, -10), (Belonging.WheelHints, 1))
        {
            Life = TimeSpan.FromDays(7),
            ComesToNothingLate = true,
        },
        new(
            "the next wheels",
            OpenNextWheels,
            Deeds.Tap("WordWheelBuy/Buy"),
            (Belonging.Coins, -20),
            (Belonging.EarlyWheels, 1)
        )
        {
            // Six wheels have come, and a film opens no others.
            Time = new(2026, 12, 22, 12, 0, 0, TimeSpan.Zero),
            Life = TimeSpan.FromDays(6),
            ComesToNothingLate = true,
        },
        new("a film's wheels", WatchFilm, EndFilm, (Belonging.EarlyWheels, 1))
        {
            Life = TimeSpan.FromDays(7),
            ComesToNothingLate = true,
        },
        new("a word in the word search", OpenWordSearch, DrawWord, (Belonging.FoundWords, 1)),
        new(
            "the last word of a word search",
            BeginLastWord,
            DrawWord,
            (Belonging.WordSearches, 1),
            (Belonging.Coins, 10)
        ),
        new(
            "a hint in the word search",
            LackHints,
            Deeds.Tap("Hint"),
            (Belonging.Coins, -10),
            (Belonging.WordSearchHints, 1)
        ),
        new("a word wheel's box", OpenLastWheel, DrawLastWord, (Belonging.Wheels, 1))
        {
            // All nine wheels have come.
            Time = new(2026, 12, 24, 20, 0, 0, TimeSpan.Zero),
            Life = TimeSpan.FromDays(4),
            IsOutOfSightLate = true,
        },
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// Returns only when the board shown is the day's next game and is idle. Without that, a word
    /// could be laid on a board that was open before.
    /// </summary>
    public static void OpenDailyBoard(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("EventsHomeTab");
        game.Tap("DailyChallengeModeCard");
        game.Until(static () =>
            Root.DailyChallengeManager.NextGame is { } next
            && Root.GameboardManager.ActiveGameId.Value == next.GameModel.Id
            && BoardPlay.IsIdle
        );
    }

    /// <summary>
    /// Lays the word but doesn't play it, since the tap on Play is the deed.
    /// </summary>
    private static void LayOnDailyBoard(TestGame game)
    {
        OpenDailyBoard(game);
        game.LayWord();
    }

    /// <summary>One word is missing.</summary>
    private static void OpenLastDailyBoard(TestGame game)
    {
        LayOnDailyBoard(game);
        var player = Root.UserManager.CurrentUserId.Value;
        // Written under the start of the current game day, after the word has been laid, so that
        // playing this word completes the day and brings the box.
        game.Backend.Do(call =>
            call.Data.Run(
                $"insert into daily_words values ({player}, {GameDay.Of(call.Now).ToUnixTimeSeconds()}, 4, 119)"
            )
        );
    }

    private static void OpenCrossword(TestGame game)
    {
        Deeds.Begin(game);
        LookAtCrossword(game);
    }

    /// <summary>
    /// Taps through the introduction, so it counts on a player who has not read it yet. The keys
    /// tell that the crossword is open.
    /// </summary>
    private static void LookAtCrossword(TestGame game)
    {
        game.Tap("EventsHomeTab");
        game.TapText("Crossword");
        game.TapText("Got it");
        game.Tap("Ok");
        game.Until(() => game.Stage.Has("Keys"));
    }

    /// <summary>The third one brings trophies.</summary>
    private static void BeginLastLetterForClub(TestGame game)
    {
        Deeds.Begin(game);
        var player = Root.UserManager.CurrentUserId.Value;
        // Two solved crosswords are entered, so the one solved below is the third, and its last
        // letter brings the 20 trophies.
        game.Backend.Do(call =>
            call.Data.Run($"insert into crosswords_solved values ({player}, '20261201', 9), ({player}, '20261202', 9)")
        );
        // The club is founded only when the game knows whether the player is in one already.
        game.Until(static () => Root.GuildsManager.IsMembershipKnown.Value);
        var founded = Root.GuildsManager.CreateGuildAsync("Anteaters", "", GuildInviteStatus.Open, "bee", "ZZ");
        // The finished call alone is not enough: the manager must also hold the new club before
        // the crossword is solved for it.
        game.Until(() => founded.IsCompleted && Root.GuildsManager.HasValidCurrentGuild);
        SolveAlmost(game);
    }

    private static void BeginLastLetter(TestGame game)
    {
        Deeds.Begin(game);
        SolveAlmost(game);
    }

    private static void SolveAlmost(TestGame game)
    {
        LookAtCrossword(game);
        // Nobody is so fast.
        game.Stage.Run(5);
        // Adds up the words across to get the number of letters, which is right as long as each
        // cell lies in one of them. With 25 letters the loop stops at 24 and leaves the last for
        // the deed.
        var letters = Root.CrosswordsManager.BoardModel!.AcrossWords.Sum(static word => word.Word.Length);
        while (Root.CrosswordsManager.Model.FilledCells.Count < letters - 1)
            TypeLetter(game);
    }

    /// <summary>
    /// Types the right letter for the cell under the cursor and doesn't move the cursor itself.
    /// SolveAlmost relies on the game to move it on, or its loop would not end. LetterAt takes the
    /// row first, hence Y before X.
    /// </summary>
    private static void TypeLetter(TestGame game)
    {
        var cell = Root.CrosswordsUIManager.Cursor.Cell;
        game.Stage.Type($"{Root.CrosswordsManager.BoardModel!.LetterAt(cell.Y, cell.X)}");
    }

    /// <summary>
    /// Waits for a letter of the board and not just for the screen, so that words can be drawn at
    /// once.
    /// </summary>
    private static void OpenWordSearch(TestGame game)
    {
        Deeds.Begin(game);
        game.Tap("EventsHomeTab");
        game.TapText("Word search");
        game.TapText("Got it");
        game.Until(() => game.Stage.Has("WordSearchLetter_90"));
    }

    /// <summary>It brings a prize, as he has solved two others.</summary>
    private static void BeginLastWord(TestGame game)
    {
        Deeds.Begin(game);
        var player = Root.UserManager.CurrentUserId.Value;
        game.Backend.Do(call =>
        {
            foreach (var day in (string[])["20261201", "20261202"])
                call.Data.Run($"insert into word_searches_solved values ({player}, {day})");
        });
        // The game had begun before the two rows were written, so it has to fetch again. The wait
        // for two solved puzzles makes sure that the next is the third, which brings the 10 coins.
        var known = Root.WordSearchManager.FetchWordSearchPuzzle();
        game.Until(() => known.IsCompleted && Root.WordSearchManager.Model.NumPuzzlesComplete == 2);
        game.Tap("EventsHomeTab");
        game.TapText("Word search");
        game.TapText("Got it");
        game.Until(() => game.Stage.Has("WordSearchLetter_90"));
        game.Settle();
        // Leaves one word for the deed. Each drawn word must leave WordsLeftToFind, or the loop
        // would draw the same one for ever.
        while (Root.WordSearchManager.BoardModel!.WordsLeftToFind.Count() > 1)
            DrawWord(game);
    }

    private static void DrawWord(TestGame game) =>
        game.DrawOver(Root.WordSearchManager.BoardModel!.WordsLeftToFind.First());

    /// <summary>The first one of all was a gift.</summary>
    private static void LackHints(TestGame game)
    {
        OpenWordSearch(game);
        var player = Root.UserManager.CurrentUserId;
        // The gift has to arrive before it can be taken away, or the player would still have a
        // hint when the deed asks for one.
        game.Until(static () => Root.WordSearchManager.HintRemainingInventory > 0);
        game.Backend.Do(call =>
                call.Feature<Wallet>().Take(call, player, WordSearchManager.HintProduct, 1, "used before")
            )
            .Finish();
        // The hint was taken on the back end, behind the game's back, so the inventory is fetched
        // again. The wait then makes sure that none is left and one is for sale, so that the tap
        // buys it for 10 coins.
        _ = Root.EconomyManager.FetchCurrentUserInventory();
        game.Until(static () =>
            Root.WordSearchManager is { HintRemainingInventory: 0, HintForSale: not null, IsHintPossible: true }
        );
    }

    /// <summary>
    /// Uses a first hint, which needs only an "OK". The second tap on Hint brings up the purchase,
    /// and Buy is the deed.
    /// </summary>
    private static void AskForSecondHint(TestGame game)
    {
        Deeds.Begin(game);
        game.OpenWheel();
        game.Tap("Hint");
        game.TapText("OK");
        game.Until(static () => Root.WordWheelManager.HasSeen(WordWheelFlags.UsedHint));
        // The first hint must have been sent, so that the counts before the deed include it.
        game.Until(static () => !Root.Get<Outbox>().HasSomethingToSend);
        game.Tap("Hint");
    }

    private static void OpenNextWheels(TestGame game)
    {
        LackWheels(game);
        game.Tap("WordWheelDialog/Unlock");
        game.Until(() => game.Stage.Has("WordWheelBuy/Buy"));
    }

    /// <summary>
    /// Solves the wheels that have come so far, so that the dialog offers to unlock the next ones
    /// by coins or by a film.
    /// </summary>
    private static void LackWheels(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.WordWheelManager.Puzzles.Count == 9);
        // Nobody finds more than a word a second.
        game.Clock.Jump(TimeSpan.FromMinutes(2));
        // Nine wheels are known, but FirstPlayable gives only one that can be played now, and null
        // when those are solved. The words go straight to the manager and not over the board,
        // which ends the loop quickly.
        while (Root.WordWheelManager.FirstPlayable is { } next)
            foreach (var word in next.Board!.WordObjs)
                Root.WordWheelManager.Play(next, (string)word[0]!);
        // The solved wheels have to be sent before the dialog is opened, so that the deed starts
        // from a settled state.
        game.Until(static () => !Root.Get<Outbox>().HasSomethingToSend);
        game.Tap("EventsHomeTab");
        game.TapText("Word wheel");
    }

    private static void WatchFilm(TestGame game)
    {
        LackWheels(game);
        game.Tap("WordWheelDialog/Watch");
        game.Until(() => game.Stage.HasText("then the next wheels are yours"));
    }

    /// <summary>
    /// Jumps ten seconds ahead on the clock and closes the film only after the game has said that
    /// the wheels are his. Closing is part of the deed.
    /// </summary>
    private static void EndFilm(TestGame game)
    {
        game.Clock.Jump(TimeSpan.FromSeconds(10));
        game.Until(() => game.Stage.HasText("The next wheels are yours!"));
        game.Tap("AdScreen/Close");
    }

    private static void OpenLastWheel(TestGame game)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.WordWheelManager.Puzzles.Count == 9);
        // Nobody finds more than a word a second.
        game.Clock.Jump(TimeSpan.FromMinutes(2));
        // Eight of the nine wheels are solved through the manager, which leaves the last as the
        // only one to open.
        foreach (var wheel in Root.WordWheelManager.Puzzles.SkipLast(1))
        foreach (var word in wheel.Board!.WordObjs)
            Root.WordWheelManager.Play(wheel, (string)word[0]!);
        // The last wheel is drawn by hand on the board, all but its final word, which is left for
        // DrawLastWord.
        foreach (var word in game.OpenWheel().SkipLast(1))
            game.Draw(word);
        game.Until(static () => !Root.Get<Outbox>().HasSomethingToSend);
    }

    /// <summary>
    /// Draws the last entry of the wheel, the very word that OpenLastWheel has skipped.
    /// FirstPlayable must still be that wheel, and it is, as the others are solved.
    /// </summary>
    private static void DrawLastWord(TestGame game) =>
        game.Draw((string)Root.WordWheelManager.FirstPlayable!.Board!.WordObjs[^1][0]!);
}

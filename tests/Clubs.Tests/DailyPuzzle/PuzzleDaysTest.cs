using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Clubs;

/// <summary>
/// Day after day with a bad line, restarts, a second device and extra rows. Both sides agree, and each prize comes once.
/// </summary>
public sealed class PuzzleDaysTest : ClubsTest
{
    private const int Often = 50;
    private const int Plenty = 1_000_000;
    private static readonly int[] ClubCoinsForStars = [0, 2, 5, 10];
    private static readonly Dictionary<int, int> ClubCoinsOfWeek = new() { [5] = 5, [7] = 10 };
    private static readonly Dictionary<int, int> CoinsOfStreak = new()
    {
        [7] = 10,
        [14] = 10,
        [30] = 20,
        [50] = 30,
        [100] = 50,
    };
    private static readonly string[] Words = ["STARE", "CLOUD", "BRAIN", "HONEY", "LIGHT", "MUSIC", "PLANT"];

    private readonly Random _chance = new(11);

    private GuildsDailyPuzzleManager Puzzle => App.Get<GuildsDailyPuzzleManager>();

    [Fact]
    public void Ten_days() => Live(10);

    [Fact(Explicit = true)]
    public void Ten_thousand_days() => Live(int.Parse(Environment.GetEnvironmentVariable("DAYS") ?? "10000"));

    private void Live(int days)
    {
        using var log = new RecordedLog(most: 20);
        Found("Anteaters");
        SetCoins();
        for (var day = 1; day <= days; day++)
        {
            // A day that is left out ends the row.
            if (_chance.Next(12) > 0)
                Play(day);
            if (day % Often == 0 || day == days)
            {
                CheckPrizes(day);
                TestContext.Current.SendDiagnosticMessage("{0} days", day);
            }
            App.Skip(TimeSpan.FromDays(1));
            App.Run(1);
            Ask();
        }
    }

    private void Play(int day)
    {
        Ask();
        Wait(Puzzle.FetchOrCreateGameData());
        var buys = _chance.Next(2) == 0;
        while (!Puzzle.CurrentGame.IsComplete || buys && Puzzle.ShouldOfferDesperateBuy)
        {
            App.Answers.Lost = request =>
                request.RequestId.Contains("guilds_daily_puzzle", StringComparison.Ordinal) && _chance.Next(8) == 0
                    ? (Loss)_chance.Next(3)
                    : Loss.Nothing;
            Step();
            App.Answers.Lost = null;
            if (_chance.Next(200) == 0)
                Restart();
            Ask();
            Wait(Puzzle.FetchOrCreateGameData());
        }
        PlayedPuzzle stored = null!;
        App.Backend.Do(call => stored = PuzzleBook.Find(call, Self, GameDay.Of(call.Now))!);
        Assert.Equal((day, stored.State), (day, Puzzle.CurrentGame.State));
        Assert.Equal(stored.Guesses, Puzzle.CurrentGame.Guesses);
        var isSolved = stored.Guesses.Contains(Puzzle.CurrentGame.Board!.WinningWord);
        Assert.Equal((day, isSolved), (day, stored.State == GuildsDailyPuzzleGameState.Win));
    }

    private void Step()
    {
        if (Puzzle.ShouldOfferDesperateBuy)
        {
            Wait(Puzzle.ApplyDesperateBuyAsync());
            return;
        }
        var word = _chance.Next(4) == 0 ? Puzzle.CurrentGame.Board!.WinningWord! : Words[_chance.Next(Words.Length)];
        if (_chance.Next(15) == 0)
        {
            // Another device of the player is faster.
            var move = new GuildsDailyPuzzleMoveData
            {
                Index = Puzzle.CurrentGame.Moves.Count,
                Data = word,
                Type = new(GuildsDailyPuzzleMoveType.Move),
            };
            Wait(new GuildsDailyPuzzleService(App.Kit<IQSRService>()).SendDailyPuzzleMove(move));
        }
        while (Puzzle.CurrentGame.CurrentGuess != "")
            Puzzle.RemoveLetterFromGuess();
        foreach (var letter in word)
            Puzzle.AddLetterToGuess($"{letter}");
        Wait(Puzzle.SubmitCurrentGuess());
    }

    /// <summary>Has today's puzzle as the back end knows it.</summary>
    private void Ask()
    {
        // The player comes back.
        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        App.Until(() => Puzzle is { PuzzleFetched.Value: true, HasPuzzleExpired: false });
    }

    /// <summary>What all days have brought, worked out anew.</summary>
    private void CheckPrizes(int day)
    {
        var (coins, clubCoins, streak, week, last) = (Plenty, 0, 0, 0, 0L);
        foreach (var puzzle in All())
        {
            var date = puzzle.Day.ToUnixTimeSeconds();
            var isNext = date == last + 86400;
            if (GameDay.WeekOf(puzzle.Day) == puzzle.Day || !isNext)
                week = 0;
            coins -= puzzle.HasBoughtRow ? 30 : 0;
            last = date;
            if (puzzle.State != GuildsDailyPuzzleGameState.Win)
            {
                (streak, week) = (0, 0);
                continue;
            }
            streak = isNext ? streak + 1 : 1;
            week++;
            clubCoins += ClubCoinsForStars[puzzle.Stars];
            clubCoins += ClubCoinsOfWeek.GetValueOrDefault(week);
            coins += CoinsOfStreak.GetValueOrDefault(streak);
        }
        Assert.Equal((day, coins, clubCoins), (day, Count(Wallet.Coins), Count("clubs_coin")));
    }

    private List<PlayedPuzzle> All()
    {
        List<PlayedPuzzle> all = [];
        App.Backend.Do(call => all = PuzzleBook.Read(call, Self, DateTimeOffset.MaxValue, int.MaxValue));
        all.Reverse();
        return all;
    }

    private void SetCoins() =>
        App.Backend.Do(call =>
        {
            call.Data.Run($"delete from inventory where player = {Self.Value}");
            call.Data.Run(
                $"insert into inventory (player, product, count, created) values ({Self.Value}, {Wallet.Coins}, {Plenty}, 0)"
            );
        });

    private int Count(string product)
    {
        var count = 0;
        App.Backend.Do(call => count = call.Feature<Wallet>().Count(call, Self, product));
        return count;
    }
}

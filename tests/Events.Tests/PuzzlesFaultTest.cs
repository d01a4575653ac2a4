using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>
/// Solves the crossword, the word search and the wheels of each day, with help that costs coins, on two devices in turn, over a bad line and
/// with programs that are killed.
/// </summary>
public sealed class PuzzlesFaultTest : TwoDevicesTest
{
    private const string Box = "lxo3_mystery_box_word_wheel";

    public PuzzlesFaultTest()
        : base(
            seed: 17,
            static table =>
                table
                    .AddAllBelowFeatures()
                    .AddFeaturesBeside<GameUIManager>()
                    .AddFeaturesBeside<StoreUIManager>()
                    .AddFeaturesBeside<GuildsManager>()
                    .AddFeaturesBeside<WordWheelManager>()
                    .AddFeaturesBeside<CrosswordsUIManager>()
                    .AddThemes(),
            static app =>
            {
                _ = (app.Get<CrosswordsUIManager>(), app.Get<WordWheelUIManager>(), app.Get<ExternalAssetManager>());
                var (economy, crosswords) = (app.Get<EconomyManager>(), app.Get<CrosswordsManager>());
                var search = app.Get<WordSearchManager>();
                app.Play();
                app.Until(() =>
                    economy.HasFetchedPackages.Value && crosswords.IsActiveAndReady && search.IsWordSearchVisible
                );
            }
        )
    {
        Devices.Backend.Do(call =>
            call.Feature<Wallet>().Give(call, Player, "com.brisko.lexa3.coin.2600", "enough for a month")
        );
    }

    private CrosswordsManager Crosswords => App.Get<CrosswordsManager>();

    private WordSearchManager Search => App.Get<WordSearchManager>();

    private CrosswordsUIManager Help => App.Get<CrosswordsUIManager>();

    private WordWheelManager Wheels => App.Get<WordWheelManager>();

    [Theory]
    [InlineData(8)]
    public void Each_puzzle_counts_once_and_coins_pay_for_letters_that_are_there(int days)
    {
        for (var day = 1; day <= days; day++)
        {
            App.Until(() => Crosswords.IsActiveAndReady && !Crosswords.IsCurrentPuzzleComplete);
            App.Wait(Crosswords.FetchCurrentPuzzleDefinitionAsync());
            for (var help = Chance.Next(3); help > 0; help--)
                DoAmongFaults(() => Help.PurchasePowerupAsync(CrosswordsUIManager.RevealLetters));
            for (var hints = Chance.Next(3); hints > 0 && Wheels.FirstPlayable is { } wheel; hints--)
                DoAmongFaults(() => Wheels.Hint(wheel.Number));
            Settle(() => !App.Get<Outbox>().HasSomethingToSend);
            var letters = Crosswords.Model.FilledCells.Count(static cell =>
                cell.State == CellLetterState.FilledByReveal
            );
            Assert.Equal((day, letters), (day, 5 * CountToday("letter_reveal_powerup")));

            while (!Crosswords.IsCurrentPuzzleComplete && !App.Get<Outbox>().HasSomethingToSend)
            {
                FillCrossword();
                App.Skip(TimeSpan.FromSeconds(day));
                DoAmongFaults(() => Help.StartCompletionFlowAsync(day));
            }
            while (Wheels.FirstPlayable is { } wheel)
                DoAmongFaults(() => Complete(wheel));
            App.Until(() => Search.BoardModel is not null);
            while (Search.IsPuzzleReadyToPlay)
                DoAmongFaults(FindWords);
            Settle(() => !App.Get<Outbox>().HasSomethingToSend);
            Assert.Equal((day, (day - 1) % 12 + 1), (Crosswords.PuzzlesCompleted, Search.Model.NumPuzzlesComplete));
            Devices.Backend.Do(AssertCountedOnce);

            Devices.Switch();
            App.Skip(TimeSpan.FromSeconds(Crosswords.TimeUntilRolloverSeconds + 1));
        }
    }

    [Fact(Explicit = true)]
    public void They_still_do_after_years() =>
        Each_puzzle_counts_once_and_coins_pay_for_letters_that_are_there(
            int.Parse(Environment.GetEnvironmentVariable("DAYS") ?? "3000")
        );

    private void DoAmongFaults(Func<Task> act)
    {
        _ = act();
        App.Run(seconds: Chance.NextDouble());
        switch (Chance.Next(6))
        {
            case 0:
                Devices.Backend.Kill();
                break;
            case 1:
                Devices.KillApp();
                break;
        }
    }

    private void FillCrossword()
    {
        // Whoever comes back after a kill opens the puzzle again.
        App.Wait(Crosswords.FetchCurrentPuzzleDefinitionAsync());
        Crosswords.DebugFillGridWithCorrectLetters();
    }

    private Task Complete(WordWheelPuzzleData wheel)
    {
        foreach (var word in wheel.Board!.WordObjs)
            Wheels.Play(wheel, (string)word[0]!);
        return Task.CompletedTask;
    }

    private Task FindWords()
    {
        foreach (var word in Search.BoardModel!.WordsLeftToFind.ToList())
            Search.SaveFoundWord(word);
        return Search.CompleteWordSearchPuzzle();
    }

    /// <summary>Waits over a good line for what is still to be said.</summary>
    private void Settle(Func<bool> isDone) =>
        Devices.OverGoodLine(() =>
        {
            App.IsOnline.Value = false;
            App.Run(seconds: 0.1);
            App.IsOnline.Value = true;
            RunUntil(isDone);
            var asked = Economy.FetchCurrentUserInventory();
            App.Until(() => asked.IsCompleted);
            Devices.Backend.Do(call =>
                Assert.Equal(call.Feature<Wallet>().Count(call, Player, Wallet.Coins), Economy.CoinBalance)
            );
        });

    private long CountToday(string product)
    {
        long count = 0;
        Devices.Backend.Do(call =>
            count = call.Data.Number(
                $"""
                select count(*) from ledger where player = {Player.Value} and count < 0 and source like {product + "%"}
                    and time >= {GameDay.Of(call.Now).ToUnixTimeSeconds()}
                """
            ) ?? 0
        );
        return count;
    }

    private void AssertCountedOnce(Call call)
    {
        // Each week of nine wheels has brought one box, and each hint that was paid has shown its letter.
        Assert.Equal(
            call.Data.Number(
                $"""
                select count(*) from (select week from word_wheels where puzzle <= 9 and is_complete group by week having count(*) = 9)
                """
            ),
            call.Data.Number($"select count(*) from claimables where package = {Box}")
        );
        var shown = call.Data.Number($"select sum(hints) from word_wheels") ?? 0;
        var free = call.Data.Number($"select count(*) from word_wheel_events where flags & 4") ?? 0;
        var paid = call.Data.Number($"select count(*) from ledger where source like 'word wheel hint%'") ?? 0;
        Assert.Equal(free + paid, shown + Wheels.HintsLeft);
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"{Devices.Line.Faults} faults, {Crosswords.PuzzlesCompleted} crosswords, {paid} paid hints"
        );
    }
}

using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.WordSearch;

/// <summary>Solves the word search each day, with hints, on a bad line, and with a device that goes out at any moment.</summary>
public sealed class WordSearchYearTest : IDisposable
{
    private const int HintCost = 10;

    private readonly Random _chance = new(1);
    private TestApp _app = new(
        static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameUIManager>()
                .AddFeaturesBeside<StoreUIManager>()
                .AddFeaturesBeside<GuildsManager>()
                .AddFeaturesBeside<WordSearchManager>(),
        content: TestContent.DailyWordSearch
    );
    private HqxId _player;

    private WordSearchManager Search => _app.Get<WordSearchManager>();

    private int Hints => Search.BoardModel!.HintData.Sum(static hint => hint.Indices.Count);

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData(14)]
    public void Each_day_counts_once_and_coins_are_paid_only_for_hints_that_are_there(int days)
    {
        using var log = new RecordedLog();
        Begin();
        _app.Until(() => Search.HintRemainingInventory == 1);
        var coins = Count(Wallet.Coins);
        for (var (day, hints) = (1, 0); day <= days; day++)
        {
            for (var tries = _chance.Next(3); tries > 0 && Count(Wallet.Coins) >= HintCost; tries--)
            {
                LoseSome();
                _ = _app.Get<WordSearchUIManager>().AttemptShowHint();
                GoOutOrOn();
            }
            // A hint that may be paid for is asked for once more.
            while (Search.IsHintOpen)
            {
                var hint = _app.Get<WordSearchUIManager>().AttemptShowHint();
                _app.Until(() => hint.IsCompleted);
            }
            hints += Hints;

            foreach (var word in Search.BoardModel!.WordsLeftToFind.ToList())
                Search.SaveFoundWord(word);
            LoseSome();
            _ = Search.CompleteWordSearchPuzzle();
            GoOutOrOn();
            _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);

            var left = Count(WordSearchManager.HintProduct);
            var paid = HintCost * (hints + left - 1);
            Assert.Equal((day, coins + PrizesOf(day) - paid), (day, Count(Wallet.Coins)));
            _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
            _app.Run(1);
            Assert.Equal(
                (day, Count(Wallet.Coins), left),
                (day, _app.Get<EconomyManager>().CoinBalance, Search.HintRemainingInventory)
            );
            _app.Clock.Advance(TimeSpan.FromSeconds(Search.TimeToRolloverSeconds + 1));
            _app.Run(1);
            _app.Until(() => Search.IsPuzzleReadyToPlay);
        }
    }

    [Fact(Explicit = true)]
    public void The_same_for_years() =>
        Each_day_counts_once_and_coins_are_paid_only_for_hints_that_are_there(
            int.Parse(Environment.GetEnvironmentVariable("DAYS") ?? "10000")
        );

    private static int PrizesOf(int solved) =>
        solved / 12 * 60 + (solved % 12 >= 3 ? 10 : 0) + (solved % 12 >= 7 ? 20 : 0);

    private void Begin()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = (_app.Get<WordSearchUIManager>(), _app.Get<EconomyManager>(), _app.Get<ExternalAssetManager>());
        _player = _app.Play();
        _app.Until(() => Search.BoardModel is not null);
    }

    private void LoseSome() =>
        _app.Answers.Lost = request =>
            request.RequestId?.Contains("word_search", StringComparison.Ordinal) == true && _chance.Next(3) == 0
                ? Loss.Answer
                : Loss.Nothing;

    /// <summary>The device goes out at once, later, or not at all.</summary>
    private void GoOutOrOn()
    {
        _app.Run(_chance.Next(3));
        if (_chance.Next(3) == 0)
        {
            _app = _app.Restart();
            Begin();
        }
        _app.Answers.Lost = static _ => Loss.Nothing;
        Reconnect();
    }

    private void Reconnect()
    {
        _app.IsOnline.Value = false;
        _app.Run(1);
        _app.IsOnline.Value = true;
        _app.Run(1);
    }

    private int Count(string product)
    {
        var count = 0;
        _app.Backend.Do(call => count = call.Feature<Wallet>().Count(call, _player, product));
        return count;
    }
}

/*
 * Checks how often favorable starting hands are handed out and how their letters are arranged. The
 * constructor waits until the manager is initialized, since both tests question it directly.
 */
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests.Game;

public sealed class FavorableStartingHandsManagerTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures());
    private readonly FavorableStartingHandsManager _hands;

    public FavorableStartingHandsManagerTest()
    {
        _hands = _app.Get<FavorableStartingHandsManager>();
        _app.Until(() => _hands.IsInitialized.Value);
    }

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void There_is_one_a_day_and_three_a_week()
    {
        var days = "";
        for (var day = 0; day < 15; day++)
        {
            var given = 0;
            // Takes hands until the manager refuses, so a second one on the same day would show as
            // a 2.
            for (; _hands.ShouldCreateFavorableStartingHandGame(); given++)
                _hands.IncrementFavorableStartingHandsGameCreated();
            days += given;
            _app.Skip(TimeSpan.FromHours(24.1));
        }
        // Three days give one each, then four give none. Seven skips of 24.1 hours make 168.7,
        // just over a week, so the eighth digit is 1 again.
        Assert.Equal("111000011100001", days);
    }

    [Theory]
    [InlineData("PLANETS", "STONE", 's', 6)]
    [InlineData("PLANETS", null, 'x', -1)]
    [InlineData("AT", "TEA", 't', 1)]
    [InlineData("A", null, 'a', 0)]
    public void Two_letters_of_the_word_change_places_but_never_the_one_that_is_on_the_board(
        string word,
        string? played,
        char kept,
        int place
    )
    {
        var game = new GameModel();
        game.GameData.StartingTileRackWord = word;
        if (played is not null)
            game.AddMove(new MoveData { Words = [played] });
        // Repeated, because a single arrangement could be right by luck.
        for (var i = 0; i < 20; i++)
        {
            var letters = _hands.GetTileSorting(game);
            Assert.Equal(word.ToLowerInvariant().Order(), letters.Order());
            // No letter occurs twice in PLANETS, so one exchange differs in exactly two places.
            // Words of one or two letters stay as they are.
            Assert.Equal(
                word.Length > 2 ? 2 : 0,
                letters.Zip(word.ToLowerInvariant()).Count(pair => pair.First != pair.Second)
            );
            if (place >= 0)
                Assert.Equal(kept, letters[place]);
        }
    }
}

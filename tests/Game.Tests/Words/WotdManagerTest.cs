using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class WotdManagerTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    private WotdManager Words => _app.Get<WotdManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_day_has_its_word_and_remembers_those_before()
    {
        var changes = new Heard<CarouselNeedsUpdateEvent>();
        _ = Words;
        _app.Play();
        _app.Until(() => Words.WordOfTheDay is not null);
        var first = Words.WordOfTheDay;
        Assert.Equal((30, 1), (Words.PastWords.Count, Words.CardCount));
        Assert.DoesNotContain(Words.PastWords, day => day.Word == first);
        _ = Words.FetchDefinitionIfNeeded();
        _app.Until(() => Words.Definition?.FirstDefinition is not null);

        var before = changes.Count;
        _app.Clock.Advance(TimeSpan.FromDays(1));
        _app.Run(2);
        Assert.NotEqual(first, Words.WordOfTheDay);
        Assert.Equal(first, Words.PastWords[0].Word);
        Assert.Null(Words.Definition);
        Assert.True(changes.Count > before);
    }
}

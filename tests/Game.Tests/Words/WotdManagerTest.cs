using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class WotdManagerTest : IDisposable
{
    private readonly News _news = new();
    private readonly TestApp _app;

    public WotdManagerTest() => _app = new(table => table.AddAllBelowFeatures().Add(_ => _news));

    private WotdManager Words => _app.Get<WotdManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_day_has_its_word_and_remembers_those_before()
    {
        // Between noon here and noon at the back end both have the same date, wherever the test runs.
        _app.Clock.Advance(TimeSpan.FromHours(12) - _app.Clock.LocalTimeZone.BaseUtcOffset / 2);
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

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void The_desktop_tells_the_word_of_a_day_in_the_players_evening(bool isSwitchedOn, bool hasNewsInItsPlace)
    {
        var isWanted = isSwitchedOn && !hasNewsInItsPlace;
        _ = _app.Get<News>();
        _app.Get<BriskoPushNotification>().AreAllowed = true;
        _ = Words;
        _app.Play();
        _app.Until(() => Words.WordOfTheDay is not null);
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.WordOfTheDayNotifs, isSwitchedOn);
        _news.IsWotdTakeoverActive = hasNewsInItsPlace;
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        _app.Stage.Desktop.Leave();
        for (var day = 1; day <= 5; day++)
        {
            _app.Skip(TimeSpan.FromHours(8));
            SkipTo(hour: 17);
            _app.Run(1);
            Assert.Equal(isWanted ? day : 0, _app.Stage.Desktop.Notices.Count);
            if (isWanted)
                Assert.Contains(Words.WordOfTheDay!, _app.Stage.Desktop.Notices[^1].Text, StringComparison.Ordinal);
        }
    }

    /// <summary>The day after, unless it is past midnight only.</summary>
    private void SkipTo(int hour)
    {
        var now = TimeZoneInfo.ConvertTime(_app.Clock.GetUtcNow(), _app.Clock.LocalTimeZone).DateTime;
        _app.Skip(now.Date.AddDays(now.Hour < 2 ? 0 : 1).AddHours(hour) - now);
    }

    private sealed class News : IWotdTakeover
    {
        public bool IsWotdTakeoverActive { get; set; }
    }
}

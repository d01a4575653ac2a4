/*
 * Plays one tap on the event card and reads what was counted for it. The constructor builds the
 * app with an AnalyticsManager that reports to _told, so the test can look there for what the tap
 * has sent. The card is shown by hand, with no screen around it that would have to be opened
 * first.
 */
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class EventCardTest : IDisposable
{
    private readonly SilentTrackService _told = new();
    private readonly TestApp _app;

    public EventCardTest() =>
        _app = new TestApp(table =>
            table
                .AddAllBelowFeatures()
                .AddLeaderboards()
                .AddFeaturesBeside<GameUIManager>()
                .AddFeaturesBeside<StoreUIManager>()
                .AddFeaturesBeside<GuildsManager>()
                .AddFeaturesBeside<DoziRodoUIManager>()
                .Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => default))
        );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_tap_above_the_games_is_counted_for_the_card_and_for_the_event()
    {
        var (race, _) = (_app.Get<DoziRodoUIManager>(), _app.Get<ExternalAssetManager>());
        _app.Play();
        _app.Until(() => race.IsInitialized.Value);
        _app.Stage.Show("events/FeatureCard", static card =>
            card.Get<EventFeatureCardViewModel>()!
                .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.DoziRodo, 2))
        );
        _app.Stage.Tap("FeatureCard");
        // Compared in order and in number, so a count sent twice fails too. The 2 is the one
        // handed to the card above; the other two counts carry no value.
        Assert.Equal(
            ["dozi_rodo view ", "dozi_rodo clicked 2", "dozi_rodo click "],
            from one in _told.Counts
            where one.Taxonomy.Kingdom == "feature_carousel"
            select $"{one.Taxonomy.Phylum} {one.Taxonomy.Clazz} {one.Value}"
        );
    }
}

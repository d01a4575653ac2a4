using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Home;

namespace Lexaloo.Tests.Home;

public sealed class FeatureCarouselTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddGamesList().Add(static _ => new Shop())
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void The_carousel_stands_above_the_games_while_a_feature_has_cards()
    {
        var shop = _app.Get<Shop>();
        var carousel = _app.Get<FeatureCarouselManager>();
        var list = _app.Get<GamesListManager>();
        _app.Play();
        _app.Until(() => list.IsInitialized.Value && _app.Get<UserManager>().HasCurrentUser.Value);
        Assert.False(HasCarousel());
        shop.CardCount = 2;
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        _app.Until(HasCarousel);
        Assert.Equal(
            [new(FeatureCarouselSection.Offers, 0), new(FeatureCarouselSection.Offers, 1)],
            carousel.VisibleSections
        );

        bool HasCarousel() => list.Sections.FirstOrDefault()?.Type == GamesListSectionType.FeatureCarousel;
    }

    private sealed class Shop : IFeatureCarouselFeature
    {
        public FeatureCarouselSection SectionName => FeatureCarouselSection.Offers;

        public int CardCount { get; set; }
    }
}

/*
 * Checks when the carousel of feature cards appears in the games list and how the list behaves
 * meanwhile. The nested Shop is the feature under control: a test sets its CardCount and section,
 * then dispatches CarouselNeedsUpdateEvent so that the change is noticed. Its Ready task decides
 * when the list may stop waiting for cards. Some tests read the managers' sections only, others
 * show the games panel and look at its rows.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Home;

public sealed class FeatureCarouselTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddSocialConnect().AddFriends().AddGamesList().Add(static _ => new Shop())
    );

    public FeatureCarouselTest() => _ = _app.Get<EconomyManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void The_carousel_stands_above_the_games_while_a_feature_has_cards()
    {
        var shop = _app.Get<Shop>();
        var carousel = _app.Get<FeatureCarouselManager>();
        var list = _app.Get<GamesListManager>();
        _app.Play();
        _app.Until(() => list.IsInitialized.Value && _app.Get<UserManager>().HasCurrentUser.Value);
        // The list is initialized and a user is there, so the carousel is missing because Shop has
        // no cards, not because it is too early.
        Assert.False(HasCarousel());
        shop.CardCount = 2;
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        _app.Until(HasCarousel);
        // A count of 2 becomes two entries of the same section, with the indexes 0 and 1.
        Assert.Equal(
            [new(FeatureCarouselSection.Offers, 0), new(FeatureCarouselSection.Offers, 1)],
            carousel.VisibleSections
        );

        // Looks at the first section alone, so the carousel must not just exist but stand on top.
        bool HasCarousel() => list.Sections.FirstOrDefault()?.Type == GamesListSectionType.FeatureCarousel;
    }

    [Fact]
    public void A_card_that_events_want_but_nobody_makes_there_stays_where_it_is()
    {
        _app.Get<Shop>().CardCount = 1;
        var carousel = _app.Get<FeatureCarouselManager>();
        _app.Play();
        SecondLayout.Switch(_app, isOn: true);
        // The ordering names the offers, yet the card comes from Shop. It has to show exactly
        // once, neither lost nor doubled.
        _app.Choose(ExvoOptimizations.EventCarousel, ("content_ordering", """[{"id": "offers"}]"""));
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        Assert.Single(carousel.VisibleSections);
    }

    [Fact]
    public void The_list_waits_for_the_cards_after_a_login_and_never_moves_under_a_finger()
    {
        var shop = _app.Get<Shop>();
        _app.Get<FeatureCarouselManager>();
        _app.Get<PickMyMatchUIManager>();
        _app.Get<ExternalAssetManager>();
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        _app.Stage.Show("home/GamesPanel", panel => panel.Get<GamesScreenViewModel>()!.Initialize(tab));
        _app.Play();
        // Only there the cards stand above all else.
        SecondLayout.Switch(_app, isOn: false);
        _app.Until(() => _app.Get<GamesListManager>().Sections.Count > 0);
        // The sections are known, but Shop is not ready yet, so the panel must not claim that
        // there are no games.
        Assert.False(_app.Stage.Has("NoGames_01"));

        shop.Ready.SetResult();
        _app.Until(() => _app.Stage.Has("PickMyMatchCell_03"));
        // A finger rests on the row while the carousel is put in above it.
        _app.Stage.Put("PickMyMatchCell_03", finger: 0);
        shop.CardCount = 1;
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        // Waits for the data, not for the screen: the sections have changed already while the row
        // under the finger keeps its place.
        _app.Until(() =>
            _app.Get<GamesListManager>().Sections.Any(one => one.Type == GamesListSectionType.FeatureCarousel)
        );
        _app.Run(0.2);
        Assert.True(_app.Stage.Has("PickMyMatchCell_03"));
        _app.Stage.Lift(finger: 0);
        // With the finger gone the list catches up, and the carousel above moves the row's number
        // from 03 to 04.
        _app.Until(() => _app.Stage.Has("PickMyMatchCell_04"));
    }

    [Fact]
    public void A_social_network_is_offered_on_a_card()
    {
        var shop = _app.Get<Shop>();
        (shop.SectionName, shop.CardCount) = (FeatureCarouselSection.IncentivizedFbConnect, 1);
        // Completed before the manager and the panel exist, so nothing has to wait for Shop here.
        shop.Ready.SetResult();
        _app.Get<FeatureCarouselManager>();
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        _app.Stage.Show("home/GamesPanel", panel => panel.Get<GamesScreenViewModel>()!.Initialize(tab));
        _app.Play();
        _app.Until(() => _app.Stage.HasText("Connect your social network, and get 50 coins."));
    }

    private sealed class Shop : IFeatureCarouselFeature
    {
        public FeatureCarouselSection SectionName { get; set; } = FeatureCarouselSection.Offers;

        public int CardCount { get; set; }

        /// <summary>
        /// Can be completed once; a second SetResult throws. Tests that leave it open keep
        /// WhenReady pending to their end.
        /// </summary>
        public TaskCompletionSource Ready { get; } = new();

        public Task WhenReady => Ready.Task;
    }
}

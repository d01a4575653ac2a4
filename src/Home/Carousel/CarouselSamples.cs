using Lexaloo.Common.Observables;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Store;

namespace Lexaloo.Home;

internal static class CarouselSamples
{
    [Sample]
    public static async Task WordOfTheDay(ModelRoot root)
    {
        await GamesListSamples.LogIn(root);
        await root.WotdManager.FetchDefinitionIfNeeded();
        PanelScreen
            .Show(Content.Load<SceneObject>("home/WotdCard").WaitInPlace()!)
            .Get<WotdCarouselCellViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.WOTD, 0));
    }

    [Sample]
    public static async Task Scene(ModelRoot root)
    {
        await GamesListSamples.LogIn(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("home/SceneCard").WaitInPlace()!)
            .Get<WatchToEarnFeatureCarouselSectionViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.WatchToEarn, 0));
    }

    /// <summary>Above the games, in the store and among friends, among suggested players, and in the settings.</summary>
    [Sample]
    public static void Connect(ModelRoot root)
    {
        // The cards ask for it.
        _ = root.IncentivizedFBConnectUIManager;
        var row = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoSettingsCell>("FacebookCellCell")!;
        PanelScreen.ShowCards(
            ("home/ConnectCard", [new FeatureCarouselSectionData(FeatureCarouselSection.IncentivizedFbConnect, 0)]),
            ("people/FriendsConnectCard", []),
            ("home/DiscoverCard", [DiscoverCandidate.FacebookConnect, 0]),
            ("people/SettingsFacebookCell", [row, 0, new SettingsSectionModel(SettingsListSectionType.Account, [row])])
        );
    }

    /// <summary>Those that a player sees only now and then.</summary>
    [Sample]
    public static async Task Others(ModelRoot root)
    {
        _ = (root.OffersManager, root.SoloChallengeUIManager, root.Get<SoloChallengeDLCSystem>());
        await GamesListSamples.LogIn(root);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        MakeOffer(root);
        while (root.SoloChallengeManager.EarliestActiveMiniLaddersSequence is null)
            await Task.Yield();
        PanelScreen.ShowCards(
            ("home/SoloCard", [new FeatureCarouselSectionData(FeatureCarouselSection.SoloChallenge, 0)]),
            (
                "home/OfferCard",
                [new FeatureCarouselSectionData(FeatureCarouselSection.Offers, 0, "lxo3_offer_welcome")]
            ),
            ("home/InviteCard", [new FeatureCarouselSectionData(FeatureCarouselSection.InviteFriend, 0)]),
            ("home/PickMyMatchCell", []),
            ("solo/NewGame", [root.SoloChallengeManager.EarliestActiveMiniLaddersSequence])
        );
    }

    /// <summary>The card of a page, and one with all that a card can say.</summary>
    [Sample]
    public static async Task News(ModelRoot root)
    {
        await GamesListSamples.LogIn(root);
        await root.ExvoManager.WhenNetworkDataAvailable;
        var news = ExvoOptimizations.CommsCenter.Name;
        root.ExvoManager.Model.Results[news] = new(
            news,
            "sample",
            new Dictionary<string, string>
            {
                ["master_on"] = "true",
                ["configuration"] = """
                [{"feature_id": "page", "header_left": "news_whats_new_bar", "title_text": "news_whats_new_card",
                  "image_right": "pictures/news/your_turn", "show_for_free": true, "end_date": 9999999999},
                 {"feature_id": "all", "header_left": "news_points_bar", "header_right": "news_whats_new_bar",
                  "title_text": "news_points_card", "subtitle_text": "news_side_by_side_card",
                  "cta_text": "news_points_button", "show_for_free": true, "end_date": 9999999999}]
                """,
            }
        );
        GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent([news]));
        PanelScreen.ShowCards(
            ("home/NewsCard", [new FeatureCarouselSectionData(FeatureCarouselSection.CommsChannel, 0, "page")]),
            ("home/NewsCard", [new FeatureCarouselSectionData(FeatureCarouselSection.CommsChannel, 1, "all")])
        );
    }

    /// <summary>Players have it after their first moves.</summary>
    private static void MakeOffer(ModelRoot root)
    {
        var offers = ExvoOptimizations.Offers.Name;
        root.ExvoManager.Model.Results[offers] = new(
            offers,
            "sample",
            new Dictionary<string, string>
            {
                ["config_data"] = """
                {"packages": [{"package_identifier": "lxo3_offer_welcome", "version": 1, "config": {"en": {
                  "config_feature_carousel": {"header": "offer_welcome_header", "title": "lxo3_offer_welcome",
                    "subtitle": "offer_welcome_contents", "background_image": "welcome-card"}}}}]}
                """,
            }
        );
        GameEventBus.Instance.Dispatch(new ExvoExperimentsFetchedEvent([offers]));
    }
}

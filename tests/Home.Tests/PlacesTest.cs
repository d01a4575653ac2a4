/*
 * Proves that a feature can join the home bar, the games list, the carousel and the after-turn
 * dialog just by implementing their interfaces. The nested Postcards is that feature, and the
 * constructor adds database rows whose ids and kinds match what it returns. Once the managers are
 * ready, the tests show the games panel or the after-turn dialog and look for the feature's parts
 * on the stage. Changes are announced on GameEventBus after the feature's state has been set,
 * because the screens read it again when they hear the event.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

/// <summary>A feature that the home screen doesn't know joins each of its places.</summary>
public sealed class PlacesTest : IDisposable
{
    private readonly Heard<GamesListCellVisibilityChangedEvent> _seen;
    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<UserViewModel>()
            .AddGamesList()
            .AddAfterTurn()
            .Add(static _ => new Postcards())
    );
    private readonly SomeGames _some;

    public PlacesTest()
    {
        // Made here rather than at the field, since field initializers run before this body and
        // the listener should come after the app but before the rows and managers.
        _seen = new();
        // Each row is matched by name: the button by HomeBarButtonId, the section by SectionType,
        // the card by its cell type and the banner by the word "Postcards". A name changed on one
        // side only would leave that place empty.
        _app.AddRows(
            new ProtoHomeBarButton { Id = "PostcardsButton", Icon = "icons/bell" },
            CellOf(
                FeatureList.Games,
                nameof(GamesListSectionType.FlashSoloChallengeCreateYourTurn),
                "home/PickMyMatchCell"
            ),
            CellOf(FeatureList.AfterTurn, nameof(AfterTurnCellType.Crosswords), "home/RematchAfterTurnCard"),
            CellOf(FeatureList.AfterTurnBanners, "Postcards", "home/PickMyMatchCell")
        );
        _ = new SceneObject("DialogRoot", box: false);
        _ = (_app.Get<Postcards>(), _app.Get<FeatureCarouselManager>(), _app.Get<ExternalAssetManager>());
        _ = _app.Get<AfterTurnUIManager>();
        _app.Play();
        _some = new SomeGames(_app);
        // The after-turn dialog and its experiment variables are used by a test without further
        // waiting, so both have to be ready here.
        _app.Until(() => _app.Get<AfterTurnUIManager>().IsInitialized.Value);
        _app.Until(() => _app.Get<ExvoManager>().CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
    }

    private Postcards Feature => _app.Get<Postcards>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void It_has_a_button_a_section_and_a_card_among_the_games()
    {
        ShowGames();
        Assert.Equal("3", _app.Stage.Text("BarButton_01/Count"));
        Feature.HomeBarBadge.NumericValue = 4;
        // The bar is told to read the badge again; the count goes from 3 to 4 without the panel
        // being rebuilt.
        GameEventBus.Instance.Dispatch(HomeBarNeedsUpdateEvent.Instance);
        _app.Until(() => _app.Stage.Text("BarButton_01/Count") == "4");
        _app.Stage.Tap("BarButton_01");
        Assert.True(Feature.IsOpen);

        Assert.True(_app.Stage.HasText("Quick game"));
        Assert.True(_app.Stage.HasText("Connect your social network, and get 50 coins."));
    }

    [Fact]
    public void It_hears_what_is_in_sight_and_points_at_a_game_and_at_its_card()
    {
        // With two moves the opponent played last, so it is the player's turn. The game is an hour
        // older than the twelve that follow and gets id -1, while they get -2 to -13.
        var game = _some.Add(moves: 2, hoursAgo: 3, opponent: 1001);
        for (var i = 0; i < 12; i++)
            _some.Add(moves: 2, hoursAgo: 2, opponent: 1001);
        ShowGames();
        Assert.Contains(_seen.Events, static change =>
            change.IsVisible && change.Cell.Get<GamesListGameCellViewModel>() is not null
        );

        var told = new List<string>();
        GameEventBus.Instance.Dispatch(
            new GameCellHighlightEvent(
                "games_more_hint",
                game.Id!.Value,
                () => told.Add("shown"),
                () => told.Add("over")
            )
        );
        _app.Run(1);
        Assert.Equal(["shown"], told);
        // No game added here has the id 12345, so this callback must stay silent. The check after
        // the tap would show "other" in the list if it ran.
        GameEventBus.Instance.Dispatch(new GameCellHighlightEvent("games_more_hint", 12345, () => told.Add("other")));
        // Evaluated lazily, when First asks for it. By then the highlighted cell is the one whose
        // tooltip is to be shown, and tapping it ends the highlight, which adds "over".
        var cell = _seen.Events.Select(static change => change.Cell.Get<GamesListGameCellViewModel>());
        _app.Stage.Tap(cell.First(static one => one?.FtueTooltipData.TooltipAction == TooltipAction.Show)!.Object.Name);
        _app.Run(1);
        Assert.Equal(["shown", "over"], told);

        // The card is far above what the player sees.
        _app.Get<GamesListManager>().SetScrollTarget(GamesListSectionType.YourTurn);
        _app.Run(1);
        GameEventBus.Instance.Dispatch(
            new CarouselHighlightEvent(FeatureCarouselSection.IncentivizedFbConnect, "games_more_hint", () =>
                told.Add("card")
            )
        );
        _app.Run(2);
        // The callback runs only once the card is shown, so the list must have scrolled up to it
        // within the two seconds.
        Assert.Equal("card", told[^1]);
    }

    [Fact]
    public void It_offers_a_card_and_a_banner_after_a_turn()
    {
        var manager = _app.Get<AfterTurnUIManager>();
        var priority = _app.Get<ExvoManager>().GetOptimization(ExvoOptimizations.ATUX)!.Variables!;
        ((IDictionary<string, string>)priority)["cell_priority"] = """["Crosswords"]""";
        _app.Wait(manager.ShowGameboardATUXDialog());
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Write one"));
        // This is the banner, since its row uses the PickMyMatchCell template. The games section
        // uses the same one, but the games panel isn't shown in this test.
        Assert.True(_app.Stage.Has("PickMyMatchCell_01"));
        Feature.HasBanner = false;
        // With HasBanner false the feature returns an empty list, and the open dialog has to drop
        // the banner within a tenth of a second.
        GameEventBus.Instance.Dispatch(AfterTurnBannersChangedEvent.Instance);
        _app.Run(0.1);
        Assert.False(_app.Stage.Has("PickMyMatchCell_01"));
    }

    /// <summary>
    /// The id comes from the list alone, as in "TestGames", so a second row for the same list would
    /// get the same id.
    /// </summary>
    private static ProtoListCell CellOf(FeatureList list, string kind, string template) =>
        new()
        {
            Id = $"Test{list}",
            List = list,
            Kind = kind,
            PrefabPath = template,
        };

    /// <summary>
    /// Games have to be added before this call if they are to be in the panel when it opens. It
    /// returns once the first cell has reported its visibility, so callers may look at _seen and
    /// the stage right away.
    /// </summary>
    private void ShowGames()
    {
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        _app.Stage.Show("home/GamesPanel", panel => panel.Get<GamesScreenViewModel>()!.Initialize(tab));
        _app.Until(() => _seen.Count > 0);
    }

    private sealed class Postcards
        : InjectableBase,
            IHomeBarFeature,
            IGamesListFeature,
            IFeatureCarouselFeature,
            IAfterTurnFeature
    {
        public Postcards() => Init();

        public string HomeBarButtonId => "PostcardsButton";

        public NotificationBadgeModel HomeBarBadge { get; } =
            new() { BadgeDisplayType = BadgeDisplayType.Text, NumericValue = 3 };

        public bool IsOpen { get; private set; }

        public bool HasBanner { get; set; } = true;

        public GamesListSectionType SectionType => GamesListSectionType.FlashSoloChallengeCreateYourTurn;

        /// <summary>
        /// The feature is its own single item, which gives the section exactly one cell.
        /// </summary>
        public IReadOnlyList<object> Items => [this];

        public FeatureCarouselSection SectionName => FeatureCarouselSection.IncentivizedFbConnect;

        public int CardCount => 1;

        public Task WhenReady => Task.CompletedTask;

        /// <summary>
        /// The condition holds at all times, so whether the card appears depends on the row and on
        /// cell_priority. Its title "Write one" is what the test looks for.
        /// </summary>
        public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
            [
                new(
                    AfterTurnCellType.Crosswords,
                    AfterTurnSection.Pve,
                    static () => true,
                    static _ => [new(AfterTurnCellType.Crosswords, "Write one", "Go")]
                ),
            ];

        public void OpenFromHomeBar() => IsOpen = true;

        /// <summary>
        /// Read anew on each call, so a change of HasBanner shows as soon as the banners are asked
        /// for again.
        /// </summary>
        public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard) =>
            HasBanner ? [new("Postcards", Place: 1)] : [];
    }
}

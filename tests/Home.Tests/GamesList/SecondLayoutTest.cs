/*
 * Checks how the second layout of the games list sorts, folds and counts its sections, and in two
 * theories compares it with the first. The constructor starts an app with a current user and makes
 * the SomeGames that each test fills. Tests of sections read them from GamesListManager after
 * switching the layout, while those that look at cells and buttons call Show to put the panel on
 * the stage. OneFeature plays a feature with cards, and a test sets its items before it switches.
 */
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

public sealed class SecondLayoutTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<UserViewModel>().AddGamesList().Add(static _ => new OneFeature())
    );
    private readonly SomeGames _some;

    public SecondLayoutTest()
    {
        // Asked for before Play, so that the list and the feature exist when the app starts.
        _ = (_app.Get<OneFeature>(), _app.Get<ExternalAssetManager>(), _app.Get<GamesListManager>());
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        _some = new SomeGames(_app);
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_section_that_was_opened_stays_so_while_others_move()
    {
        for (var i = 0; i < 7; i++)
            _some.Add(moves: 2, hoursAgo: 1, opponent: 1001);
        Show();
        // Of seven games four have cells and the button counts the rest, 7 - 4 = 3.
        Assert.Equal((4, "7", "3 more games"), (Cells, _app.Stage.Text("Count"), _app.Stage.Text("MoreGames_01/Text")));

        _app.Stage.Tap("MoreGames_01");
        _app.Run(0.5);
        // This game comes while the section is open, so all 8 have cells; a section that folded up
        // on the update would show 4.
        _some.Add(moves: 4, hoursAgo: 0, opponent: 1001);
        _app.Run(0.5);
        Assert.Equal((8, "Show fewer"), (Cells, _app.Stage.Text("MoreGames_01/Text")));

        _app.Stage.Tap("MoreGames_01");
        _app.Run(0.5);
        Assert.Equal((4, "4 more games"), (Cells, _app.Stage.Text("MoreGames_01/Text")));
    }

    [Fact]
    public void A_single_game_more_stands_where_the_button_to_it_would_be()
    {
        for (var i = 0; i < 5; i++)
            _some.Add(moves: 2, hoursAgo: 1, opponent: 1001);
        Show();
        // Four cells and a button would take as many rows as five cells, so the fifth game is
        // shown itself.
        Assert.Equal((5, false), (Cells, _app.Stage.Has("MoreGames")));
    }

    /// <summary>Of the puzzles and cards below them some may stand beside the list.</summary>
    [Fact]
    public void The_heading_of_ones_turns_counts_no_cards_of_each_day()
    {
        _some.Add(moves: 2, hoursAgo: 1, opponent: 1001);
        // One item gives the feature a section, which the first assertion confirms; without it a
        // count of 1 would prove nothing about cards.
        _app.Get<OneFeature>().Items = [new object()];
        SecondLayout.Switch(_app);
        var sections = _app.Get<GamesListManager>().Sections;
        Assert.Contains(sections, static section => section.Type == GamesListSectionType.GameMode);
        Assert.Equal(
            1,
            sections.Single(static section => section.Type == GamesListSectionType.YourTurn).RowsBelowHeading
        );
    }

    [Fact]
    public void Whoever_waits_for_the_player_comes_before_results_and_those_before_cards()
    {
        // The finished game is added first, so the order of adding cannot yield the expected order
        // by chance.
        _some.Add(moves: 2, hoursAgo: 1, opponent: 1001, end: BoardConstants.MetaMoveGameOver);
        _some.Add(moves: 2, hoursAgo: 1, opponent: 1002);
        var card = _app.Get<OneFeature>();
        (card.SectionType, card.Items) = (GamesListSectionType.EventCarousel, [new object()]);
        SecondLayout.Switch(_app);
        Assert.Equal(
            [GamesListSectionType.YourTurn, GamesListSectionType.Results, GamesListSectionType.EventCarousel],
            _app.Get<GamesListManager>().Sections.Select(static section => section.Type)
        );
    }

    [Fact]
    public void A_turn_on_a_ladder_stands_below_the_heading_of_turns_also_when_no_game_waits()
    {
        // The one game here is over, so the 1 below YourTurn has to come from the feature's item.
        _some.Add(moves: 2, hoursAgo: 1, opponent: 1001, end: BoardConstants.MetaMoveGameOver);
        var ladder = _app.Get<OneFeature>();
        (ladder.SectionType, ladder.Items) = (GamesListSectionType.SoloChallengeCreateYourTurn, [new object()]);
        SecondLayout.Switch(_app);
        Assert.Equal(
            [(GamesListSectionType.YourTurn, 1), (GamesListSectionType.Results, 1)],
            _app.Get<GamesListManager>()
                .Sections.Where(static section => section.RowsBelowHeading > 0)
                .Select(static section => (section.Type, section.RowsBelowHeading))
        );
    }

    [Fact]
    public void Its_button_tells_what_is_unread_in_games_that_it_hides()
    {
        // The four games with 1001 are newer than the two with 1002, so they fill the visible rows
        // and the other two fall behind the button.
        var first = _some.Add(moves: 1, hoursAgo: 1, opponent: 1001).Opponent!;
        for (var i = 0; i < 3; i++)
            _some.Add(moves: 1, hoursAgo: 1, opponent: 1001);
        var second = _some.Add(moves: 1, hoursAgo: 5, opponent: 1002).Opponent!;
        _some.Add(moves: 1, hoursAgo: 6, opponent: 1002);
        Show();
        Assert.False(_app.Stage.Has("MoreGames_01/Unread"));
        // One alone would stand above the button then.
        foreach (var writer in (UserModel[])[first, second])
            GameEventBus.Instance.Dispatch(
                new ConversationMessageReceivedHubletEvent(
                    new HubletConversationResponse
                    {
                        ConversationId = ConversationUtils.GetConversationId(
                            _app.Get<LoginManager>().Pid,
                            writer.BriskoAccountId
                        ),
                        MessageId = 1,
                        Pid = writer.BriskoAccountId,
                        Text = "Hello!",
                    }
                )
            );
        _app.Run(0.2);
        // Both opponents have written, so the games keep their order, and the count covers the two
        // hidden ones instead of all six.
        Assert.Equal("2", _app.Stage.Text("UnreadCount"));
    }

    [Fact]
    public void Of_the_games_with_somebody_who_has_a_heart_the_most_urgent_one_comes_first()
    {
        // Ids count down from -1 in the order of adding, so this game is -1 and the short one is
        // -4.
        _some.Add(moves: 2, hoursAgo: 30, opponent: 1001);
        _some.Add(moves: 2, hoursAgo: 1, opponent: 1002);
        var favorite = _some.Add(moves: 2, hoursAgo: 2, opponent: 1002);
        // A short game stands among the others.
        _some.Add(moves: 2, hoursAgo: 20, opponent: 1003, type: "FastRematch");
        // Favorites are given by account id, so this opponent needs one that the update below can
        // name.
        favorite.Opponent!.BriskoAccountId = new Pid(2_000_002);
        SecondLayout.Switch(_app);
        _app.Get<UserManager>().UpdateCurrentUserFavoriteFriends([favorite.Opponent.BriskoAccountId]);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        var games = _app.Get<GamesListManager>().GetGamesInSection(GamesListSectionType.YourTurn);
        // Of the two games with the favorite, -3 has waited 2 hours and -2 just 1, so -3 leads.
        // The rest follow by waiting time, 30, 20 and 1 hours, where the heart gives -2 no
        // advantage.
        Assert.Equal([-3, -1, -4, -2], games.Select(static game => game.Id!.Value));
    }

    /// <summary>However long a program waits, and whichever kind of game the other one plays.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void People_come_before_programs_in_each_section(bool isSecond)
    {
        const long Program = 1001;
        const long Person = 700002;
        foreach (var (moves, end) in ((int, int?)[])[(2, null), (3, null), (2, BoardConstants.MetaMoveGameOver)])
        {
            // The programs have the longest and the shortest wait, 20 and 1 hours, so sorting by
            // time in either direction would put one of them first.
            _some.Add(moves, hoursAgo: 20, end, Program);
            _some.Add(moves, hoursAgo: 10, end, Person);
            _some.Add(moves, hoursAgo: 5, end, Person, type: "vadev_ideve_rematch");
            _some.Add(moves, hoursAgo: 1, end, Program);
        }
        SecondLayout.Switch(_app, isSecond);
        var sections = _app.Get<GamesListManager>().Sections.OfType<GamesListGamesSectionModel>().ToList();
        Assert.Equal(3, sections.Count);
        Assert.All(sections, static section =>
            Assert.Equal([false, false, true, true], section.Games.Select(static game => game.IsAgainstBot))
        );
    }

    /// <summary>Whoever said no has no result to tell.</summary>
    [Theory]
    [InlineData(true, GamesListSectionType.CompletedGames)]
    [InlineData(false, GamesListSectionType.Results)]
    public void Only_the_first_layout_shows_a_refusal_among_the_results(bool isSecond, GamesListSectionType expected)
    {
        _some.Add(moves: 2, hoursAgo: 1, end: BoardConstants.MetaMoveDeclineInvite);
        SecondLayout.Switch(_app, isSecond);
        Assert.Equal(
            expected,
            _app.Get<GamesListManager>().Sections.OfType<GamesListGamesSectionModel>().Single().Type
        );
    }

    /// <summary>
    /// Cells are looked up by name from GameCell_01 to GameCell_20, so with more than 20 in sight
    /// the count would stop at 20.
    /// </summary>
    private int Cells => Enumerable.Range(1, 20).Count(n => _app.Stage.Has($"GameCell_{n:00}"));

    private void Show()
    {
        // The layout is switched before the panel is shown, so the panel starts out in it.
        SecondLayout.Switch(_app);
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        _app.Stage.Show("home/GamesPanel", panel => panel.Get<GamesScreenViewModel>()!.Initialize(tab));
        _app.Run(1);
    }

    /// <summary>
    /// SectionType decides where the rows are placed, which lets one class play cards and a ladder
    /// alike.
    /// </summary>
    private sealed class OneFeature : InjectableBase, IGamesListFeature
    {
        public OneFeature() => Init();

        public GamesListSectionType SectionType { get; set; } = GamesListSectionType.GameMode;

        public IReadOnlyList<object> Items { get; set; } = [];
    }
}

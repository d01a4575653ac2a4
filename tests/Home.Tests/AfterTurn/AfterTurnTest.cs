/*
 * Checks which cards the after-turn list offers, in what order, and what becomes of them when one
 * is tapped or its game changes. The constructor starts an app for the test and waits until users
 * to discover have arrived and the manager is initialized; games are added through _some only
 * after that. Tests of order read BuildCellData through Offered and YourMoves without opening
 * anything, while tests of behaviour call Show and then address cards by their names on the stage.
 * Taps that lead to a game end in Entrance, which records them, and OpponentOfTheDay adds a
 * further card and banners.
 */
using System.Numerics;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Home;

public sealed class AfterTurnTest : IDisposable
{
    /// <summary>
    /// The expectations lean on these section lengths. With a length of 3 for pvp, five games that
    /// wait for the player give three YourMove cards.
    /// </summary>
    private readonly TestApp _app = new(
        table =>
            table
                .AddAllBelowFeatures()
                .AddFriends()
                .AddGamesList()
                .AddAfterTurn()
                .Add(static _ => new Entrance())
                .Add(static _ => new OpponentOfTheDay()),
        device: Device.ShortPhone375,
        // More cards than the game shows.
        content: TestContent.With(
            ("lxo3_atux", "pvp_section_length", "3"),
            ("lxo3_atux", "create_game_section_length", "2"),
            ("lxo3_atux", "pve_section_length", "1")
        )
    );
    private readonly SomeGames _some;

    private AfterTurnUIManager Manager => _app.Get<AfterTurnUIManager>();

    public AfterTurnTest()
    {
        // Both are resolved before Play and the results dropped, because what counts here is that
        // they exist when the app starts.
        _ = _app.Get<ExternalAssetManager>();
        _ = Manager;
        _app.Play();
        // More than 3 means at least four users, as many as the PlaySomeoneNew cards that the
        // first test expects.
        _app.Until(() => _app.Get<DiscoverManager>().DiscoverUsersWithoutGame.Count > 3);
        _some = new SomeGames(_app);
        _app.Until(() => Manager.IsInitialized.Value);
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Games_come_first_then_a_rematch_and_then_others()
    {
        // The count of moves decides whose turn it is: one move leaves it with the opponent, which
        // makes a Nudge card, and two leave it with the player, which makes a YourMove card. The
        // end move makes this game one for a Rematch card.
        var over = _some.Add(moves: 4, hoursAgo: 30, end: BoardConstants.MetaMoveGameOver, opponent: 700003);
        var slow = _some.Add(moves: 1, hoursAgo: 48, opponent: 700004);
        Assert.Equal("Nudge Rematch PlaySomeoneNew PlaySomeoneNew PlaySomeoneNew PlaySomeoneNew PickMyMatch", Offered);
        Assert.Equal([slow, over], Manager.Cells.Take(2).Select(cell => cell.Game));

        // Who can play needn't remind anybody.
        for (var i = 0; i < 5; i++)
            _some.Add(moves: 2, hoursAgo: i);
        // Rematch directly after the third YourMove shows two things at once: the fourth and fifth
        // games are cut off, and the Nudge card is gone.
        Assert.StartsWith("YourMove YourMove YourMove Rematch ", Offered, StringComparison.Ordinal);
    }

    [Fact]
    public void Programs_that_wait_longer_keep_no_friend_out()
    {
        // Ids 1001 to 1003 make three programs, enough to fill the three places if waiting time
        // alone decided.
        for (var program = 1001; program < 1004; program++)
            Assert.True(_some.Add(moves: 2, hoursAgo: 30, opponent: program).IsAgainstBot);
        var (later, sooner) = (_some.Add(moves: 2, hoursAgo: 2), _some.Add(moves: 2, hoursAgo: 3, opponent: 700003));
        // The friend who has waited three hours precedes the one who has waited two, and both
        // precede the programs, which have waited thirty.
        Assert.Equal([sooner, later], YourMoves.Take(2));
        Assert.True(YourMoves.Last()!.IsAgainstBot);
    }

    [Fact]
    public void Who_has_a_card_of_his_own_is_not_offered_twice()
    {
        // The first user to discover gets a finished game and so a rematch, the second gets the
        // feature's own card. Neither may then turn up again among the new opponents.
        var other = _app.Get<DiscoverManager>().DiscoverUsersWithoutGame[0].HqxId.Value;
        _app.Get<OpponentOfTheDay>().User = _app.Get<DiscoverManager>().DiscoverUsersWithoutGame[1];
        _some.Add(moves: 4, hoursAgo: 30, end: BoardConstants.MetaMoveGameOver, opponent: other);
        var users = Manager
            .BuildCellData()
            .Where(cell => cell.CellType != AfterTurnCellType.PickMyMatch)
            .Select(cell => cell.User)
            .ToList();
        // Distinct keeps the first of equal users in place, so the lists differ as soon as one
        // user appears twice.
        Assert.Equal(users.Distinct(), users);
        // Both must still be there, or the list could be free of doubles simply because their
        // cards were dropped.
        Assert.Contains(users, user => user?.HqxId.Value == other);
        Assert.Contains(_app.Get<OpponentOfTheDay>().User, users);
    }

    [Fact]
    public void A_game_that_is_passed_over_again_and_again_makes_room_for_others_and_stays_where_there_is_some()
    {
        var (taken, passed) = (_some.Add(moves: 2, hoursAgo: 5), _some.Add(moves: 2, hoursAgo: 4));
        var third = _some.Add(moves: 2, hoursAgo: 3);
        // Each round names taken as the game that was chosen, so passed and third are the ones
        // passed over. The order is checked before each call, that is after zero, one and two of
        // them.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal([taken, passed, third], YourMoves);
            Manager.IncrementYourTurnIgnoreCount(taken.Id!.Value);
        }
        // After the third call the newest game goes ahead of both that were passed over, although
        // it has waited least. With three places, third falls out.
        var fourth = _some.Add(moves: 2, hoursAgo: 2);
        Assert.Equal([taken, fourth, passed], YourMoves);
        // Hiding a game frees a place, and third comes back: being passed over costs a game its
        // rank, not its card, while there is room.
        _app.Get<GamesManager>().HideGame(taken);
        Assert.Equal([fourth, passed, third], YourMoves);
        _app.Get<GamesManager>().HideGame(fourth);
        Assert.Equal([passed, third], YourMoves);
        Assert.Empty(_app.Get<AfterTurnManager>().ExcludedGames);

        // No chosen game is named this time, so passed and third are both counted, and three calls
        // put both among the excluded.
        for (var i = 0; i < 3; i++)
            Manager.IncrementYourTurnIgnoreCount(0);
        Assert.Equal(2, _app.Get<AfterTurnManager>().ExcludedGames.Count);
        _app.Skip(TimeSpan.FromDays(1));
        _app.Get<AfterTurnManager>().PruneIgnoredGames();
        Assert.Empty(_app.Get<AfterTurnManager>().ExcludedGames);
    }

    [Fact]
    public void A_reminder_takes_its_card_away_and_a_new_game_closes_the_dialog()
    {
        using var expected = new RecordedLog();
        var slow = _some.Add(moves: 1, hoursAgo: 48);
        Show();
        _app.Stage.Tap("NudgeAfterTurnCard_01/Act");
        // The card needs a moment to leave, so the stage is looked at only after 1.2 seconds.
        _app.Run(1.2);
        Assert.True(slow.IsNudged);
        Assert.False(_app.Stage.Has("NudgeAfterTurnCard_01"));

        _app.Stage.Tap("PlaySomeoneNewAfterTurnCard_01/Act");
        _app.Run(1);
        // Entrance answers with null instead of a game, so the dialog must close even though no
        // game came of the tap.
        Assert.Equal(GameCreateType.AtuxDiscover, Assert.Single(_app.Get<Entrance>().Asked).Type);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void Who_moves_while_the_list_is_open_is_not_to_be_reminded_any_more_but_answered()
    {
        var slow = _some.Add(moves: 1, hoursAgo: 48);
        Show();
        Assert.True(_app.Stage.Has("NudgeAfterTurnCard_01"));
        // The game has one move, at index 0, so the opponent's answer takes index 1 and hands the
        // turn to the player.
        slow.Moves.Add(new() { UserId = slow.Opponent!.HqxId, MoveIndex = 1 });
        // Adding to Moves tells nobody. This call is what lets the open list swap the Nudge card
        // for a NextGame card.
        _app.Get<GamesManager>().SaveAndNotifyGame(slow);
        _app.Run(1);
        Assert.False(_app.Stage.Has("NudgeAfterTurnCard_01"));
        _app.Stage.Tap("NextGameCard_01/Act");
        Assert.Equal([slow], _app.Get<Entrance>().Entered);
    }

    [Theory]
    [InlineData(SimulationUpdateReason.PlayerMadeMove, true)]
    [InlineData(SimulationUpdateReason.OpponentMadeMove, false)]
    [InlineData(SimulationUpdateReason.GameOver, false)]
    public void What_came_while_one_waits_goes_with_the_waiting(SimulationUpdateReason change, bool stays)
    {
        _some.Add(moves: 2, hoursAgo: 3);
        Show();
        // The event carries no simulation; the reason alone decides. The player's own move leaves
        // the card standing, a move by the opponent or the end of the game takes it away.
        GameEventBus.Instance.Dispatch(new SimulationChangedEvent(null!, change));
        _app.Run(1);
        Assert.Equal(stays, _app.Stage.Has("NextGameCard_01"));
    }

    [Theory]
    [InlineData(9, "9 days ago")]
    [InlineData(12, "2 days left")]
    public void A_card_says_when_its_game_ends_soon(int daysAgo, string text)
    {
        // A game lasts 14 days here. After 9 days 5 are left and the card still tells its age,
        // after 12 days 2 are left and it tells those instead.
        _some.Add(moves: 2, hoursAgo: daysAgo * 24).Flavor.ClassicGameDurationSeconds = 14 * TimeUtils.DayInSeconds;
        Show();
        Assert.Contains(text, _app.Stage.Text("NextGameCard_01/Subtitle"), StringComparison.Ordinal);
        Assert.Empty(_app.Stage.CutTexts);
    }

    [Fact]
    public void A_card_leads_to_its_game()
    {
        var game = _some.Add(moves: 2, hoursAgo: 3);
        Show();
        _app.Stage.Tap("NextGameCard_01/Act");
        Assert.Equal([game], _app.Get<Entrance>().Entered);
    }

    [Fact]
    public void Below_banners_a_finger_brings_the_last_cards_into_sight_on_a_short_screen()
    {
        using var views = new TestViews(_app.Stage);
        views.Template(
            "News",
            "<Template size='327 60' model='AfterTurnBannerViewModel'><LayoutElement minHeight='60'/><Picture/></Template>"
        );
        _app.AddRows(
            new ProtoListCell
            {
                Id = "News",
                List = FeatureList.AfterTurnBanners,
                Kind = "News",
                PrefabPath = "News",
            }
        );
        // Three banners, each at least 60 high, take 180 or more from the short screen and push
        // the last cards out of reach.
        _app.Get<OpponentOfTheDay>().Banners = [new("News", 1), new("News", 2), new("News", 3)];
        _some.Add(moves: 1, hoursAgo: 48);
        Show();
        const string Last = "PlaySomeoneNewAfterTurnCard_06/Act";
        // The close button has to be in reach before any scrolling, unlike the last card, which is
        // checked again after the drag.
        Assert.True(_app.Stage.CanTap("Panel/Close"));
        Assert.False(_app.Stage.CanTap(Last));
        _app.Stage.Drag("NudgeAfterTurnCard_01", new Vector2(0, 300));
        _app.Run(1);
        Assert.True(_app.Stage.CanTap(Last));
    }

    /// <summary>
    /// Builds the cells anew at each reading, so a game added just before is already counted.
    /// </summary>
    private string Offered => string.Join(' ', Manager.BuildCellData().Select(cell => cell.CellType));

    /// <summary>
    /// A lazy query: each enumeration builds the cells again and sees the games as they are at that
    /// moment.
    /// </summary>
    private IEnumerable<GameModel?> YourMoves =>
        Manager.BuildCellData().Where(cell => cell.CellType == AfterTurnCellType.YourMove).Select(cell => cell.Game);

    private void Show()
    {
        _app.Wait(Manager.ShowGameboardATUXDialog());
        // Nothing can be touched before the dialog has come in.
        _app.Run(1);
    }

    /// <summary>A feature with a card for one of those whom everybody is offered.</summary>
    private sealed class OpponentOfTheDay : InjectableBase, IAfterTurnFeature
    {
        public OpponentOfTheDay() => Init();

        public UserModel? User { get; set; }

        public IReadOnlyList<AfterTurnBanner> Banners { get; set; } = [];

        /// <summary>
        /// The condition and the maker of the card read User when they are called, so a test may
        /// set it after the app has started. The maker relies on the condition, since it takes User
        /// as not null.
        /// </summary>
        public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
            [
                new(
                    AfterTurnCellType.Motd,
                    AfterTurnSection.CreateGame,
                    () => User is not null,
                    _ => [new(AfterTurnCellType.Motd, User!.DisplayName, "Start") { User = User }]
                ),
            ];

        /// <summary>
        /// Gives the same banners on and off the board.
        /// </summary>
        public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard) => Banners;
    }
}

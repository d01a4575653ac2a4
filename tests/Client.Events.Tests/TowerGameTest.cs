/*
 * Plays the tower through the game's own screens on a fixed day, from the banner that announces it
 * to the prizes that arrive after a climb. Most tests open the events tab, go in with EnterTower
 * and pick cards with Open. Those that need a certain floor step out again before the first card,
 * let ComeToFloor write the climb into the back end's data, and return through the event card.
 * What came of it is read from the stage and from the managers behind ModelRoot. Tests about a bad
 * line set SlowLine.Steady and NextCut after their preparations, so that these run undisturbed.
 */
using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>A guest climbs the tower on a day on which it is open.</summary>
public sealed class TowerGameTest : IDisposable
{
    /// <summary>
    /// This is a Thursday. The test of the badge counts on it, as it goes four days ahead to reach
    /// a Monday.
    /// </summary>
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 19, 12, 0, 0, TimeSpan.Zero));

    /// <summary>
    /// Looked up at each use and not kept, because some tests open the game a second time. Tower
    /// goes through it for the same reason.
    /// </summary>
    private static ModelRoot Root => ModelRoot.Instance!;

    private static DedidAdozavManager Tower => Root.DedidAdozavManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_opens_cards_is_rescued_and_leaves_with_his_prizes()
    {
        _game.OpenEvents();
        _game.EnterTower();
        var hasBeenRescued = false;
        // The loop has no step of its own: the level is taken from the manager at the end of each
        // round. It ends above floor 4 or at the second ghost.
        for (var level = 1; level <= 4; )
        {
            _game.Until(() => _game.Stage.HasText($"Floor {level}"));
            // Takes card 2 on odd floors and card 1 on even ones. Card 3 is thus still closed if a
            // rescue lets him go on.
            Open(level % 2 + 1);
            // Which card hides the ghost isn't known here, so either outcome ends the wait.
            _game.Until(() => Tower.UserGoalData is { IsBust: true } || Tower.UserGoalData!.CurrentLevel > level);
            if (Tower.UserGoalData is { IsBust: true, DesperateBuyCost: var cost })
            {
                // The first rescue has to be free and the second has to cost something. The test
                // doesn't pay for the second but gives up there.
                Assert.Equal(hasBeenRescued, cost > 0);
                if (hasBeenRescued)
                    break;
                _game.Tap("TowerRescue/Go");
                _game.Until(() => !Tower.UserGoalData.IsBust);
                hasBeenRescued = true;
                Open(3);
                // After the rescue he is still on the same floor, and this wait accepts nothing
                // but a higher one. A second ghost behind card 3 would let the test fail.
                _game.Until(() => Tower.UserGoalData!.CurrentLevel > level);
            }
            level = Tower.UserGoalData!.CurrentLevel;
        }
        var isLost = Tower.UserGoalData!.IsBust;
        // Balance and prizes are read while the climb is still on, since they are what the balance
        // afterwards is compared with: unchanged if he gives up, more by the coins won if he
        // leaves.
        var coins = Root.EconomyManager.CoinBalance;
        var won = Tower.UserGoalData.Rewards.Find(static prize => prize.Id == "mystery_box_coin")!.Quantity;
        if (isLost)
        {
            _game.Tap("TowerRescue/GiveUp");
            _game.TapText("Give up the prizes");
        }
        else
        {
            _game.Until(() => _game.Stage.HasText("Floor 5"));
            _game.Tap("TowerScreen/Leave");
            _game.Tap("TowerLeave/Go");
        }
        _game.Until(() => !Tower.IsClimbing);
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + (isLost ? 0 : won));
    }

    [Fact]
    public void Who_enters_the_tower_is_told_no_longer_that_it_is_open()
    {
        _game.OpenEvents();
        _game.Until(() => _game.Stage.HasText("The tower is open!"));
        _game.EnterTower();
        _game.Until(() => _game.Stage.Has("TowerScreen"));
        _game.Stage.Run(0.5f);
        Assert.False(_game.Stage.HasText("The tower is open!"));
    }

    [Fact]
    public void Who_has_been_offered_a_climb_hears_no_more_that_the_tower_is_open()
    {
        _game.OpenEvents();
        _game.Until(static () => Tower.IsChallengeActive);
        // Shows the last popup directly instead of waiting for its turn. The task is dropped, and
        // the text below tells when it is there.
        _ = Root.Get<DedidAdozavUIManager>().Popups.Last().Show();
        _game.Until(() => _game.Stage.HasText("Climb for free"));
        _game.Stage.Run(2);
        _game.Back();
        _game.Until(() => !_game.Stage.HasText("Climb for free"));
        var isTold = false;
        // Looks again and again while the ten seconds run, because a banner that comes and goes
        // would be missed by one look at the end.
        _game.Stage.Passed += () => isTold |= _game.Stage.HasText("The tower is open!");
        _game.Stage.Run(10);
        Assert.False(isTold);
    }

    [Fact]
    public void Whoever_leaves_while_a_card_opens_hears_no_more_of_it()
    {
        _game.OpenEvents();
        _game.EnterTower();
        Open(1);
        // Leaves at the moment when the lid sounds, so that the rest of the opening is still to
        // come.
        _game.Until(() => _game.Stage.TakeSounds().Contains("sounds/dedid-adozav-lid-open"));
        _game.Back();
        _game.Until(() => !_game.Stage.Has("TowerScreen"));
        // Takes away what has sounded up to now, so that the last line sees nothing but the four
        // seconds after leaving.
        _game.Stage.TakeSounds();
        _game.Stage.Run(4);
        Assert.Empty(_game.Stage.TakeSounds());
    }

    [Fact]
    public void Its_card_says_where_he_is_once_he_comes_back()
    {
        const string Before = "A climb is free today";
        _game.OpenEvents();
        _game.Until(() => _game.Stage.HasText(Before));
        // With a slower line, time passes between the tap and the tower, in which the card could
        // change too early.
        SlowLine.Steady = 0.3;
        _game.EnterTower();
        _game.Until(() =>
        {
            var isThere = Root.DialogManager.DialogStack.IsDialogStackOpaque.Value;
            // Checked at each look and not once: until the opaque screen covers the card, it has
            // to keep its old text. The new one may show when he comes back.
            Assert.True(isThere || _game.Stage.HasText(Before));
            return isThere;
        });
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.HasText("You’re on floor 1"));
    }

    [Fact]
    public void Prizes_wait_for_whoever_starts_the_game_again()
    {
        _game.OpenEvents();
        _game.EnterTower();
        Open(1);
        _game.Until(() => _game.Stage.HasText("Floor 2"));
        // One card was opened, so there has to be exactly one prize, and Single throws otherwise.
        // The sum below takes its quantity as coins.
        var (coins, won) = (Root.EconomyManager.CoinBalance, Tower.UserGoalData!.Rewards.Single().Quantity);
        // Opens the game anew with a link that leads straight to the tower, where the prize of the
        // climb begun before has to be waiting.
        _game.Open(link: "?lx_action=navigate&lx_screen=dedid_adozav");
        _game.TapText("Leave with these");
        _game.Tap("TowerLeave/Go");
        _game.Until(() => !Tower.IsClimbing && Root.EconomyManager.CoinBalance == coins + won);
    }

    [Fact]
    public void A_banner_says_that_it_has_opened_and_the_tab_that_there_is_something_new_until_the_player_looks()
    {
        const string Word = "EventsHomeTab/Word/Number";
        _game.OpenEvents();
        string? word = null;
        // Keeps the first text that the badge ever shows and stays null as long as there is none.
        // Even a badge that appears for a moment is therefore caught.
        _game.Stage.Passed += () => word ??= _game.Stage.Has(Word) ? _game.Stage.Text(Word) : null;
        _game.Until(() => _game.Stage.HasText("The tower is open!"));
        _game.Until(() => !Root.InGameEventsUIManager.ShouldShowBadgeText());
        Assert.Null(word);

        // He has to be on another tab, or he would be looking at the news already. The handler
        // from above still listens, so the first word it catches has to be New.
        _game.Tap("GamesHomeTab");
        // On a Monday the next event begins.
        _game.GoTo(_game.Clock.GetUtcNow().AddDays(4));
        _game.Until(() => word == "New");
    }

    /// <summary>The back end has paid with the last card, and the game shows it after some moments.</summary>
    [Fact]
    public void What_was_won_at_the_top_shows_though_the_player_goes_back_and_the_game_is_killed()
    {
        _game.OpenEvents();
        _game.EnterTower();
        _game.Until(() => _game.Stage.Has("TowerCard_01/Closed/Chest"));
        // Nothing has been won yet, so leaving takes one tap here, without the question that
        // TowerLeave asks later in other tests.
        _game.Tap("TowerScreen/Leave");
        ComeToFloor(10, with: "tower_coins_1");
        _game.Tap("TowerEventCard_01");
        Open(1);
        // Floor 10 is the top: its card ends the climb without anybody leaving.
        _game.Until(static () => !Tower.IsClimbing);
        Root.DialogManager.DialogStack.GetDialog<DedidAdozavScreenViewModel>()!.GoBack();
        _game.Stage.Run(0.5f);
        // Going back right after the last card must not close the screen at once, as the prizes
        // are still to be shown.
        Assert.True(_game.Stage.Has("TowerScreen"));
        // The condition is true once any file in the folder names this prize. It ties the kill to
        // the prize having been written to the disk.
        _game.Kill(static folder =>
            Directory
                .EnumerateFiles(folder, "*", SearchOption.AllDirectories)
                .Any(static file =>
                    File.ReadAllText(file).Contains("word_finder_timed_powerup", StringComparison.Ordinal)
                )
        );

        _game.Open();
        _game.Until(() => _game.Stage.HasText("All yours"));
    }

    /// <param name="isMember">By then he has joined one on another device.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_takes_home_something_for_clubs_is_offered_one(bool isMember)
    {
        _game.OpenEvents();
        // A new guest hasn't got as far as clubs. The override unlocks them and the event tells
        // the game so, and the wait makes sure that a club can be offered before he goes in.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
        _game.Until(static () => Root.GuildsUIManager.CanOfferClub);
        _game.EnterTower();
        _game.Until(() => _game.Stage.Has("TowerCard_01/Closed/Chest"));
        _game.Tap("TowerScreen/Leave");
        ComeToFloor(5, with: "tower_club_4");
        _game.Tap("TowerEventCard_01");
        _game.Tap("TowerScreen/Leave");
        _game.Tap("TowerLeave/Go");
        _game.Until(() => _game.Stage.CanTap("TowerClub/Join"));
        if (isMember)
        {
            // He joins while the offer is already on the screen. The tap on Join that follows has
            // to lead to the same welcome as for somebody without a club.
            _game.JoinElsewhere("Bees");
            _game.Until(static () => Root.GuildsManager.IsInGuild);
        }
        _game.Tap("TowerClub/Join");
        _game.Tap("ClubWelcome/Screen/Panel/Ok");
        _game.Until(static () => Root.GuildsManager.HasValidCurrentGuild && !Tower.IsClimbing);
        _game.Until(static () => Root.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin) >= 8);
    }

    [Fact]
    public void Trophies_that_a_member_takes_home_are_his_clubs_and_told_of_once()
    {
        _game.OpenEvents();
        // Not awaited, but polled below, so that the game goes on running while the club is
        // founded.
        var founded = Root.GuildsManager.CreateGuildAsync("Anteaters", "", GuildInviteStatus.Open, "bee", "ZZ");
        _game.Until(() => founded.IsCompleted && Root.GuildsManager.HasValidCurrentGuild);
        // Takes the first explanation of trophies as seen, which leaves the reward as the thing to
        // be told.
        Root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        _game.EnterTower();
        _game.Until(() => _game.Stage.Has("TowerCard_01/Closed/Chest"));
        _game.Tap("TowerScreen/Leave");
        ComeToFloor(5, with: "tower_trophies");
        _game.Tap("TowerEventCard_01");
        _game.Tap("TowerScreen/Leave");
        _game.Tap("TowerLeave/Go");
        _game.Until(() => _game.Stage.HasText("All yours") && _game.Stage.HasText("20"));
        _game.CloseRewards();
        _game.Until(static () => Root.GuildsLeaderboardManager.CurrentMemberGuildLeaderboardScore == 20);
        // Closing the rewards has to count as having been told, or the same 20 trophies would be
        // announced again.
        _game.Until(static () => !Root.GuildsLeaderboardUIManager.HasUnseenTrophies);
    }

    [Fact]
    public void The_first_climb_is_explained()
    {
        _game.OpenEvents();
        _game.Tap("TowerEventCard_01");
        See("Each floor has four cards");
        _game.Tap("Cards/TowerCard_01");
        var screen = Root.DialogManager.DialogStack.GetDialog<DedidAdozavScreenViewModel>()!;
        // After one tap all the cards show what they held, which makes it possible to check that
        // no ghost was among them on the first floor.
        _game.Until(() => screen.Cards.All(static card => card.Held is not null));
        Assert.DoesNotContain(screen.Cards, static card => card.Held!.Id == DedidAdozavRewardWithQuantity.Bust);
        See("may hide a ghost");
        Assert.Equal(2, Tower.UserGoalData!.CurrentLevel);
        Open(3);
        // From the second floor on a ghost is possible, so both outcomes will do. The explanation
        // has to count as seen either way.
        _game.Until(() => Tower.UserGoalData is { IsBust: true } or { CurrentLevel: 3 });
        Assert.True(Tower.SeenFtue);
    }

    /// <param name="cut">Where all that he asks of the tower gets lost. Everything else takes its time.</param>
    [Theory]
    [InlineData(Cut.BeforeRequest, "That didn’t work")]
    [InlineData(Cut.BeforeAnswer, "All yours")]
    public void Who_leaves_while_the_tower_keeps_silent_sees_that_it_is_on_its_way_and_then_what_came_of_it(
        Cut cut,
        string end
    )
    {
        using var expected = new RecordedLog();
        _game.OpenEvents();
        _game.EnterTower();
        Open(1);
        _game.Until(() => _game.Stage.HasText("Floor 2"));
        _game.Tap("TowerScreen/Leave");
        _game.Until(() => _game.Stage.CanTap("TowerLeave/Go"));
        SlowLine.Steady = 1.5;
        // Lost before the request, the back end has heard nothing and he stays without his prizes.
        // Lost before the answer, it has already paid, and the game has to find that out. Other
        // addresses are merely slow.
        _game.NextCut = url => url.Contains("dedid_adozav", StringComparison.Ordinal) ? cut : Cut.None;
        _game.Tap("TowerLeave/Go");
        _game.Until(() => _game.Stage.HasText("One moment…"));
        _game.Until(() => !_game.Stage.HasText("One moment…"));
        _game.Stage.Run(1);
        Assert.True(_game.Stage.HasText(end), _game.Stage.Describe());
        // The outcome has to be there still after twenty seconds, for somebody who looks away.
        _game.Stage.Run(20);
        Assert.True(_game.Stage.HasText(end), _game.Stage.Describe());
    }

    [Theory]
    [InlineData("GiveUp", false)]
    [InlineData("Go", true)]
    public void Whose_answer_to_the_ghost_has_arrived_though_nobody_heard_of_it_goes_on_from_there(
        string answer,
        bool staysIn
    )
    {
        using var expected = new RecordedLog();
        _game.OpenEvents();
        _game.EnterTower();
        _game.Until(() => _game.Stage.Has("TowerCard_01/Closed/Chest"));
        _game.Tap("TowerScreen/Leave");
        // Written to the data so that the ghost's question is waiting when he returns. It has to
        // come before ComeToFloor, whose fetch brings it to the game.
        _game.Backend.Do(static call => call.Data.Run($"update climbs set state = 1"));
        ComeToFloor(3, with: "tower_coins_1");
        _game.Tap("TowerEventCard_01");
        _game.Until(() => _game.Stage.CanTap($"TowerRescue/{answer}"));
        SlowLine.Steady = 1.5;
        // The back end has acted on the answer, but its reply is lost. Asking him again would
        // therefore be wrong, and the game has to go on from the new state.
        _game.NextCut = static url =>
            url.Contains("dedid_adozav", StringComparison.Ordinal) ? Cut.BeforeAnswer : Cut.None;
        _game.Tap($"TowerRescue/{answer}");
        if (!staysIn)
            _game.TapText("Give up the prizes");
        _game.Until(() => _game.Stage.HasText("One moment…"));
        _game.Until(() => !_game.Stage.HasText("One moment…"));
        _game.Stage.Run(2);
        // Paying the ghost off leaves him in the tower and giving up takes him out. Neither an
        // error nor the old question may remain.
        Assert.Equal(staysIn, _game.Stage.Has("TowerScreen"));
        Assert.False(_game.Stage.Has("StandardDialog") || _game.Stage.Has("TowerRescue"), _game.Stage.Describe());
    }

    /// <summary>A hint goes by itself.</summary>
    private void See(string part) => _game.Until(() => _game.Stage.Describe().Contains(part, StringComparison.Ordinal));

    /// <summary>
    /// Waits for the closed chest, so that the tap comes when the floor's cards are laid out. The
    /// number has to be a single digit, as the names put a 0 before it.
    /// </summary>
    private void Open(int card)
    {
        _game.Until(() => _game.Stage.Has($"TowerCard_0{card}/Closed/Chest"));
        _game.Tap($"Cards/TowerCard_0{card}");
    }

    /// <summary>As after those below it.</summary>
    private void ComeToFloor(int floor, string with)
    {
        // Changes every climb in the table, so there has to be one already, which is why the tests
        // enter the tower first.
        _game.Backend.Do(call => call.Data.Run($"update climbs set level = {floor}, prizes = {with}"));
        // The game knows nothing of a change made in the data, so it is made to fetch. The result
        // is dropped, and the wait below sees when the new floor has arrived.
        _ = Root.ChallengesManager.FetchClassicChallengesByType(
            ChallengePollType.ChallengeUpdate,
            [ChallengeType.DedidAdozavChallenge],
            shouldPrune: true,
            force: true
        );
        _game.Until(() => Tower.UserGoalData?.CurrentLevel == floor);
    }
}

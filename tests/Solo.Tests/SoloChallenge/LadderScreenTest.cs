using Brisko.EventBus.Interfaces;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Solo;

public sealed class LadderScreenTest : IDisposable, IEventSubscriber<CarouselHighlightEvent>
{
    private const string Next = "LadderCell_05/Card/Line/Play";
    private const string Gift = "A gift! You have 7 tickets now, more than the usual 5.";

    private SoloPlayer _player = new();
    private CarouselHighlightEvent? _hint;

    public void Dispose() => _player.Dispose();

    private TestApp App => _player.App;

    void IEventSubscriber<CarouselHighlightEvent>.OnEvent(CarouselHighlightEvent eventData) => _hint = eventData;

    [Fact]
    public void A_hint_at_its_card_leads_there_and_takes_the_place_of_the_introduction()
    {
        // There are no screens to go to.
        using var log = new RecordedLog();
        var events = new EventSubscriptions();
        events.Add<CarouselHighlightEvent>(this);
        _player.Screens.ShowGameListFtue(_player.Sequence);
        events.End();
        Assert.Equal(FeatureCarouselSection.SoloChallenge, _hint!.Section);
        Assert.True(_player.Screens.ShouldShowFtue());
        _hint.OnShow!();
        Assert.False(_player.Screens.ShouldShowFtue());
        App.Run(1);
        _hint.OnHide!();
        Assert.True(_player.Screens.FromGLFtue);
    }

    [Fact]
    public void A_waiting_game_that_leaves_the_list_is_counted_once()
    {
        _player.Begin(0);
        App.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.SoloChallengeAutostart, true);
        App.Skip(TimeSpan.FromDays(4));
        for (var visits = 0; visits < 2; visits++)
            App.Wait(_player.Games.FetchGames(GamePollSubType.ColdLaunch));
        Assert.True(_player.Screens.IsAutoStartedGameHidden(_player.Sequence));
        Assert.Single(_player.Told.Counts, static one => one.Taxonomy.Family == "hidden");
        Assert.Single(_player.Told.Counts, static one => one.Taxonomy is { Clazz: "autocreate", Family: "on" });
    }

    [Fact]
    public void Who_has_three_games_finds_no_ladder_game_among_them_neither_before_nor_after_it_has_begun()
    {
        App.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.SoloChallengeAutostart, true);
        foreach (var partner in (long[])[1001, 1002, 1003])
        {
            Assert.False(_player.Screens.IsAutoStartedGameHidden(_player.Sequence));
            App.Wait(_player.Games.CreateStandardGame(new(partner), GameCreateType.Rematch, GameType.Classic));
        }
        Assert.True(_player.Screens.IsAutoStartedGameHidden(_player.Sequence));
        _player.Begin(0);
        Assert.True(_player.Screens.IsAutoStartedGameHidden(_player.Sequence));
    }

    [Fact]
    public void The_first_visit_leads_to_the_first_opponent_and_brings_tickets()
    {
        // "Not now" leads to the games, which aren't here.
        using var log = new RecordedLog();
        Open();
        App.Run(5);
        Assert.Equal(["Play"], Buttons);
        App.Stage.Tap(text: "Not now");
        App.Run(1);
        Assert.Equal("7", App.Stage.Text("Wallet/Capsule/Count"));
        // One thing at a time.
        foreach (var isTold in (bool[])[false, true, false])
        {
            Assert.Equal(isTold, App.Stage.HasText(Gift));
            Leave();
            Open();
            App.Run(5);
        }
    }

    [Fact]
    public void Nothing_is_explained_on_the_way_to_a_game()
    {
        Assert.True(_player.Screens.ShouldShowFtue());
        _player.Screens.CreateGame(0, _player.Ladder, showGameboard: true);
        Assert.False(_player.Screens.ShouldShowFtue());
    }

    [Fact]
    public void Who_has_beaten_somebody_isnt_told_what_it_is_when_the_next_game_waits()
    {
        _player.Beat(0);
        _player.Begin(1);
        Assert.False(_player.Screens.ShouldShowFtue());
    }

    [Fact]
    public void Who_has_all_stars_of_those_he_has_beaten_is_pointed_further_up_for_more()
    {
        _player.Beat(0);
        Assert.Equal(3, _player.Sequence.MasteryProgress);
        App.Get<DialogManager>().SpawnDialogWithData<SoloChallengeMasteryInfoDialogViewModel>(_player.Sequence);
        App.Until(() => App.Stage.HasText("You have 3. Climb on to get more."));
    }

    [Fact]
    public void Who_has_climbed_a_ladder_sees_it_opens_all_boxes_and_goes_on_to_the_next()
    {
        for (var goal = 0; goal < 5; goal++)
            _player.Beat(goal);
        var economy = App.Get<EconomyManager>();
        economy.FetchCurrentUserInventory();
        App.Run(1);
        var boxes = App.Get<MysteryBoxManager>();
        Assert.Equal(3, boxes.GetUnclaimedMysteryBoxes().Count());

        Open();
        ReadAllUntil(() => _player.Screens.CurrentTabSelectedIndex > 0);
        Assert.Empty(boxes.GetUnclaimedMysteryBoxes());
        Assert.True(App.Stage.HasText("Tada"));
        Assert.Single(_player.Told.Counts, static one => one.Taxonomy.Clazz == "mystery_box");
        Assert.Equal(["Play"], Buttons);

        // Another device knows nothing of that, and what is over is no news there.
        Leave();
        var known = _player.Sequence.SequenceChallengeModel;
        known.LastChallengeIdLadderCompletionSeenFor = 0;
        known.MasteryStarCountThresholdDialogShownFor = -1;
        foreach (var ladder in _player.Sequence.SoloChallenges)
            ladder.ChallengeModel.GoalIdCompletionAnimPlayedFor = -1;
        _player.Fetch();
        Open();
        Assert.Equal(["Play"], Buttons);
        App.Run(5);
        Assert.DoesNotContain(["Got it", "Continue"], App.Stage.HasText);
    }

    [Fact]
    public void The_next_opponent_wakes_though_the_ladder_is_told_anew_while_it_shows_what_has_happened()
    {
        _player.Beat(0);
        Open();
        _player.Fetch();
        var shine = App.Stage.Find("LadderCell_05").Get<SoloChallengeMiniLadderCellViewModel>()!.UnlockAnimation!;
        var hasWoken = false;
        for (var steps = 0; steps < 30; steps++)
        {
            App.Run(0.1);
            hasWoken |= shine.Active;
        }
        Assert.True(hasWoken);
    }

    [Fact]
    public void Further_stars_of_somebody_played_again_count_as_they_land()
    {
        const string Stars = "Stars/Middle/Count";
        _player.Beat(0);
        App.Backend.Do(static call => call.Data.Run($"update solo_games set stars = 1"));
        _player.Beat(1);
        Open();
        ReadAllUntil(() => App.Stage.Text(Stars) == "4 / 45");
        App.Run(10);
        Leave();

        _player.Beat(0);
        Open();
        Assert.Equal("4 / 45", App.Stage.Text(Stars));
        App.Run(3);
        Assert.Equal("6 / 45", App.Stage.Text(Stars));
    }

    [Fact]
    public void What_is_left_to_tell_waits_for_whoever_goes_on_to_a_game()
    {
        for (var goal = 0; goal < 5; goal++)
            _player.Beat(goal);
        App.Get<EconomyManager>().FetchCurrentUserInventory();
        App.Run(1);
        var isGone = false;
        var news = _player.Screens.ShowPostLadderAnimationDialogs(false, _player.Sequence, () => isGone);
        App.Run(1);
        Assert.False(news.IsCompleted);
        isGone = true;
        App.Get<DialogManager>().DialogStack.OnBackButton();
        App.Until(() => news.IsCompleted);
        Assert.False(App.Get<DialogManager>().HasDialogs);
        Assert.Equal(3, App.Get<MysteryBoxManager>().GetUnclaimedMysteryBoxes().Count());
    }

    [Fact]
    public void When_its_weeks_are_over_other_ladders_follow_and_boxes_that_waited_can_still_be_opened()
    {
        for (var goal = 0; goal < 5; goal++)
            _player.Beat(goal);
        var before = _player.Sequence;
        App.Skip(TimeSpan.FromSeconds(before.SequenceChallengeModel.TimeLeftSeconds + 1));
        App.Until(() => _player.Sequence is var next && next.Id != before.Id && next.ThemeKey != before.ThemeKey);
        App.Get<EconomyManager>().FetchCurrentUserInventory();
        App.Run(1);
        var boxes = App.Get<MysteryBoxManager>();
        Assert.Equal(3, boxes.GetUnclaimedMysteryBoxes().Count());
        Open();
        ReadAllUntil(() => !boxes.GetUnclaimedMysteryBoxes().Any());
        Assert.Equal(0, _player.Sequence.MasteryProgress);
    }

    /// <summary>1 January 2026 is a Thursday.</summary>
    [Fact]
    public void The_ladder_of_a_weekend_tells_of_free_radar_once_and_leads_to_a_game_for_it()
    {
        App.Skip(TimeSpan.FromDays(4));
        App.Wait(App.Get<ChallengesManager>().FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true));
        var weekend = _player.Solo.ActiveFlashSoloChallenges.Single();
        Assert.True(_player.Screens.ShowTimedWordRadarFtue(_player.Sequence).IsCompleted);
        _ = _player.Screens.ShowTimedWordRadarFtue(weekend);
        App.Run(1);
        Assert.True(App.Stage.HasText("Free word radar"));
        App.Stage.Tap(text: "Play");
        App.Until(() => _player.Solo.HasActiveGameForSequence(weekend));
        Assert.True(_player.Screens.ShowTimedWordRadarFtue(weekend).IsCompleted);
    }

    [Fact]
    public void After_a_turn_its_card_names_the_price_of_the_next_game_and_how_one_stands_that_runs()
    {
        _player.Beat(0);
        ShowCard();
        Assert.Equal(("Play", "1"), (App.Stage.Text("Act/Face/Line/Word"), App.Stage.Text("Act/Face/Line/Cost")));

        var game = _player.Begin(1);
        _player.Answer(game, passes: false);
        App.Until(() => game.IsLocalPlayersTurn);
        App.Stage.Find("Cards").Destroy();
        ShowCard();
        Assert.Equal($"{game.LocalPlayerScore}–{game.OpponentScore}", App.Stage.Text("AfterTurnCard/Face/Subtitle"));
        Assert.False(App.Stage.Has("Act/Face/Line/Cost"));

        void ShowCard()
        {
            var card = App.Get<MainSoloChallengePlaces>()
                .AfterTurnCells.First(static kind => kind.ShouldShow())
                .Build(1)
                .Single();
            PanelScreen.ShowCards(("solo/AfterTurnCard", [card]));
            App.Run(1);
        }
    }

    [Fact]
    public void Missing_tickets_can_be_had_for_coins()
    {
        var (energy, economy) = (App.Get<EnergyManager>(), App.Get<EconomyManager>());
        _player.Beat(0);
        _player.Beat(1);
        App.Wait(energy.FetchEnergy());
        var coins = economy.CoinBalance;
        var wantsToPlay = false;
        _player.Screens.OpenSoloSeriesEnergyRefillDialog(_player.Ladder, "test", 5, wants => wantsToPlay = wants);
        App.Run(1);
        // The purchase itself says what the player has then.
        App.Answers.Lost = static request =>
            request.RequestId == "get_users_current_energy" ? Loss.Request : Loss.Nothing;
        App.Stage.Tap("Buy");
        App.Until(() => App.Stage.HasText("Ready to play"));
        Assert.Equal((5, coins - 10), (energy.GetEnergy(EnergyType.SoloSeriesEnergy), economy.CoinBalance));
        // A tap that follows at once is still one on "Buy".
        App.Run(1);
        App.Stage.Tap(text: "Play");
        Assert.True(wantsToPlay);
    }

    [Fact]
    public void Where_tickets_are_switched_off_nothing_tells_of_them_and_games_cost_none()
    {
        _player.Dispose();
        _player = new(TestContent.With(("lxo3_multiple_solo_challenge", "energy", """{"enabled": false}""")));
        for (var goal = 0; goal < 5; goal++)
            _player.Beat(goal);
        _player.Beat(4);
        Open();
        ReadAllUntil(() => _player.Screens.CurrentTabSelectedIndex > 0);
        App.Run(10);
        Assert.Equal(["Play"], Buttons);
        Assert.False(App.Stage.Has("Wallet") || App.Stage.Has("Play/Face/Line/Cost") || App.Stage.HasText(Gift));
    }

    [Fact]
    public void A_button_that_has_to_wait_for_another_game_stays_pale_after_a_press()
    {
        _player.Beat(0);
        _player.Begin(0);
        Open();
        ReadAllUntil(() => App.Stage.CanTap(Next));
        Assert.Equal(0.6f, App.Stage.Find(Next).Get<Group>()!.Alpha);
        App.Stage.Put(Next, finger: 0);
        App.Stage.Move(new(0, 200), finger: 0);
        App.Stage.Lift(finger: 0);
        App.Run(1);
        Assert.Equal(0.6f, App.Stage.Find(Next).Get<Group>()!.Alpha);
    }

    [Fact]
    public void Who_gets_the_tickets_that_he_is_offered_unasked_begins_the_game()
    {
        // There is no board to go to.
        using var log = new RecordedLog();
        _player.Beat(0);
        SpendTickets();
        Open();
        ReadAllUntil(() => App.Stage.HasText("One ticket short"));
        App.Stage.Tap("GetTickets/Panel/Buy");
        App.Until(() => App.Stage.HasText("Ready to play"));
        App.Run(1);
        App.Stage.Tap("GetTickets/Panel/Play");
        App.Until(() => _player.Solo.HasActiveGameForSequence(_player.Sequence));
    }

    [Fact]
    public void Whoever_leaves_while_his_ticket_flies_keeps_it()
    {
        ComeToNext();
        App.Stage.Tap(Next);
        App.Run(0.3);
        App.Stage.Tap("Back");
        App.Run(5);
        Assert.Empty(_player.Games.ActiveGames);
    }

    [Fact]
    public void Who_looks_at_the_next_ladder_while_his_ticket_flies_still_meets_whom_he_has_chosen()
    {
        // There is no board to go to.
        using var log = new RecordedLog();
        ComeToNext();
        App.Stage.Tap(Next);
        App.Run(0.3);
        App.Stage.Tap("LadderTab_02");
        App.Run(5);
        Assert.True(_player.Ladder.IsPlayedIn(Assert.Single(_player.Games.ActiveGames), goal: 1));
        Assert.NotEmpty(App.Stage.TakeErrors());
    }

    [Fact]
    public void Whoever_waits_for_his_game_isnt_called_to_it_from_elsewhere()
    {
        // There is no board to go to.
        using var log = new RecordedLog();
        ComeToNext();
        var answer = new TaskCompletionSource();
        App.Answers.Held = request => request.RequestId == "post_games" ? answer.Task : Task.CompletedTask;
        App.Stage.Tap(Next);
        App.Run(3);
        App.Get<DialogManager>().DialogStack.OnBackButton();
        App.Run(1);
        Assert.True(App.Stage.Has("Ladder") && App.Stage.Has("LoadingPage"));
        answer.SetResult();
        App.Until(() => !App.Stage.Has("LoadingPage"));
        Assert.True(_player.Solo.HasActiveGameForSequence(_player.Sequence));
        App.Run(1);
        Assert.NotEmpty(App.Stage.TakeErrors());
    }

    [Fact]
    public void Bought_tickets_stay_though_an_older_answer_comes_last()
    {
        var (energy, economy) = (App.Get<EnergyManager>(), App.Get<EconomyManager>());
        _player.Beat(0);
        SpendTickets();
        var (coins, player) = (economy.CoinBalance, App.Get<UserManager>().CurrentUserId);
        _player.Screens.OpenSoloSeriesEnergyRefillDialog(_player.Ladder, "test", 5, static _ => { });
        App.Run(1);
        var (older, bought) = (new TaskCompletionSource(), new TaskCompletionSource());
        App.Answers.Held = request =>
            request.RequestId == "get_users_current_energy" ? older.Task
            : request.RequestId.Contains("purchase", StringComparison.Ordinal) ? bought.Task
            : Task.CompletedTask;
        var fetching = energy.FetchEnergy();
        App.Run(1);
        App.Stage.Tap("Buy");
        App.Run(1);
        // He wins something on his other device.
        App.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "achievement_level_coins", "test"));
        bought.SetResult();
        App.Until(() => App.Stage.HasText("Ready to play"));
        App.Answers.Held = null;
        older.SetResult();
        App.Wait(fetching);
        App.Run(1);
        Assert.Equal((5, coins - 50 + 30), (energy.GetEnergy(EnergyType.SoloSeriesEnergy), economy.CoinBalance));
    }

    [Fact]
    public void Who_looks_around_on_the_ladder_isnt_led_back_by_news()
    {
        _player.Dispose();
        // Not the whole ladder fits on it.
        _player = new(device: Device.ShortPhone375);
        _player.Solo.SetHasSeenSoloChallengeOverTheCapTooltipFTUE(true);
        ComeToNext();
        var list = App.Stage.Find("List/Contents").Place;
        var start = list.LocalPosition.Y;
        App.Stage.Put("List", finger: 0);
        App.Stage.Move(new(0, -300), finger: 0);
        App.Stage.Lift(finger: 0);
        App.Run(3);
        var place = list.LocalPosition.Y;
        Assert.NotEqual(start, place);
        _player.Fetch();
        App.Run(3);
        Assert.Equal(place, list.LocalPosition.Y);
    }

    /// <summary>Without a connection it comes later, and the player learns that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_brings_one_ticket(bool isCut)
    {
        using var log = new RecordedLog();
        var energy = App.Get<EnergyManager>();
        _player.Beat(0);
        App.Until(() => App.Get<AdsManager>().IsDravSdkInitialized.Value);
        App.Wait(energy.FetchEnergy());
        var tickets = energy.GetEnergy(EnergyType.SoloSeriesEnergy);
        _player.Screens.OpenSoloSeriesEnergyRefillDialog(_player.Ladder, "test", tickets + 1, static _ => { });
        App.Run(1);
        App.Stage.Tap("Watch");
        App.Until(() => App.Stage.HasText("then a ticket is yours"));
        App.Connection.NextCut = _ => isCut ? Cut.BeforeRequest : Cut.None;
        App.Run(11);
        App.Stage.Tap("AdScreen/Close");
        App.Run(isCut ? 60 : 1);
        Assert.Equal((isCut, false), (App.Stage.HasText("Your prize is waiting"), App.Stage.Has("Watch")));
        App.Connection.NextCut = static _ => Cut.None;
        // It is asked for again every few minutes.
        App.Run(isCut ? 300 : 0);
        App.Wait(energy.FetchEnergy());
        Assert.Equal(tickets + 1, energy.GetEnergy(EnergyType.SoloSeriesEnergy));
    }

    /// <summary>The first opponent is beaten, and nothing is left to tell.</summary>
    private void ComeToNext()
    {
        _player.Beat(0);
        Open();
        ReadAllUntil(() => App.Stage.CanTap(Next));
        App.Run(10);
    }

    private void SpendTickets()
    {
        var player = App.Get<UserManager>().CurrentUserId.Value;
        App.Backend.Do(call => call.Data.Run($"insert or replace into solo_tickets values ({player}, 0, {call.Unix})"));
        App.Wait(App.Get<EnergyManager>().FetchEnergy());
    }

    private void ReadAllUntil(Func<bool> condition)
    {
        for (var seconds = 0; !condition(); seconds++)
        {
            if (seconds >= 90)
                Assert.Fail(App.Stage.Describe());
            App.Run(1);
            foreach (var word in (string[])["Got it", "Continue", "Not now"])
                if (App.Stage.HasText(word))
                    App.Stage.Tap(text: word);
        }
    }

    private IEnumerable<string> Buttons =>
        from cell in Enumerable.Range(2, 5)
        let word = $"LadderCell_0{cell}/Card/Line/Play/Face/Line/Word"
        where App.Stage.Has(word)
        select App.Stage.Text(word);

    private void Open()
    {
        App.Get<DialogManager>()
            .SpawnDialogWithData<SoloChallengeLadderScreenViewModel>(
                new SoloChallengeLadderNavigationRouteParameters { SoloChallengeSequence = _player.Sequence }
            );
        App.Run(1);
    }

    private void Leave()
    {
        App.Get<DialogManager>().ForceCloseAllDialogs();
        App.Run(1);
    }
}

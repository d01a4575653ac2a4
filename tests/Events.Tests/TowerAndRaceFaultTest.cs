using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>
/// Climbs the tower and races, by the buttons of each screen, on two devices in turn, over a bad line and with programs that
/// are killed.
/// </summary>
public sealed class TowerAndRaceFaultTest : TwoDevicesTest
{
    private const int RoundsOfEvent = 20;
    private const int SecondsToLeave = 60;

    private static readonly DateTimeOffset NoonOfFirstRace = new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero);

    public TowerAndRaceFaultTest()
        : base(
            seed: 5,
            static table =>
                table
                    .AddAllBelowFeatures()
                    .AddLeaderboards()
                    .AddFeaturesBeside<GameUIManager>()
                    .AddFeaturesBeside<StoreUIManager>()
                    .AddFeaturesBeside<GuildsManager>()
                    .AddFeaturesBeside<DedidAdozavManager>(),
            static app =>
            {
                if (app.Clock.GetUtcNow() < NoonOfFirstRace)
                    app.Clock.Advance(NoonOfFirstRace - app.Clock.GetUtcNow());
                _ = (app.Get<DedidAdozavUIManager>(), app.Get<DoziRodoUIManager>(), app.Get<ExternalAssetManager>());
                var (tower, race) = (app.Get<DedidAdozavManager>(), app.Get<DoziRodoManager>());
                var (flags, features) = (app.Get<FtueFlagManager>(), app.Get<FeatureProgressionManager>());
                var (economy, users) = (app.Get<EconomyManager>(), app.Get<UserManager>());
                app.Play();
                app.Until(() =>
                    economy.HasFetchedPackages.Value && flags.FlagDataReady.Value && users.HasCurrentUser.Value
                );
                // Without the tour each card can be opened at once.
                _ = users.SetAndPersistUserData(UserDataField.DedidAdozavSeenFtue, true);
                features.OverrideUnlockFeature(MilestoneFeatureNames.DedidAdozav);
                features.OverrideUnlockFeature(MilestoneFeatureNames.DoziRodo);
                app.Until(() => tower.IsChallengeActive || race.IsChallengeActive);
            }
        ) { }

    private DialogManager Dialogs => App.Get<DialogManager>();

    private DedidAdozavManager Tower => App.Get<DedidAdozavManager>();

    private DoziRodoManager Race => App.Get<DoziRodoManager>();

    [Theory]
    [InlineData(2)]
    public void Each_climb_and_race_is_paid_once_and_every_screen_can_be_left(int events)
    {
        for (var count = 1; count <= events; count++)
        {
            Devices.Backend.Do(call =>
                call.Feature<Wallet>().Give(call, Player, "com.brisko.lexa3.coin.2600", $"for event {count}")
            );
            for (var round = 0; round < RoundsOfEvent; round++)
            {
                for (var presses = Chance.Next(20); presses > 0; presses--)
                    PressAmongFaults();
                Leave();
            }
            Settle();
            Devices.Backend.Do(AssertPaidOnce);
            GoToNextEvent();
        }
    }

    [Fact(Explicit = true)]
    public void So_it_is_after_ten_thousand_of_both() =>
        Each_climb_and_race_is_paid_once_and_every_screen_can_be_left(
            int.Parse(Environment.GetEnvironmentVariable("EVENTS") ?? "1000")
        );

    [Fact]
    public void Whoever_has_met_the_ghost_is_asked_whether_to_go_on_until_he_answers()
    {
        Devices.Line.Badness = 0;
        GoToNextEvent();
        App.Wait(Tower.PaidEntry());
        Press(wantsToLeave: false);
        App.Run(seconds: 10);
        // Nobody heard what the card held.
        Devices.Backend.Do(static call =>
            call.Data.Run($"update climbs set state = 1, level = 2, prizes = {"tower_coins_1"}")
        );
        App.Answers.Lost = static asked =>
            asked.RequestId.EndsWith("select", StringComparison.Ordinal) ? Loss.Answer : Loss.Nothing;
        Press(wantsToLeave: false);
        for (var times = 0; times < 2; times++)
        {
            App.Run(seconds: 5);
            Assert.NotNull(Dialogs.DialogStack.GetDialog<DedidAdozavDesperateBuyDialogViewModel>());
            Dialogs.DialogStack.OnBackButton();
        }
    }

    /// <summary>The other device has heard of it.</summary>
    [Fact]
    public void Whoever_does_not_know_that_he_has_met_the_ghost_is_asked_before_he_leaves_everything_to_it()
    {
        Devices.Line.Badness = 0;
        GoToNextEvent();
        App.Wait(Tower.PaidEntry());
        Press(wantsToLeave: false);
        App.Run(seconds: 10);
        Press(wantsToLeave: false);
        App.Run(seconds: 10);
        Devices.Backend.Do(static call => call.Data.Run($"update climbs set state = 1"));
        // Leave, and yes.
        Press(wantsToLeave: true);
        App.Run(seconds: 1);
        Press(wantsToLeave: true);
        App.Run(seconds: 5);
        Assert.NotNull(Dialogs.DialogStack.GetDialog<DedidAdozavDesperateBuyDialogViewModel>());
        Assert.True(Tower.IsClimbing);
    }

    [Fact]
    public void Whoever_has_come_back_before_his_card_has_opened_goes_on_from_the_next_floor()
    {
        Devices.Line.Badness = 0;
        GoToNextEvent();
        App.Wait(Tower.PaidEntry());
        Press(wantsToLeave: false);
        App.Run(seconds: 10);
        var answer = new TaskCompletionSource();
        App.Answers.Held = asked =>
            asked.RequestId.EndsWith("select", StringComparison.Ordinal) ? answer.Task : Task.CompletedTask;
        Press(wantsToLeave: false);
        App.Run(seconds: 1);
        Dialogs.DialogStack.OnBackButton();
        App.Run(seconds: 1);
        Press(wantsToLeave: false);
        App.Run(seconds: 1);
        answer.SetResult();
        App.Run(seconds: 10);
        Assert.Equal(2, Dialogs.DialogStack.GetDialog<DedidAdozavScreenViewModel>()!.CurrentLevel);
    }

    [Fact]
    public void Whether_a_card_has_opened_is_open_until_somebody_answers()
    {
        Devices.Line.Badness = 0;
        GoToNextEvent();
        App.Wait(Tower.PaidEntry());
        Press(wantsToLeave: false);
        App.Run(seconds: 10);
        App.Answers.Lost = static _ => Loss.Answer;
        Press(wantsToLeave: false);
        App.Run(seconds: 40);
        Assert.True(App.Stage.HasText("No answer yet"));
        App.Answers.Lost = null;
        App.Run(seconds: 120);
        App.Until(() => !App.Stage.Has("StandardDialog") && Tower.UserGoalData!.CurrentLevel == 2);
    }

    private void GoToNextEvent()
    {
        var now = App.Clock.GetUtcNow();
        var day = (now - NoonOfFirstRace).Days;
        App.Clock.Advance(NoonOfFirstRace.AddDays(day + (day % 14 < 3 ? 3 : 14) - day % 14) - now);
        Devices.Switch();
    }

    private void PressAmongFaults()
    {
        Press(wantsToLeave: false);
        App.Run(seconds: 3 * Chance.NextDouble());
        var fault = Chance.Next(40);
        Devices.Suffer(fault);
        if (fault is > 2 and < 7)
            Devices.Backend.Do(WinRace);
    }

    /// <summary>By the buttons that are there, with a connection or without.</summary>
    private void Leave()
    {
        var badness = Devices.Line.Badness;
        Devices.Line.Badness = Chance.Next(4) == 0 ? 1 : badness;
        for (var seconds = 0; Dialogs.HasDialogs; seconds++)
        {
            if (seconds >= SecondsToLeave)
                Assert.Fail(App.Stage.Describe());
            Press(wantsToLeave: true);
            App.Run(seconds: 1);
        }
        Devices.Line.Badness = badness;
    }

    private void Press(bool wantsToLeave)
    {
        switch (Dialogs.DialogStack.FirstDialog()?.ViewModel)
        {
            case null when Tower.IsChallengeActive:
                App.Get<DedidAdozavUIManager>().AttemptToEnterDedidAdozav(SurfacingPoint.EventScreen);
                break;
            case null:
                App.Get<DoziRodoUIManager>().OpenRace("events");
                break;
            case DedidAdozavPaidEntryDialogViewModel entry when !wantsToLeave:
                entry.OnPlayNowPressed();
                break;
            case DedidAdozavScreenViewModel tower when !wantsToLeave:
                tower.OnCardPressed(Chance.Next(4));
                break;
            case DedidAdozavScreenViewModel tower:
                tower.OnLeavePressed();
                break;
            case DedidAdozavExitWithRewardsDialogViewModel leave:
                // Nobody is told that he takes home what he has lost.
                Assert.False(Tower.UserGoalData?.IsBust);
                leave.OnExitPress();
                break;
            case DedidAdozavDesperateBuyDialogViewModel rescue when !wantsToLeave:
                rescue.OnAcceptPressed();
                break;
            case DedidAdozavDesperateBuyDialogViewModel when Chance.Next(2) == 0:
                Dialogs.DialogStack.OnBackButton();
                break;
            case DedidAdozavDesperateBuyDialogViewModel rescue:
                rescue.OnDeclinePressed();
                break;
            case DoziRodoLeaderboardScreenViewModel race
                when !wantsToLeave && Race.CurrentRaceStatus != RaceStatus.InProgress:
                race.OnButtonPressed();
                break;
            case DoziRodoStartRaceBannerDialogViewModel:
                break;
            case StandardDialogViewModel { PrimaryPurpose: ButtonPurpose.Loses or ButtonPurpose.Pays } question:
                question.PrimaryButtonClicked();
                break;
            case StandardDialogViewModel question:
                question.SecondaryButtonClicked();
                break;
            case RewardsDialogViewModel { ShowJoinClub: true } prizes:
                prizes.OnSkipClubClick();
                break;
            case RewardsDialogViewModel { ShowNext: false, ShowOk: false }:
                break;
            case RewardsDialogViewModel prizes:
                prizes.GoToNext();
                break;
            default:
                Dialogs.DialogStack.OnBackButton();
                break;
        }
    }

    /// <summary>The player was first. Who has won all of them begins anew, as in another week.</summary>
    private void WinRace(Call call)
    {
        call.Data.Run($"update races set event = 0 where tier = 2 and winner = {Player.Value}");
        if (
            call.Data.Number(
                $"select id from races join racers on race = id where player = {Player.Value} and winner is null"
            )
            is not { } race
        )
            return;
        var steps = string.Join(' ', Enumerable.Repeat(call.Unix, 8));
        call.Data.Run($"update racers set steps = {steps} where race = {race} and player = {Player.Value}");
        for (var times = 0; times < 2; times++)
            call.Later(call.Now, "races.won", new { race });
    }

    /// <summary>Waits over a good line until the device knows what the player has.</summary>
    private void Settle() =>
        Devices.OverGoodLine(() =>
        {
            App.Until(() => Devices.Line.IsEmpty);
            var coins = 0;
            App.Until(() =>
            {
                var asked = Economy.FetchCurrentUserInventory();
                App.Until(() => asked.IsCompleted);
                Devices.Backend.Do(call => coins = call.Feature<Wallet>().Count(call, Player, Wallet.Coins));
                return Economy.CoinBalance == coins;
            });
        });

    private void AssertPaidOnce(Call call)
    {
        Assert.Null(Ledger.FindMiscount(call));
        // One prize for each level of a climb that has ended well, and one entry.
        Assert.Null(
            call.Data.Number(
                $"""
                select id from climbs where is_paid <> (
                    select count(*) from ledger where player = climbs.player and source = 'tower ' || climbs.id
                ) or iif(state = 2 and prizes <> '', 1 + length(prizes) - length(replace(prizes, ' ', '')), 0) <> (
                    select count(*) from (
                        select player, source from gifts union all select player, source from claimables
                    ) where player = climbs.player
                        and source between 'tower ' || climbs.id || ' level ' and 'tower ' || climbs.id || ' level ~'
                )
                """
            )
        );
        Assert.Null(
            call.Data.Number(
                $"""
                select id from races where ifnull(winner = {Player.Value}, 0) <> (
                    select count(*) from claimables where player = {Player.Value} and source = 'race ' || races.id
                )
                """
            )
        );
        Assert.Null(
            call.Data.Number(
                $"""
                select id from claimables where is_claimed <> (
                    select count(*) from gifts where player = claimables.player and source = 'claim ' || claimables.id
                )
                """
            )
        );
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"{Devices.Line.Faults} faults, {call.Data.Number($"select count(*) from climbs")} climbs, "
                + $"{call.Data.Number($"select count(*) from races")} races, "
                + $"{call.Data.Number($"select count(*) from claimables where is_claimed")} boxes"
        );
    }
}

using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Notifications;

public sealed class InlineNotificationsTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table
            .AddAllBelowFeatures()
            .AddBoard()
            .AddFeaturesBeside<RewardsUIManager>()
            .AddFeaturesBeside<InlineNotificationUIManager>()
    );

    public InlineNotificationsTest()
    {
        _ = _app.Get<InlineNotificationUIManager>();
        _app.Stage.Show("people/InlineNotifications");
        _app.Run(0.1);
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Banners_come_one_after_the_other_and_go_by_a_touch_or_by_themselves()
    {
        foreach (var message in (string[])["dialog_ok", "dialog_cancel", "game_play"])
            Tell(new() { MessageLocKey = message });
        _app.Run(1);
        Assert.True(_app.Stage.HasText("OK"));

        _app.Stage.Tap("Banner");
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Cancel"));

        _app.Stage.Drag("Banner", new(0, 60));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Play"));
        _app.Run(3.5);
        Assert.True(_app.Stage.HasText("Play"));
        _app.Run(1);
        Assert.False(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void A_tap_that_one_has_just_come_under_hits_what_lies_there()
    {
        var page = _app.Stage.Show("common/DialogScreen").Below<Canvas>().First().Object;
        Content.Load<SceneObject>("common/CloseButton").WaitInPlace()!.Clone(page);
        _app.Run(1);
        Tell(new() { MessageLocKey = "dialog_ok" });
        _app.Run(0.4);
        Assert.True(_app.Stage.HasText("OK") && _app.Stage.CanTap("CloseButton"));
        _app.Run(0.4);
        Assert.True(_app.Stage.CanTap("Banner") && !_app.Stage.CanTap("CloseButton"));
    }

    [Fact]
    public void What_is_over_before_its_turn_does_not_come()
    {
        var isOpen = true;
        Tell(new() { MessageLocKey = "dialog_ok" });
        Tell(new() { MessageLocKey = "dialog_cancel", IsStillTrue = () => isOpen });
        Tell(new() { MessageLocKey = "game_play", IsStillTrue = () => !isOpen });
        _app.Run(1);
        isOpen = false;
        _app.Stage.Tap("Banner");
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Play"));
    }

    [Fact]
    public void Of_many_the_most_important_come_first_and_what_waits_elsewhere_does_not_go_on_and_on()
    {
        BannerRank[] ranks = [.. Enumerable.Repeat(BannerRank.Progress, 3), BannerRank.Won, BannerRank.Now];
        Tell(new() { MessageLocKey = "dialog_ok" });
        foreach (var rank in ranks)
            Tell(new PretranslatedInlineNotificationConfig { TitleText = $"{rank}", Rank = rank });
        Tell(new PretranslatedInlineNotificationConfig { TitleText = "Last" });
        var shown = new List<string>();
        for (_app.Run(1); _app.Stage.Has("Banner"); _app.Run(1))
        {
            shown.Add(_app.Stage.Text("Banner"));
            _app.Stage.Tap("Banner");
        }
        Assert.Equal(["OK", "Now", "Last"], shown);
        // Later there is time for it.
        Tell(new PretranslatedInlineNotificationConfig { TitleText = "Later", Rank = BannerRank.Progress });
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Later"));
    }

    [Theory]
    [InlineData("Look", "Look")]
    [InlineData(null, "See")]
    public void The_button_does_its_work_once(string? text, string shown)
    {
        var taps = 0;
        Tell(
            new PretranslatedInlineNotificationConfig
            {
                TitleText = "Ann",
                CtaText = text,
                AutoDismissTimeSeconds = 0,
                ClickHandler = () => taps++,
            }
        );
        _app.Run(20);
        Assert.Equal((true, shown), (_app.Stage.HasText("Ann"), _app.Stage.Text("Action")));
        _app.Stage.DoubleTap("Action");
        _app.Run(1);
        Assert.Equal((1, false), (taps, _app.Stage.Has("Banner")));
    }

    [Fact]
    public void One_stays_below_the_pointer_that_came_to_it_and_forgives_a_slip_on_its_button()
    {
        var hasPlayed = false;
        Tell(new() { MessageLocKey = "dialog_ok", ClickHandler = () => hasPlayed = true });
        _app.Run(1);
        _app.Stage.PointAt("Action");
        _app.Run(8);
        _app.Stage.Drag("Action", new(0, 14));
        Assert.True(hasPlayed);

        // One that comes below a pointer at rest goes as always.
        Tell(new() { MessageLocKey = "dialog_cancel" });
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Cancel"));
        _app.Run(5);
        Assert.False(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void They_wait_until_the_own_move_has_been_shown_or_the_player_leaves_it()
    {
        Move(GameboardUIState.Idle, GameboardUIState.AnimatingMove);
        Tell(new() { MessageLocKey = "dialog_ok" });
        Assert.False(_app.Stage.Has("Banner"));
        Move(GameboardUIState.AnimatingMove, GameboardUIState.Idle);
        // The result may follow at once.
        Assert.False(_app.Stage.Has("Banner"));
        _app.Run(0.4);
        Assert.True(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void They_wait_until_a_prize_has_been_opened()
    {
        _ = new SceneObject("DialogRoot", box: false);
        var (dialogs, prizes) = (_app.Get<DialogManager>(), _app.Get<RewardsUIManager>());
        Tell(new() { MessageLocKey = "dialog_ok", AutoDismissTimeSeconds = 0 });
        Assert.True(_app.Stage.Has("Banner"));
        var opened = prizes.SpawnRewardsDialogAsync<RewardsDialogViewModel>(
            new([prizes.GenerateIntroModel("stickers/trophy")], ExpectsMore: true)
        );
        _app.Until(() => opened.IsCompleted);
        _app.Run(1);
        Tell(new() { MessageLocKey = "dialog_cancel" });
        Assert.False(_app.Stage.Has("Banner"));

        dialogs.DialogStack.GetDialog<RewardsDialogViewModel>()!.Close();
        // Another one may follow.
        _app.Run(2);
        Assert.False(_app.Stage.Has("Banner"));
        _app.Until(() => _app.Stage.HasText("OK"));
    }

    [Theory]
    [InlineData(BannerRank.Now, true)]
    [InlineData(BannerRank.Won, false)]
    public void What_he_has_won_comes_back_only_once_after_it_has_given_way(BannerRank rank, bool again)
    {
        _ = new SceneObject("DialogRoot", box: false);
        var (dialogs, prizes) = (_app.Get<DialogManager>(), _app.Get<RewardsUIManager>());
        Tell(
            new()
            {
                MessageLocKey = "dialog_ok",
                AutoDismissTimeSeconds = 0,
                Rank = rank,
            }
        );
        for (var times = 0; times < 2; times++)
        {
            _app.Until(() => _app.Stage.Has("Banner"));
            var opened = prizes.SpawnRewardsDialogAsync<RewardsDialogViewModel>(
                new([prizes.GenerateIntroModel("stickers/trophy")], ExpectsMore: true)
            );
            _app.Until(() => opened.IsCompleted && !_app.Stage.Has("Banner"));
            dialogs.DialogStack.GetDialog<RewardsDialogViewModel>()!.Close();
        }
        _app.Run(10);
        Assert.Equal(again, _app.Stage.Has("Banner"));
    }

    /// <summary>What follows on a page, such as a hint, comes before any banner.</summary>
    [Fact]
    public void They_wait_until_the_player_has_looked_at_a_new_page_or_at_what_he_has_won()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _app.Get<DialogManager>().SpawnStandardDialog("OnItsWayDialog");
        _app.Run(1);
        Tell(new() { MessageLocKey = "dialog_cancel" });
        _app.Run(2);
        Assert.False(_app.Stage.Has("Banner"));
        _app.Run(2);
        Assert.True(_app.Stage.Has("Banner"));
        _app.Run(6);
        Tell(new() { MessageLocKey = "dialog_cancel", Rank = BannerRank.Won });
        _app.Run(3);
        Assert.False(_app.Stage.Has("Banner"));
        _app.Run(2);
        Assert.True(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void What_happened_while_he_was_away_waits_until_he_has_closed_what_greets_him()
    {
        _ = new SceneObject("DialogRoot", box: false);
        var greeting = _app.Get<DialogManager>().SpawnStandardDialog("OnItsWayDialog")!;
        Tell(new() { MessageLocKey = "dialog_cancel", Rank = BannerRank.WhileAway });
        _app.Run(8);
        Assert.False(_app.Stage.Has("Banner"));
        greeting.Close();
        _app.Run(2);
        Assert.True(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void None_comes_between_a_dialog_that_closes_and_the_page_that_follows_it()
    {
        _ = new SceneObject("DialogRoot", box: false);
        var dialog = _app.Get<DialogManager>().SpawnStandardDialog("OnItsWayDialog")!;
        _app.Run(5);
        dialog.Close();
        Tell(new() { MessageLocKey = "dialog_cancel" });
        _app.Run(0.2);
        Assert.False(_app.Stage.Has("Banner"));
        _app.Run(0.5);
        Assert.True(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void An_answer_to_what_the_player_has_just_done_waits_for_no_look_at_the_page_behind_it()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _app.Get<DialogManager>().SpawnStandardDialog("OnItsWayDialog");
        _app.Run(1);
        Tell(new() { MessageLocKey = "dialog_cancel" });
        Tell(
            new()
            {
                MessageLocKey = "dialog_ok",
                Rank = BannerRank.Answer,
                AutoDismissTimeSeconds = 1,
            }
        );
        Assert.Equal("OK", _app.Stage.Text("Banner"));
        _app.Run(2);
        Assert.False(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void Who_has_switched_them_off_sees_only_what_becomes_of_the_account()
    {
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.InlineNotifs, false);
        Tell(new() { MessageLocKey = "dialog_ok" });
        Assert.False(_app.Stage.Has("Banner"));
        Tell(new() { MessageLocKey = "dialog_ok", FeatureKey = InlineNotificationFeatureKey.IrvoPostAuth });
        Assert.True(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void What_waited_for_one_player_is_nothing_for_the_next()
    {
        Tell(new() { MessageLocKey = "dialog_ok" });
        Tell(new() { MessageLocKey = "dialog_cancel" });
        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        _app.Run(1);
        Assert.False(_app.Stage.Has("Banner"));
    }

    [Theory]
    [InlineData(90, true)]
    [InlineData(20, false)]
    public void Who_was_not_there_sees_what_he_has_missed(float secondsWithoutTouch, bool again)
    {
        _app.Stage.Type("a");
        _app.Run(secondsWithoutTouch);
        Tell(new() { MessageLocKey = "dialog_ok" });
        _app.Run(10);
        Assert.False(_app.Stage.Has("Banner"));
        _app.Stage.Type("a");
        _app.Run(1);
        Assert.Equal(again, _app.Stage.Has("Banner"));
        _app.Run(10);
        Assert.False(_app.Stage.Has("Banner"));
    }

    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(3, false)]
    public void Who_leaves_sees_once_more_what_he_has_not_read(float secondsToRead, bool again)
    {
        Tell(new() { MessageLocKey = "dialog_ok", AutoDismissTimeSeconds = 4 });
        _app.Run(secondsToRead);
        _app.Stage.Desktop.Leave();
        _app.Run(10);
        _app.Stage.Desktop.Return();
        _app.Run(1);
        Assert.Equal(again, _app.Stage.Has("Banner"));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(8)]
    public void Who_comes_back_while_it_stands_there_has_its_whole_time(float secondsAway)
    {
        _app.Stage.Desktop.Leave();
        Tell(new() { MessageLocKey = "dialog_ok", AutoDismissTimeSeconds = 10 });
        _app.Run(secondsAway);
        _app.Stage.Desktop.Return();
        _app.Run(9);
        Assert.True(_app.Stage.Has("Banner"));
        _app.Run(2);
        Assert.False(_app.Stage.Has("Banner"));
    }

    [Fact]
    public void Of_much_that_he_has_missed_he_is_told_what_people_did_last()
    {
        var flavor = new UserFlavor();
        flavor.Update(_app.Get<ConfigManager>().CurrentConfiguration);
        var partner = new UserModel(new(1001), flavor);
        _app.Stage.Desktop.Leave();
        foreach (var (name, user) in new[] { ("Ann", null), ("Ben", null), ("Cleo", null), ("Bot", partner) })
            Tell(new PretranslatedInlineNotificationConfig { TitleText = name, User = user });
        _app.Run(90);
        _app.Stage.Desktop.Return();
        var shown = new List<string>();
        for (_app.Run(1.2); _app.Stage.Has("Banner"); _app.Run(1.2))
        {
            shown.Add(_app.Stage.Text("Title"));
            _app.Stage.Tap("Banner");
        }
        Assert.Equal(["Ben", "Cleo"], shown);
    }

    [Fact]
    public void Each_of_many_shows_once_or_is_left_out_for_a_reason() => TellMany(150);

    [Fact(Explicit = true)]
    public void Each_of_ten_thousand_shows_once_or_is_left_out_for_a_reason() => TellMany(10_000);

    private void TellMany(int count)
    {
        var chance = new Random(3);
        var settings = _app.Get<SettingsManager>();
        var (shown, excused) = (new List<int>(), new HashSet<int>());
        for (var banner = 0; banner < count; banner++)
        {
            Tell(new PretranslatedInlineNotificationConfig { TitleText = $"{banner}", AutoDismissTimeSeconds = 0.1f });
            switch (chance.Next(30))
            {
                case 0:
                    GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
                    excused.UnionWith(Enumerable.Range(0, banner + 1));
                    break;
                case 1:
                    Move(GameboardUIState.Idle, GameboardUIState.AnimatingMove);
                    break;
                case 2:
                    settings.SetSettingEnabled(SettingsListItem.InlineNotifs, false);
                    break;
            }
            // Whoever doesn't want them now may have missed any of those that wait.
            if (!settings.SettingCurrentlyEnabled(SettingsListItem.InlineNotifs))
                excused.UnionWith(Enumerable.Range(0, banner + 1));
            Look(chance.Next(40));
            if (chance.Next(8) == 0)
                Move(GameboardUIState.AnimatingMove, GameboardUIState.Idle);
            if (chance.Next(8) == 0)
                settings.SetSettingEnabled(SettingsListItem.InlineNotifs, true);
        }
        Move(GameboardUIState.AnimatingMove, GameboardUIState.Idle);
        for (var rest = 0; _app.Stage.Has("Banner"); rest++)
        {
            Assert.True(rest < count * 100, "A banner hangs.");
            Look(1);
        }
        Assert.Equal(shown.Distinct().Order(), shown);
        Assert.Empty(Enumerable.Range(0, count).Except(shown).Except(excused));

        void Look(int frames)
        {
            for (; frames > 0; frames--)
            {
                _app.Run(0.02);
                if (_app.Stage.Has("Banner") && int.Parse(_app.Stage.Text("Title"), null) is var title)
                    if (shown.Count == 0 || shown[^1] != title)
                        shown.Add(title);
            }
        }
    }

    private static void Tell(StandardInlineNotificationConfig config) =>
        GameEventBus.Instance.Dispatch(new ShowInlineNotificationEvent(config));

    private static void Move(GameboardUIState from, GameboardUIState to) =>
        GameEventBus.Instance.Dispatch(new GameboardUIStateChangedEvent(from, to));
}

/*
 * Tests which settings stay on the device, which travel through the back end, and which side wins
 * when the two disagree. Begin brings an app to the point where the player's data is loaded, and
 * has to be called again after a restart or a logout. HasSomethingToSend is the common signal:
 * waiting until it is false means the changes have reached the back end. The tests steer the
 * network through _app.Answers, which can lose requests or hold answers back.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Tests.Login;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class SettingsManagerTest : IDisposable
{
    private TestApp _app = new(static table =>
    {
        table.AddLinks();
        table.AddLogin();
        table.AddPlayers();
        table.AddRemoteStorage();
        table.AddSettings();
    });

    private SettingsManager Settings => _app.Get<SettingsManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void What_was_switched_stays_so_and_the_rest_is_as_it_begins()
    {
        Begin();
        Settings.SetSettingEnabled(SettingsListItem.Sound, false);
        // Kept from the first app to show later that the restarted one made its own object, so
        // that the false found there was really loaded.
        var sound = Settings.GetIsSettingEnabled(SettingsListItem.Sound);
        // Leaves time for the switch to be stored on the device before the restart.
        _app.Run(seconds: 6);

        _app = _app.Restart();
        Begin();
        Assert.NotSame(sound, Settings.GetIsSettingEnabled(SettingsListItem.Sound));
        Assert.False(Settings.SettingCurrentlyEnabled(SettingsListItem.Sound));
        Assert.True(Settings.SettingCurrentlyEnabled(SettingsListItem.NotifSounds));
        // Null, not false: this item has no switch here.
        Assert.Null(Settings.GetIsSettingEnabled(SettingsListItem.HapticFeedback));
    }

    [Fact]
    public void What_concerns_others_arrives_when_the_connection_returns_and_no_load_undoes_it()
    {
        Begin();
        var isVisible = Settings.GetIsSettingEnabled(SettingsListItem.Leaderboards)!;
        // Requests are lost from here on, so the three changes below stay pending on the device.
        _app.Answers.Lost = _ => Loss.Request;
        Settings.SetSettingEnabled(SettingsListItem.Leaderboards, false);
        Settings.SetSettingEnabled(SettingsListItem.Discover, false);
        Assert.True(Settings.SetLocaleEnabled(LocaleCode.PT, true));
        _app.Run(seconds: 6);
        Assert.True(Settings.HasSomethingToSend);

        // The app ends, and the back end still knows the old values at the next start.
        _app = _app.Restart();
        // Loads get through again while writes are still lost. The app therefore receives the old
        // values with its own changes unsent, and the pending changes must win.
        _app.Answers.Lost = request => request.RequestId.StartsWith("get") ? Loss.Nothing : Loss.Request;
        Begin();
        Assert.True(isVisible.Value is false && Settings.HasSomethingToSend);
        Assert.False(Settings.SettingCurrentlyEnabled(SettingsListItem.Leaderboards));
        Assert.True(Settings.GetIsLocaleEnabled(LocaleCode.PT));

        _app.Answers.Lost = null;
        // IsOnline has to go off first, so that switching it on is a change the manager can react
        // to.
        _app.IsOnline.Value = false;
        _app.IsOnline.Value = true;
        _app.Until(() => !Settings.HasSomethingToSend);
        // Loads once more after sending, so the assertions below also show that the back end took
        // the new values.
        _app.Wait(_app.Get<UserManager>().FetchAllUserData());
        Assert.False(Settings.SettingCurrentlyEnabled(SettingsListItem.Leaderboards));
        Assert.False(Settings.SettingCurrentlyEnabled(SettingsListItem.Discover));
        Assert.True(Settings.GetIsLocaleEnabled(LocaleCode.PT));
    }

    [Fact]
    public void An_answer_that_was_asked_for_before_a_change_doesn_t_undo_it()
    {
        Begin();
        var users = _app.Get<UserManager>();
        var (answered, arrival) = (0, new TaskCompletionSource());
        // Holds back the answers to the two user loads until arrival is set; other requests,
        // including those that send the settings, pass at once.
        _app.Answers.Held = request =>
        {
            if (request.RequestId is not ("get_user_data" or "get_users_matching_hqxids"))
                return Task.CompletedTask;
            answered++;
            return arrival.Task;
        };
        var asked = Task.WhenAll(users.FetchAllUserData(), users.FetchSelf());
        // Both loads must be under way before anything is switched. Otherwise they could already
        // carry the new values, and the test would prove nothing.
        _app.Until(() => answered == 2);
        SettingsListItem[] items =
        [
            SettingsListItem.Leaderboards,
            SettingsListItem.Discover,
            SettingsListItem.PersonalizationSettings,
        ];
        // The wanted values are the opposites of the present ones, so each switch is a real
        // change. The dictionary is filled completely before the loop switches anything.
        var wanted = items.ToDictionary(static item => item, item => !Settings.SettingCurrentlyEnabled(item));
        foreach (var (item, isOn) in wanted)
            Settings.SetSettingEnabled(item, isOn);
        Settings.SetLocaleEnabled(LocaleCode.PT, true);
        Settings.UpdateLocalesForUser();
        _app.Until(() => !Settings.HasSomethingToSend);

        // The outdated answers arrive only now, after the changes were sent and nothing is pending
        // any more to protect them.
        arrival.SetResult();
        _app.Until(() => asked.IsCompleted);
        Assert.True(Settings.GetIsLocaleEnabled(LocaleCode.PT));
        Assert.Equal(wanted, items.ToDictionary(static item => item, Settings.SettingCurrentlyEnabled));
        // The consent must agree in the user's profile too; comparing with true makes a missing
        // consent count as refused.
        Assert.Equal(
            wanted[SettingsListItem.PersonalizationSettings],
            users.CurrentUser!.Profile!.ConsentForAds == true
        );
    }

    [Fact]
    public void What_concerns_others_is_so_on_the_players_other_devices_too()
    {
        var player = new EmailPlayer { Address = "ann@example.com" };
        player.Listen(_app);
        Begin();
        Assert.True(_app.Wait(_app.Get<LoginManager>().AttachWithUnverifiedEmail()).IsSuccessful);
        Settings.SetSettingEnabled(SettingsListItem.Leaderboards, false);
        Settings.SetSettingEnabled(SettingsListItem.Discover, false);
        Settings.SetLocaleEnabled(LocaleCode.PT, true);
        Settings.SetDefaultLocale(LocaleCode.PT);
        _app.Until(() => !Settings.HasSomethingToSend);

        // Nothing is kept from the first device, so until the login below the app has a different
        // player with default settings. The mail listener belongs to the old app and has to be
        // attached again.
        _app = _app.Restart(onNewDevice: true);
        player.Listen(_app);
        Begin();
        Assert.True(Settings.SettingCurrentlyEnabled(SettingsListItem.Leaderboards));
        // The address already belongs to the first player, so attaching it fails with a conflict,
        // and that conflict carries the credentials for logging in as its owner.
        var owner = _app.Wait(_app.Get<LoginManager>().AttachWithUnverifiedEmail()).ErrorInfo!.Error;
        var login = owner.Match(conflict => conflict.LoginCredentials, _ => null!);
        Assert.True(_app.Wait(_app.Get<LoginManager>().LoginWithAttachConflictLoginCredentials(login)).IsSuccessful);
        _app.Until(() => Settings.GetDefaultLocale() == LocaleCode.PT);
        _app.Until(() => !Settings.SettingCurrentlyEnabled(SettingsListItem.Leaderboards));
        _app.Until(() => !Settings.SettingCurrentlyEnabled(SettingsListItem.Discover));
        // Adding PT and making it the default must not have switched EN off.
        Assert.True(Settings.GetIsLocaleEnabled(LocaleCode.EN));
    }

    [Fact]
    public void Whoever_logs_in_again_finds_off_what_he_had_switched_off_here_and_nobody_else_does()
    {
        var ann = new EmailPlayer();
        ann.Listen(_app);
        Begin();
        Assert.True(_app.Wait(ann.LogIn("ann@example.com")));
        Settings.SetSettingEnabled(SettingsListItem.InlineNotifs, false);
        Settings.SetSettingEnabled(SettingsListItem.Sound, false);
        // Off and on again: the later switch must replace the remembered off, or Sound would be
        // off after the next login.
        Settings.SetSettingEnabled(SettingsListItem.Sound, true);
        _app.Wait(_app.Get<LoginManager>().Logout());

        // After the logout somebody else plays in the same app, and Ann's choice must not show.
        Begin();
        Assert.True(Settings.SettingCurrentlyEnabled(SettingsListItem.InlineNotifs));
        Assert.True(_app.Wait(ann.LogIn("ann@example.com")));
        _app.Until(() => !Settings.SettingCurrentlyEnabled(SettingsListItem.InlineNotifs));
        Assert.True(Settings.SettingCurrentlyEnabled(SettingsListItem.Sound));
    }

    [Fact]
    public void Who_hears_only_of_his_turn_hears_of_more_once_he_switches_another_notice_on()
    {
        Begin();
        Settings.HearOnlyOfTurns();
        Fetch();
        Assert.True(_app.Get<UserManager>().HearsOnlyOfTurns);
        Assert.False(Settings.SettingCurrentlyEnabled(SettingsListItem.ChatNotifs));
        Settings.SetSettingEnabled(SettingsListItem.ChatNotifs, true);
        Fetch();
        Assert.False(_app.Get<UserManager>().HearsOnlyOfTurns);

        // Sends first and loads afterwards, so that the assertions see what the back end has
        // stored and not just the local state.
        void Fetch()
        {
            _app.Until(() => !Settings.HasSomethingToSend);
            _app.Wait(_app.Get<UserManager>().FetchAllUserData());
        }
    }

    [Fact]
    public void Languages_count_also_when_the_players_record_comes_after_all_else()
    {
        Begin();
        var users = _app.Get<UserManager>();
        // Carries the current user's own ids so that it is merged into that user. It lists PT
        // alone, so EN has to go off although it was on before.
        users.MergeSingleUserResponse(
            new UserResponse
            {
                Id = users.CurrentUserId,
                BriskoAccountId = users.CurrentUser!.BriskoAccountId,
                Locale = new(LocaleCode.PT),
                EnabledLocales = [new(LocaleCode.PT)],
            }
        );
        Assert.Equal(LocaleCode.PT, Settings.GetDefaultLocale());
        Assert.False(Settings.GetIsLocaleEnabled(LocaleCode.EN));
    }

    /// <summary>
    /// In "DE EN" the default DE goes off and EN takes its place. A lone EN can't be switched off,
    /// and switching off GB, which isn't on, is refused too; both leave the state untouched. In the
    /// last case DE isn't the default, so EN stays the default.
    /// </summary>
    [Theory]
    [InlineData("DE EN", "DE", LocaleCode.DE, true, "EN", "EN")]
    [InlineData("EN PT", "PT", LocaleCode.PT, true, "EN", "EN")]
    [InlineData("EN", "EN", LocaleCode.EN, false, "EN", "EN")]
    [InlineData("EN", "EN", LocaleCode.GB, false, "EN", "EN")]
    [InlineData("DE EN PT", "EN", LocaleCode.DE, true, "EN PT", "EN")]
    public void One_language_is_always_left_and_another_takes_over_as_the_default(
        string enabled,
        string byDefault,
        LocaleCode off,
        bool isTaken,
        string left,
        string newDefault
    )
    {
        using var log = new RecordedLog();
        Begin();
        // Writes to the model directly, because SetLocaleEnabled would apply the very rule under
        // test while the starting state is set up.
        foreach (var locale in SettingsManager.OrderedSupportedLocales)
            Settings.Model.LocaleState[locale] = enabled.Contains($"{locale}");
        Settings.Model.DefaultLocale = Enum.Parse<LocaleCode>(byDefault);

        Assert.Equal(isTaken, Settings.SetLocaleEnabled(off, false));

        // The remaining languages are joined in the order of OrderedSupportedLocales, so the
        // expected text must follow that order.
        Assert.Equal(
            left,
            string.Join(' ', SettingsManager.OrderedSupportedLocales.Where(Settings.GetIsLocaleEnabled))
        );
        Assert.Equal(newDefault, $"{Settings.GetDefaultLocale()}");
    }

    /// <summary>
    /// Asking for Settings creates the manager, which must be initialised before play begins. The
    /// last wait lets the loads that follow the login finish, so that they don't mix with a test's
    /// changes.
    /// </summary>
    private void Begin()
    {
        _app.Until(() => Settings.IsInitialized.Value);
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().WhenCurrentUserRecentOpponents.IsCompleted);
    }
}

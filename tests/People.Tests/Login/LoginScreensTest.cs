/*
 * Plays the login dialogs through a running TestApp, tapping and typing as a player would, then
 * checks both the screen and the state of LoginManager. Start must come first, since it shows the
 * UI and authenticates before anything can be tapped. From there EnterAddressAndCode or
 * PlayAsGuest logs somebody in, and the code typed is read from the newest entry in the app's
 * Letters. Tests share the field _app with the helpers and steer the other side through it:
 * Backend changes rows directly, Answers and Connection hold or lose traffic, and Skip moves time
 * on. Waiting goes through Until and Await, while a fixed Run gives something unwanted the time to
 * show itself.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Login;

public sealed partial class LoginScreensTest : IDisposable
{
    private const string Address = "ann@example.com";

    /// <summary>
    /// Not readonly, because a test can put a restarted app in its place. The helpers and Dispose
    /// then work on the new one.
    /// </summary>
    private TestApp _app = NewApp();

    /// <summary>
    /// Looked up at each use, so that after a restart it comes from the new app and not from the
    /// one before.
    /// </summary>
    private LoginManager Login => _app.Get<LoginManager>();

    /// <summary>Whether the title screen takes input.</summary>
    private bool CanChoose => _app.Stage.Stage.Find("Login")!.Get<LoginViewModel>()!.CanChoose;

    [Fact]
    public void One_tap_starts_the_game()
    {
        Start();

        _app.Stage.Tap("Guest");
        _app.Until(() => Login.IsLoggedIn.Value);

        Assert.True(Login.IsGuestUser);
        Assert.False(CanChoose);
    }

    /// <summary>
    /// The second login happens on a restarted app that counts as a new device, so the equal id has
    /// to come from the address and its code and not from anything kept locally.
    /// </summary>
    [Fact]
    public void An_address_and_its_code_bring_the_player_back()
    {
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        var ann = Login.HqxId;

        _app = _app.Restart(onNewDevice: true);
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);

        Assert.Equal(ann, Login.HqxId);
    }

    [Fact]
    public void An_address_that_was_changed_on_another_device_is_known_here_without_a_restart()
    {
        Start();
        EnterAddressAndCode();
        // Being logged in is not enough here: the profile must have arrived as well before the
        // address is changed behind the client's back.
        _app.Until(() => Login.IsLoggedIn.Value && _app.Get<UserManager>().CurrentUserProfile.Value is not null);
        var player = Login.HqxId;
        // The row is changed directly, so the client hears nothing of it until the event below is
        // dispatched.
        _app.Backend.Do(call =>
            call.Data.Run($"update accounts set email = 'ann@example.org' where id = {player.Value}")
        );
        GameEventBus.Instance.Dispatch(new ChangedElsewhereEvent(HubletChangedElsewhereResponse.Player));
        _app.Until(() => Login.IrvoEmail == "ann@example.org");
        // The new address must come in without a logout or a change of player.
        Assert.Equal((true, player), (Login.IsLoggedIn.Value, Login.HqxId));
    }

    [Theory]
    [InlineData("kim@example.com", false, "Are you new here?")]
    [InlineData("kim@example.com", true, "Check your e-mail")]
    [InlineData(Address, false, "Check your e-mail")]
    public void Who_takes_another_of_his_addresses_hears_that_it_has_no_player(
        string address,
        bool keepsGuest,
        string title
    )
    {
        using var expected = new RecordedLog();
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        if (keepsGuest)
        {
            PlayAsGuest();
            // A guest who is already playing is past the title screen, so the login is opened
            // through the manager instead of by a tap on the sheet.
            _app.Get<LoginUIManager>().LoginWithEmail(fromLoginScreen: false);
        }
        else
            _app.Stage.Tap("Sheet/Email");
        TypeAddress(address);
        Await("Code");
        Assert.True(_app.Stage.HasText(title));
    }

    /// <summary>
    /// With "Keep my games" the address takes over the guest's player, so the ids are equal. With
    /// "Start afresh" it gets another player and the guest's stays behind on the device.
    /// </summary>
    [Theory]
    [InlineData("Keep my games", true)]
    [InlineData("Start afresh", false)]
    public void A_new_address_on_a_guests_device_gets_his_games_only_if_its_owner_says_so(string choice, bool keeps)
    {
        using var expected = new RecordedLog();
        Start();
        var guest = PlayAsGuest();
        _app.Wait(Login.Logout());
        _app.Run(0.5);

        _app.Stage.Tap("Sheet/Email");
        TypeAddress();
        TapText(choice);
        Await("Code");
        TypeCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        Assert.Equal((keeps, false), (Login.HqxId == guest, Login.IsGuestUser));

        _app.Wait(Login.Logout());
        _app.Run(0.5);
        // The other half of the bargain: a guest whose player went to the address (keeps is true)
        // must come back as somebody new, and one who was left alone (keeps is false) must come
        // back with the same id.
        Assert.Equal(!keeps, PlayAsGuest() == guest);
    }

    [Theory]
    [InlineData("Stay a guest", true)]
    [InlineData("Leave anyway", false)]
    public void A_guest_who_goes_on_as_another_player_is_asked_about_what_was_not_sent(string choice, bool stays)
    {
        using var expected = new RecordedLog();
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        var guest = PlayAsGuest();
        var settings = _app.Get<SettingsManager>();
        // Losing the put_users requests keeps the changed setting unsent, which is the condition
        // for the last question of this test.
        _app.Answers.Lost = static request => request.RequestId == "put_users" ? Loss.Request : Loss.Nothing;
        settings.SetSettingEnabled(SettingsListItem.Leaderboards, false);
        _app.Run(6);
        // Guards the set-up: if the setting had got through after all, there would be nothing to
        // ask about.
        Assert.True(settings.HasSomethingToSend);

        _app.Get<LoginUIManager>().LoginWithEmail(fromLoginScreen: false);
        TypeAddress();
        // The questions come in a fixed order: two before the code, about the account and what is
        // left behind, and the one about unsent changes only after the code was typed.
        TapText("Go on with that account");
        TapText("Leave them");
        Await("Code");
        TypeCode();
        TapText(choice);
        // IsLoggedIn can't be waited for, as the guest is logged in from the start. The end of
        // IsLoggingIn marks the end in both cases.
        _app.Until(() => !_app.Get<LoginUIManager>().IsLoggingIn.Value);
        _app.Run(1);
        // Who stays is still the guest and still has his change to send. Who leaves is another
        // player with nothing waiting.
        Assert.Equal((stays, stays), (Login.HqxId == guest, settings.HasSomethingToSend));
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    [Fact]
    public void A_code_that_could_not_be_checked_is_typed_once_more()
    {
        using var expected = new RecordedLog();
        Start();
        // Only addresses ending in "verify" are cut, so the letter with the code still arrives and
        // just its check fails.
        _app.Connection.NextCut = url =>
            url.EndsWith("verify", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        EnterAddressAndCode();
        Await("Primary");

        _app.Connection.NextCut = _ => Cut.None;
        _app.Stage.Tap("Primary");
        _app.Run(0.5);
        // No new letter was asked for, so this types the same code again. It must still be good
        // after the failed attempt.
        TypeCode();
        _app.Until(() => Login.IsLoggedIn.Value);
    }

    [Fact]
    public void After_a_wrong_code_the_right_one_can_be_typed_at_once()
    {
        Start();
        _app.Stage.Tap("Sheet/Email");
        TypeAddress();
        Await("Code");
        _app.Stage.Type("000000");
        _app.Until(() => _app.Stage.HasText("This isn’t the code. Look again."));
        // Typed without a tap on the field first, so the page has to be ready for new digits as
        // soon as it has refused the old ones.
        TypeCode();
        _app.Until(() => Login.IsLoggedIn.Value);
    }

    [Fact]
    public void Enter_twice_sends_one_letter_whose_code_is_good()
    {
        Start();
        _app.Stage.Tap("Sheet/Email");
        Await("Address");
        _app.Stage.Tap("Address");
        _app.Stage.Type(Address);
        _app.Stage.Press(Lightbox.Key.Enter);
        // Long enough for the first Enter to be taken in, short enough for the second to fall
        // while the page is still changing.
        _app.Run(0.3);
        _app.Stage.Press(Lightbox.Key.Enter);
        Await("Code");
        // Leaves time for a second letter to turn up before they are counted.
        _app.Run(1);
        Assert.Single(_app.Letters);
        TypeCode();
        _app.Until(() => Login.IsLoggedIn.Value);
    }

    [Fact]
    public void Who_cancels_after_the_last_digit_is_asked_nothing_more()
    {
        using var expected = new RecordedLog();
        Start();
        _app.Stage.Tap("Sheet/Email");
        TypeAddress();
        Await("Code");
        // Who was let in before he cancels stays so, and on a busy machine the answer may be that quick.
        _app.Backend.Do(_ =>
        {
            TypeCode();
            _app.Get<DialogManager>().DialogStack.Dismiss();
        });
        // Gives a late answer time to open a dialog or log the player in, which the two checks
        // below would then notice.
        _app.Run(3);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
        Assert.True(CanChoose);
    }

    [Fact]
    public void No_page_for_a_code_opens_after_the_one_for_the_address_was_left()
    {
        using var expected = new RecordedLog();
        Start();
        PlayAsGuest();
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        // Holds back the answer to whether the account exists until SetResult, so that the address
        // page can be left while the question is still open.
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request =>
            request.RequestId == "put_account_game_account_exists" ? answer.Task : Task.CompletedTask;
        _app.Stage.Tap("Sheet/Email");
        TypeAddress();
        _app.Run(1);
        _app.Stage.Tap("LoginEmail/Cancel");
        _app.Run(1);
        answer.SetResult();
        _app.Run(2);
        // The question about the games may be up or not by now. If it is, answering it must not
        // lead on to the code either.
        if (_app.Stage.CanTapText("Keep my games"))
            _app.Stage.Tap(text: "Keep my games");
        _app.Run(2);
        Assert.False(_app.Stage.Has("Code"));
        Assert.True(CanChoose);
    }

    [Fact]
    public void Who_ends_a_login_chooses_anew_what_becomes_of_the_guests_games()
    {
        using var expected = new RecordedLog();
        Start();
        var guest = PlayAsGuest();
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        _app.Stage.Tap("Sheet/Email");
        TypeAddress();
        TapText("Start afresh");
        Await("Code");
        // Leaves the code page after "Start afresh" was chosen. The choice must go with it, or the
        // second round would not ask again and the guest's id would be lost.
        _app.Get<DialogManager>().DialogStack.Dismiss();
        _app.Until(() => CanChoose);
        _app.Run(0.5);

        // His address is still there.
        _app.Stage.Tap("Sheet/Email");
        Await("Address");
        _app.Stage.Tap("Submit/Button");
        TapText("Keep my games");
        Await("Code");
        TypeCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        Assert.Equal(guest, Login.HqxId);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_leads_only_to_what_it_was_for(bool isForIt)
    {
        Start();
        PlayAsGuest();
        var isLed = false;
        // The callback is the thing the login is for. It may run only when the login grows out of
        // this dialog, not after a later one that was opened by itself.
        _app.Get<LoginUIManager>().ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthPvpChat, () => isLed = true);
        if (isForIt)
            TapText("Use my e-mail");
        else
        {
            Await("Later");
            _app.Stage.Tap("Later");
            _app.Until(() => !_app.Stage.Has("Later"));
            _app.Get<LoginUIManager>().LoginWithEmail(fromLoginScreen: false);
        }
        TypeAddress();
        Await("Code");
        TypeCode();
        // Waits for the end of the whole login and not just for the new player, so that a callback
        // still to come is not missed.
        _app.Until(() => !Login.IsGuestUser && !_app.Get<LoginUIManager>().IsLoggingIn.Value);
        Assert.Equal(isForIt, isLed);
    }

    [Fact]
    public void Somebody_else_can_log_in_where_a_guest_was_banned()
    {
        using var expected = new RecordedLog();
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        var ann = Login.HqxId;
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        var guest = PlayAsGuest();
        // The ban is written straight to the table, so the client learns of it only when the fetch
        // below is refused.
        _app.Backend.Do(call =>
            call.Data.Run($"insert into restrictions (player, status) values ({guest.Value}, 423)")
        );
        _ = _app.Get<UserManager>().FetchAllUserData();
        Await("Secondary");
        _app.Stage.Tap("Secondary");
        _app.Until(() => CanChoose);
        _app.Run(0.5);

        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        Assert.Equal(ann, Login.HqxId);

        // The guest himself still can't.
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        // PlayAsGuest won't do here, because it waits for a login that must not happen.
        _app.Stage.Tap("Guest");
        _app.Until(() => Login.CurrentState.Value == LoginState.Locked);
    }

    [Fact]
    public void An_expired_code_brings_another_one_as_long_as_there_are_any()
    {
        const string NoMore = "You’ve asked for a lot of codes. You can have another one in ten minutes.";
        Start();
        _app.Stage.Tap("Sheet/Email");
        TypeAddress();
        Await("Code");
        // Moves past the life of the code in the first letter. TypeCode then still types that old
        // code, which is answered with a second letter.
        _app.Skip(TimeSpan.FromMinutes(12));
        TypeCode();
        Await("Primary");
        Assert.True(_app.Stage.HasText("This code is no longer good. Another one is on its way."));
        Assert.Equal(2, _app.Letters.Count);
        _app.Stage.Tap("Primary");
        _app.Run(0.5);

        // There are five in ten minutes, and after five guesses none is good any more.
        var service = _app.Kit<IdentityServiceBase>();
        // The first letter is older than ten minutes by now and no longer counts. Letters two to
        // six make up the five that are allowed, so this loop asks for four more.
        while (_app.Letters.Count < 6)
            Assert.True(_app.Wait(service.InitEmailAuth(Address, "en_US")).IsSuccessful);
        for (var guesses = 0; guesses < 5; guesses++)
            Assert.False(_app.Wait(service.VerifyEmailAuth(Address, "000000", "en_US")).IsSuccessful);
        // The code is the right one from the sixth letter, but the five wrong guesses have used it
        // up. As no seventh letter may be sent, the page can only tell him to wait.
        TypeCode();
        _app.Until(() => _app.Stage.HasText(NoMore));
        Assert.Equal(6, _app.Letters.Count);
        _app.Skip(TimeSpan.FromMinutes(10));
        _app.Until(() => !_app.Stage.HasText(NoMore));
    }

    [Fact]
    public void A_wrong_password_is_told_where_it_was_typed()
    {
        using var expected = new RecordedLog();
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        _app.Wait(Login.Logout());
        _app.Run(0.5);

        // Goes to the password page directly, with the address filled in by the route's
        // parameters, so only the password has to be typed.
        _app.Get<NavigationManager>()
            .NavigateTo(NavigationRoute.LoginEmailPassword, new LoginNavigationRouteParameters { Email = Address });
        Await("LoginEmailPassword/Password");
        _app.Run(0.5);
        _app.Stage.Type("guessed");
        _app.Stage.Tap("Submit/Button");
        _app.Until(() => _app.Stage.HasText("Address and password don’t match."));
        // Time in which the page could wrongly close. The title checked next shows that he is
        // still where he typed.
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Log in with a password"));
    }

    /// <summary>
    /// Both ways back must find the address still in its field: one leads to it directly, the other
    /// through the title screen.
    /// </summary>
    [Theory]
    [InlineData("Use another address")]
    [InlineData("Cancel")]
    public void Who_has_mistyped_his_address_mends_it(string wayBack)
    {
        using var expected = new RecordedLog();
        Start();
        _app.Stage.Tap("Sheet/Email");
        TypeAddress("ann@example.con");
        Await("Code");
        _app.Stage.Tap(text: wayBack);
        if (wayBack == "Cancel")
        {
            _app.Until(() => CanChoose);
            _app.Run(0.5);
            _app.Stage.Tap("Sheet/Email");
        }
        Await("Address");
        _app.Stage.Press(Lightbox.Key.Backspace);
        _app.Stage.Type("m");
        _app.Stage.Press(Lightbox.Key.Enter);
        Await("Code");
        Assert.Equal(Address, _app.Letters[^1].To);
        TypeCode();
        _app.Until(() => Login.IsLoggedIn.Value);

        // The next one reads nothing of it.
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        _app.Stage.Tap("Sheet/Email");
        Await("Address");
        Assert.Equal("", _app.Stage.Find("Address").Get<Lightbox.TextField>()!.Text);
    }

    [Fact]
    public void Too_many_codes_for_a_mistyped_address_are_none_for_the_right_one()
    {
        const string NoMore = "You’ve asked for a lot of codes. You can have another one in ten minutes.";
        using var expected = new RecordedLog();
        Start();
        _app.Stage.Tap("Sheet/Email");
        TypeAddress("ann@example.con");
        Await("Code");
        // Asks again until the limit shows, without relying on how many codes that takes. Each
        // round ends either in a message to be confirmed with Primary or in the limit.
        while (!_app.Stage.HasText(NoMore))
        {
            _app.Stage.Tap("Resend");
            _app.Until(() => _app.Stage.CanTap("Primary") || _app.Stage.HasText(NoMore));
            if (_app.Stage.CanTap("Primary"))
                _app.Stage.Tap("Primary");
            _app.Run(0.5);
        }
        _app.Stage.Tap(text: "Use another address");
        Await("Address");
        _app.Stage.Press(Lightbox.Key.Backspace);
        _app.Stage.Type("m");
        _app.Stage.Press(Lightbox.Key.Enter);
        Await("Code");
        // The limit belongs to the address and not to the device, so the mended address starts
        // with a clean count and can even ask for another code.
        Assert.False(_app.Stage.HasText(NoMore));
        Assert.True(_app.Stage.CanTap("Resend"));
    }

    [Fact]
    public void An_address_with_too_many_codes_hears_how_long_to_wait()
    {
        Start();
        // Uses up the five codes through the service, past the screens, so that the first one
        // asked for on the page is already the sixth.
        for (var i = 0; i < 5; i++)
            Assert.True(_app.Wait(_app.Kit<IdentityServiceBase>().InitEmailAuth(Address, "en_US")).IsSuccessful);
        _app.Stage.Tap("Sheet/Email");
        Await("Address");
        _app.Stage.Tap("Address");
        _app.Stage.Type(Address);
        _app.Stage.Tap("Submit/Button");
        _app.Until(() =>
            _app.Stage.HasText("You’ve asked for a lot of codes. You can have another one in ten minutes.")
        );
    }

    [Fact]
    public void The_settings_lead_out_to_the_title_screen()
    {
        using var expected = new RecordedLog();
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        _app.Run(0.5);

        _app.Get<DialogManager>().SpawnDialogWithData<SettingsScreenViewModel>(SettingsListSectionType.Account, 0);
        _app.Run(2);
        _app.Stage.Tap(text: "Log out");
        Await("Primary");
        // Holds the unregister request, which keeps the logout unfinished long enough to see what
        // the screen shows meanwhile.
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request =>
            request.RequestId == "put_purchases_unregister" ? answer.Task : Task.CompletedTask;
        _app.Stage.Tap("Primary");
        // On a slow line he sees that something happens.
        _app.Run(2);
        Assert.True(_app.Stage.Has("LoadingPage"));
        answer.SetResult();
        _app.Until(() => !Login.IsLoggedIn.Value && CanChoose);

        _app.Run(0.5);
        Assert.False(_app.Stage.HasText("Log out"));
    }

    [Fact]
    public void A_locked_account_leads_to_the_title_screen()
    {
        using var expected = new RecordedLog();
        Start();
        _app.Stage.Tap("Guest");
        _app.Until(() => Login.IsLoggedIn.Value);

        // Each request that runs is refused.
        GameEventBus.Instance.Dispatch(new AccountSuspendedEvent(Login.Pid));
        GameEventBus.Instance.Dispatch(new AccountSuspendedEvent(Login.Pid));
        // Checked without waiting: the state has to change while the event is being dispatched,
        // and a second event must not disturb it.
        Assert.Equal(LoginState.Locked, Login.CurrentState.Value);
        Await("Secondary");
        _app.Stage.Tap("Secondary");
        _app.Until(() => CanChoose);

        _app.Run(0.5);
        Assert.False(_app.Stage.Has("Secondary"));
        Assert.True(Login.HqxId.IsEmpty());
    }

    [Theory]
    [InlineData(423, "Your account is on hold")]
    [InlineData(403, "You can’t play anymore")]
    public void Whoever_logs_in_by_e_mail_to_a_locked_account_can_note_its_number(int status, string title)
    {
        using var expected = new RecordedLog();
        Start();
        EnterAddressAndCode();
        _app.Until(() => Login.IsLoggedIn.Value);
        // Both are read while he is logged in, for the query and the message further down.
        var (player, number) = (Login.HqxId, Login.Pid);
        _app.Wait(Login.Logout());
        _app.Run(0.5);
        _app.Backend.Do(call =>
            call.Data.Run($"insert into restrictions (player, status) values ({player.Value}, {status})")
        );

        EnterAddressAndCode();
        _app.Until(() => _app.Stage.HasText(title));
        _app.Run(0.5);
        // Beside it.
        _app.Stage.Tap(new Vector2(180, 30));
        _app.Run(0.5);
        Assert.True(_app.Stage.HasText($"Account number: {number}"));
        TapText("OK");
        _app.Until(() => CanChoose);
        Assert.False(_app.Stage.Has("Code"));
    }

    [Fact]
    public void Whoever_reads_which_terms_he_broke_finds_his_number_again()
    {
        using var expected = new RecordedLog();
        Start();
        var (player, number) = (PlayAsGuest(), Login.Pid);
        _app.Backend.Do(call =>
            call.Data.Run($"insert into restrictions (player, status) values ({player.Value}, 403)")
        );
        // Not awaited, because what counts is the message that the refused fetch brings up.
        _ = _app.Get<UserManager>().FetchAllUserData();
        ReadAndComeBack(number, () => TapLink("AccountBanned/Panel/Body"));
    }

    [Fact]
    public void Whoever_reads_in_the_help_what_to_do_about_a_locked_account_finds_its_number_again()
    {
        using var expected = new RecordedLog();
        Start();
        PlayAsGuest();
        var number = Login.Pid;
        GameEventBus.Instance.Dispatch(new AccountSuspendedEvent(number));
        ReadAndComeBack(number, () => TapText("Help"));
    }

    [Fact]
    public void A_guest_who_says_later_is_told_what_holds_until_then_and_left_alone()
    {
        Start();
        _app.Get<LoginUIManager>().ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthReminderPrompt);
        Await("Later");
        _app.Stage.Tap("Later");
        Await("StandardDialog/Primary");
        // Beside it.
        _app.Stage.Tap(new Vector2(180, 30));

        _app.Until(() => !_app.Stage.Has("Later"));
    }

    [Fact]
    public void A_guest_who_thinks_again_is_asked_for_his_address_at_once()
    {
        Start();
        PlayAsGuest();
        _app.Get<LoginUIManager>().ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthReminderPrompt);
        Await("Later");
        _app.Stage.Tap("Later");
        Await("StandardDialog/Primary");
        _app.Stage.Tap("StandardDialog/Primary");
        Await("Address");
    }

    [Fact]
    public void A_guest_without_a_limit_to_his_coins_is_told_of_none()
    {
        Start();
        _app.Stage.Tap("Guest");
        _app.Until(() => _app.Get<UserManager>().CurrentUserProfile.Value is not null);
        Assert.False(_app.Wait(_app.Get<LoginUIManager>().ShouldShowGuestAuthCoinCapDialog()));
    }

    /// <summary>
    /// Disposes of the app the field holds at the end, which after a restart is the new one.
    /// </summary>
    public void Dispose() => _app.Dispose();

    /// <summary>The message with the number stands there again each time, until he closes it.</summary>
    private void ReadAndComeBack(Pid player, Action read)
    {
        var number = $"Account number: {player}";
        // Reads and returns twice, then the message is awaited a third time before OK, so it has
        // to survive more than one round trip.
        for (var times = 0; times < 2; times++)
        {
            _app.Until(() => _app.Stage.HasText(number));
            _app.Run(0.5);
            read();
            Await("SettingsWebview/Panel/Bar/Back");
            _app.Stage.Tap("SettingsWebview/Panel/Bar/Back");
        }
        _app.Until(() => _app.Stage.HasText(number));
        TapText("OK");
        _app.Until(() => CanChoose);
        _app.Run(0.5);
        Assert.False(_app.Stage.HasText(number));
    }

    /// <summary>
    /// Static because the field initializer calls it, and an instance method can't be called there.
    /// </summary>
    private static TestApp NewApp() =>
        new(table =>
        {
            table.AddAllBelowFeatures();
            table.AddLoginScreens().AddPages().AddReports().AddSafety().AddSettingsScreens();
        });

    /// <summary>
    /// The order matters: the managers and the UI root are there before anything is authenticated,
    /// and LoginUIManager is fetched before StartLogin so that it is present when the login begins.
    /// The run at the end lets the title screen settle.
    /// </summary>
    private void Start()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<SettingsManager>();
        _app.ShowUIRoot();
        _app.Wait(Do());
        _app.Run(0.5);

        async Task<bool> Do()
        {
            await _app.Kit<PlenkSession>().Authenticate();
            await Login.AfterPlenkAuthenticateAsync();
            _app.Get<LoginUIManager>();
            await Login.StartLogin();
            return true;
        }
    }

    private void EnterAddressAndCode()
    {
        _app.Stage.Tap("Sheet/Email");
        TypeAddress();
        Await("Code");
        TypeCode();
    }

    /// <summary>
    /// The id is read only after the login is through, so callers can compare it with a later one.
    /// </summary>
    private HqxId PlayAsGuest()
    {
        _app.Stage.Tap("Guest");
        _app.Until(() => Login.IsLoggedIn.Value);
        _app.Run(0.5);
        return Login.HqxId;
    }

    private void TypeAddress(string address = Address)
    {
        Await("Address");
        _app.Stage.Tap("Address");
        _app.Stage.Type(address);
        _app.Stage.Tap("Submit/Button");
    }

    private void TapText(string text)
    {
        _app.Until(() => _app.Stage.CanTapText(text));
        _app.Run(0.5);
        _app.Stage.Tap(text: text);
    }

    /// <summary>
    /// A link inside a text has no object that could be tapped by name, so its place is searched
    /// for. The grid has 72 by 128 points, 5 apart, from (0, 0) to (355, 635), and the first one
    /// where LinkAt gives an index of 0 or more is tapped. If there is none, First throws.
    /// </summary>
    private void TapLink(string name)
    {
        var text = _app.Stage.Find(name).Get<Label>()!;
        var points = from y in Enumerable.Range(0, 128) from x in Enumerable.Range(0, 72) select new Vector2(x, y) * 5;
        _app.Stage.Tap(points.First(point => text.LinkAt(point, null) >= 0));
    }

    /// <summary>
    /// Takes the newest letter, so it must have arrived before; with no letters the index throws.
    /// The digits go to whatever has the focus, which is why callers wait for the code page first.
    /// </summary>
    private void TypeCode() => _app.Stage.Type(Code().Match(_app.Letters[^1].Text).Value);

    /// <summary>Waits until the dialog with that object stands still.</summary>
    private void Await(string name)
    {
        // Being there is not enough: a dialog still moving in could be missed by a tap. After a
        // short run the object must also be tappable, so one that is covered by something else
        // keeps this waiting.
        _app.Until(() => _app.Stage.Has(name));
        _app.Run(0.5);
        _app.Until(() => _app.Stage.CanTap(name));
    }

    /// <summary>
    /// Matches the first six digits in a row, so the letter must not have another number that long
    /// before the code.
    /// </summary>
    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();
}

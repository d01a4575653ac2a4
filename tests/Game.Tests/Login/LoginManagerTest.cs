/*
 * Follows guests and owners of an email address through restarts, log-outs, damaged storage and
 * broken connections, and checks which player they end up as. Most tests call Start, become a
 * guest with PlayAsGuest, disturb something, restart and compare the HqxId with the one from
 * before. Start must be called again after a restart, because the new app has neither a listening
 * EmailPlayer nor a session. The _app field is replaced on restart, and Login reads it anew on
 * each use.
 */
using Brisko.Authentication;
using Brisko.Core.Util;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;

namespace Lexaloo.Tests.Login;

public sealed class LoginManagerTest : IDisposable
{
    private const string Address = "ann@example.com";
    /// <summary>
    /// The preferences key of the stored accounts, which tests overwrite or copy to play a device
    /// that lost or regained them.
    /// </summary>
    private const string StoredAccounts = "brisko_accounts_v2_7";

    private readonly EmailPlayer _player = new() { Address = Address };
    private TestApp _app = new(table => table.AddLogin());

    private LoginManager Login => _app.Get<LoginManager>();

    [Fact]
    public void A_guest_goes_on_at_the_next_start()
    {
        Start();
        Assert.False(Login.IsLoggedIn.Value);
        var guest = PlayAsGuest();

        _app = _app.Restart();
        Start();

        Assert.True(Login.IsLoggedIn.Value);
        Assert.Equal((guest, true), (Login.HqxId, Login.IsGuestUser));
        // The state goes straight from Unknown to LoggedIn, with no logged-out state left in
        // between.
        Assert.Equal(
            new LoginStateTransition(LoginState.Unknown, LoginState.LoggedIn),
            Login.LoginStateTransition.Value
        );
    }

    [Fact]
    public void A_guest_who_gave_his_address_is_the_same_player_everywhere()
    {
        Start();
        var guest = PlayAsGuest();
        Assert.True(LogInByEmail().IsSuccessful);
        Assert.Equal((guest, false), (Login.HqxId, Login.IsGuestUser));

        _app.Wait(Login.Logout());
        Assert.True(Login.HqxId.IsEmpty());
        Start();
        Assert.False(Login.IsLoggedIn.Value);
        // The address already has a player, so attaching it ends in a conflict whose credentials
        // lead back to the same HqxId.
        Assert.Equal(guest, LogInAsOwner());

        _app = _app.Restart(onNewDevice: true);
        Start();
        Assert.Equal(guest, LogInAsOwner());
    }

    [Fact]
    public void A_guest_who_logs_out_finds_his_games_again()
    {
        Start();
        var guest = PlayAsGuest();

        _app.Wait(Login.Logout());
        Assert.False(Login.IsLoggedIn.Value);
        // Storage is empty after the log-out, so what brings the same guest back below must be
        // kept elsewhere.
        Assert.Empty(_app.Storage.Texts);
        _app = _app.Restart();
        Start();

        Assert.False(Login.IsLoggedIn.Value);
        Assert.Equal(guest, PlayAsGuest());
    }

    [Fact]
    public void Who_logs_out_while_a_login_is_under_way_stays_out()
    {
        Start();
        PlayAsGuest();
        // Deliberately not awaited: the log-out overtakes the session being made, and its late end
        // must not log the player in again.
        var loggingIn = Login.CreateSession(isGuest: true, updateEmail: false);
        _app.Wait(Login.Logout());
        _app.Until(() => loggingIn.IsCompleted);
        Assert.False(Login.IsLoggedIn.Value);
    }

    [Fact]
    public void What_the_disk_lost_keeps_nobody_from_playing()
    {
        using var expected = new RecordedLog();
        Start();
        PlayAsGuest();
        _app.Preferences.SetString(StoredAccounts, "protected:lost");

        _app = _app.Restart();
        Start();

        Assert.False(Login.IsLoggedIn.Value);
        // The old number can't be known here, so it is enough that the guest gets one at all.
        Assert.False(PlayAsGuest().IsEmpty());
    }

    /// <summary>As when a user of Windows gets a new password, and then his old one back.</summary>
    [Fact]
    public void A_guest_whose_credentials_can_be_read_again_finds_his_games()
    {
        using var expected = new RecordedLog();
        Start();
        var guest = PlayAsGuest();
        var accounts = _app.Preferences.GetString(StoredAccounts, "");
        _app.Preferences.SetString(StoredAccounts, "protected:lost");
        _app = _app.Restart();
        Start();
        Assert.False(Login.IsLoggedIn.Value);

        // The readable text comes back under the key with _damaged added, not under its own, so
        // the guest is found only if the login looks there too.
        _app.Preferences.SetString(StoredAccounts + "_damaged", accounts);
        _app = _app.Restart();
        Start();
        Assert.Equal(guest, PlayAsGuest());
    }

    [Fact]
    public void A_guest_whom_the_back_end_had_lost_for_a_while_finds_his_games()
    {
        using var expected = new RecordedLog();
        Start();
        var guest = PlayAsGuest();
        // Turns the sign of the ids, so that an install 5 becomes -5 and is no longer found under
        // its number.
        _app.Backend.Do(static call => call.Data.Run($"update installs set id = -id"));
        _app = _app.Restart();
        Start();
        Assert.False(Login.IsLoggedIn.Value);

        // Only negative ids are turned back; an install added in the meantime keeps its positive
        // id.
        _app.Backend.Do(static call => call.Data.Run($"update installs set id = -id where id < 0"));
        _app = _app.Restart();
        Start();
        Assert.Equal(guest, PlayAsGuest());
    }

    [Fact]
    public void A_guest_of_whom_the_device_has_lost_the_number_goes_on()
    {
        using var expected = new RecordedLog();
        Start();
        var guest = PlayAsGuest();
        _app.Run(seconds: 6);
        // Breaks the LoginManager's own entry but leaves the stored accounts alone, and the next
        // start must log the guest in from those.
        _app.Storage.Texts["LoginManager"] = "{cut";
        _app = _app.Restart();
        Start();
        Assert.Equal((guest, true), (Login.HqxId, Login.IsLoggedIn.Value));

        // Who has chosen the title screen stays there.
        _app.Wait(Login.Logout());
        _app = _app.Restart();
        Start();
        Assert.False(Login.IsLoggedIn.Value);
    }

    [Fact]
    public void Without_a_connection_a_log_out_comes_to_its_end()
    {
        Start();
        var guest = PlayAsGuest();

        // Cuts off all requests. The log-out must still end and empty the storage, while a login
        // needs the back end and fails.
        _app.Connection.NextCut = _ => Cut.BeforeRequest;
        _app.Wait(Login.Logout());
        Assert.False(Login.IsInLogoutFlow.Value);
        Assert.Empty(_app.Storage.Texts);
        Assert.False(_app.Wait(Login.LoginAsGuest()).IsSuccessful);

        _app.Connection.NextCut = _ => Cut.None;
        Assert.Equal(guest, PlayAsGuest());
    }

    /// <summary>
    /// BeforeRequest means the back end never hears of the change, BeforeAnswer that it has acted
    /// but the device doesn't learn of it.
    /// </summary>
    [Theory]
    [InlineData(Cut.BeforeRequest)]
    [InlineData(Cut.BeforeAnswer)]
    public void A_guest_whose_change_to_another_player_fails_half_way_finds_his_games_again(Cut cut)
    {
        using var expected = new RecordedLog();
        Start();
        LogInByEmail();
        // The address now belongs to a player from the first device, so the new device's guest
        // runs into a conflict when he gives it.
        _app = _app.Restart(onNewDevice: true);
        Start();
        var guest = PlayAsGuest();

        var conflict = LogInByEmail().ErrorInfo!.Error.Match(found => found, _ => null!);
        // Only the making of the session is cut, so the change breaks off midway and not at its
        // first step.
        _app.Connection.NextCut = url => url.Contains("sessions/create") ? cut : Cut.None;
        Assert.False(_app.Wait(Login.LoginWithAttachConflictLoginCredentials(conflict.LoginCredentials)).IsSuccessful);
        _app.Connection.NextCut = _ => Cut.None;

        Assert.Equal(guest, PlayAsGuest());
        Assert.True(Login.IsGuestUser);
    }

    [Fact]
    public void A_guest_whose_address_arrived_without_an_answer_need_not_give_it_again()
    {
        using var expected = new RecordedLog();
        Start();
        var guest = PlayAsGuest();
        // The back end stores the address, but the device sees a failure.
        _app.Connection.NextCut = url => url.Contains("account/attach") ? Cut.BeforeAnswer : Cut.None;
        Assert.False(LogInByEmail().IsSuccessful);
        _app.Connection.NextCut = _ => Cut.None;

        // A different address is set for the second try, yet the first must come out, which shows
        // that the stored one was used.
        _player.Address = "another@example.com";
        Assert.True(LogInByEmail().IsSuccessful);
        Assert.Equal((guest, Address), (Login.HqxId, Login.IrvoEmail));
    }

    [Fact]
    public void Who_is_unknown_to_the_back_end_begins_anew()
    {
        Start();
        PlayAsGuest();
        // Both are taken before the app is disposed and handed to a new one, whose back end has
        // never seen this player.
        var (storage, accounts) = (_app.Storage, _app.Preferences.GetString(StoredAccounts, ""));

        _app.Dispose();
        _app = new TestApp(table => table.AddLogin(), storage: storage);
        _app.Preferences.SetString(StoredAccounts, accounts);
        Start();

        Assert.False(Login.IsLoggedIn.Value);
        Assert.Empty(_app.Storage.Texts);
        Assert.False(PlayAsGuest().IsEmpty());
    }

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// The order matters: the player listens before a prompt can come, and the session is
    /// authenticated before LoginManager decides whether someone is logged in.
    /// </summary>
    private void Start()
    {
        _player.Listen(_app);
        _app.Wait(Do());

        async Task<bool> Do()
        {
            await _app.Kit<PlenkSession>().Authenticate();
            await Login.AfterPlenkAuthenticateAsync();
            return true;
        }
    }

    private HqxId PlayAsGuest()
    {
        Assert.True(_app.Wait(Login.LoginAsGuest()).IsSuccessful);
        return Login.HqxId;
    }

    /// <summary>
    /// Returns the result unchecked, since some tests need the failure and the conflict inside it.
    /// </summary>
    private Result<Either<AttachConflict, LoginErrorInfo>> LogInByEmail() =>
        _app.Wait(Login.AttachWithUnverifiedEmail());

    /// <summary>The address has a player already, as whom one then goes on.</summary>
    private HqxId LogInAsOwner()
    {
        // An error other than a conflict gives null here, and the test then fails on the next
        // line.
        var conflict = LogInByEmail().ErrorInfo!.Error.Match(found => found, _ => null!);
        Assert.True(_app.Wait(Login.LoginWithAttachConflictLoginCredentials(conflict.LoginCredentials)).IsSuccessful);
        return Login.HqxId;
    }
}

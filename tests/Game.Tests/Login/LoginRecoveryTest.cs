/*
 * Checks that a player who comes from an earlier app is recognised by a proof found in one of
 * several places. MoveToNewDevice creates a player with an address and restarts as an empty
 * device, Answer prepares what the back end returns for the proof, and Recover runs the recovery
 * in the order of a real start. PreviousApps offers the proof only in the place that the test
 * names.
 */
using Brisko.Authentication;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Login;

public sealed class LoginRecoveryTest : IDisposable
{
    private readonly EmailPlayer _player = new() { Address = "ann@example.com" };
    private readonly PreviousApps _apps = new();
    private TestApp _app = new(table => table.AddLogin());

    private LoginManager Login => _app.Get<LoginManager>();

    [Theory]
    [InlineData("Domain.Login")]
    [InlineData("Domain.BriskoIdentity")]
    [InlineData("sso")]
    [InlineData("cookie")]
    public void Who_comes_from_an_earlier_app_goes_on(string place)
    {
        var (ann, account) = MoveToNewDevice();
        _apps.Place = place;
        Answer(
            account.GameAccount.PlayerId,
            $"{account.InstallCredentials.Identifier}",
            account.InstallCredentials.Secret
        );

        Assert.True(_app.Wait(Recover()));
        Assert.Equal(ann, Login.HqxId);

        // The proof is still in its place, but after a log-out it must not bring the player back.
        _app.Wait(Login.Logout());
        Assert.False(_app.Wait(Recover()));
    }

    /// <summary>
    /// The cases fail at different steps: no proof at all, a proof with a wrong secret, an install
    /// id that is no number, and a store that throws.
    /// </summary>
    [Theory]
    [InlineData("nowhere", "7")]
    [InlineData("sso", "7")]
    [InlineData("sso", "seven")]
    [InlineData("broken", "7")]
    public void Who_cant_be_found_chooses_on_the_title_screen(string place, string install)
    {
        using var expected = new RecordedLog();
        var (_, account) = MoveToNewDevice();
        _apps.Place = place;
        Answer(account.GameAccount.PlayerId, install, "wrong");

        Assert.False(_app.Wait(Recover()));
        Assert.False(Login.IsLoggedIn.Value);
        Assert.True(_app.Wait(Login.LoginAsGuest()).IsSuccessful);
    }

    public void Dispose() => _app.Dispose();

    private (HqxId Player, AccountDetails Account) MoveToNewDevice()
    {
        _player.Listen(_app);
        _app.Play();
        Assert.True(_app.Wait(Login.AttachWithUnverifiedEmail()).IsSuccessful);
        // The account is read before the restart, because the new device no longer has it.
        var (player, account) = (Login.HqxId, _app.Kit<AccountStoreBase>().GetLastUsedAccount()!);
        _app = _app.Restart(onNewDevice: true);
        return (player, account);
    }

    private void Answer(Pid player, string install, string? secret)
    {
        _ = Login;
        // The player goes into the JSON as a bare number but the install id as a string, which
        // lets a test pass "seven".
        _app.Answers.Answer(
            "get_users_token",
            $$"""
            {"brisko_account_id": {{player}}, "network_token": {
              "token": "old", "expiry": 0, "install_credentials": {"id": "{{install}}", "secret": "{{secret}}"}
            } }
            """
        );
    }

    /// <summary>
    /// Recovery runs between the session's authentication and LoginManager's own start, so that the
    /// latter finds the recovered account. The result is that of the recovery, not of the login.
    /// </summary>
    private async Task<bool> Recover()
    {
        await _app.Kit<PlenkSession>().Authenticate();
        var recovery = new LoginRecovery(
            _apps,
            _app.Kit<IUserService>(),
            _app.Kit<AuthenticationFlowBase>(),
            _app.Preferences,
            new AppInfo { MasterAppId = "7" }
        );
        var isFound = await recovery.TryRecover(_app.Get<ConfigManager>().CurrentConfiguration);
        await Login.AfterPlenkAuthenticateAsync();
        return isFound;
    }

    /// <summary>Has the proof in one place.</summary>
    private sealed class PreviousApps : IPreviousApps
    {
        public string Place { get; set; } = "";

        /// <summary>
        /// For "broken" it throws at the call itself and not through a task. Otherwise only the key
        /// equal to Place gets an entry, which carries the proof under both of its names.
        /// </summary>
        public Task<JObject?> ReadStoreEntry(string key) =>
            Place == "broken" ? throw new IOException("The store is damaged.")
            : key != Place ? Task.FromResult<JObject?>(null)
            : Task.FromResult<JObject?>(
                JObject.Parse("""{"authToken": "proof", "irvoUserData": {"irvo_token": {"token": "proof"} } }""")
            );

        public Task<string?> ReadEncodedAuthentication() => Task.FromResult<string?>(null);

        public Task<string?> ReadSsoToken() => Task.FromResult(Place == "sso" ? "proof" : null);

        public Task<string?> ReadCookie() => Task.FromResult(Place == "cookie" ? "proof" : null);
    }
}

/*
 * Lets three players log in and out of one device 200 times while single requests get cut, and
 * checks that the parts of the app agree on who is playing. The first loop creates the players
 * over a sound connection and notes their HqxIds. The second picks one at random, breaks the
 * connection somewhere, and compares login, account store, session and user profile. The seed is
 * fixed, so the choices repeat from run to run.
 */
using Brisko.Authentication;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;

namespace Lexaloo.Tests.Login;

/// <summary>Three players share a device whose connection breaks at any moment.</summary>
public sealed class ManyLoginsTest : IDisposable
{
    private const int Logins = 200;

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    private readonly Random _chance = new(7);
    private readonly EmailPlayer _player = new();

    private LoginManager Login => _app.Get<LoginManager>();

    private UserManager Users => _app.Get<UserManager>();

    [Fact]
    public void Everything_always_names_the_same_player()
    {
        using var expected = new RecordedLog();
        _player.Listen(_app);
        // Creates the UserManager before anyone logs in, so that it is there for the first login.
        _ = Users;
        _app.Wait(Begin());
        var players = new Dictionary<string, HqxId>();
        foreach (var address in (string[])["ann@example.com", "ben@example.com", ""])
        {
            // Each player begins as a guest. Those with an address attach it, so the next one gets
            // a new guest, and the last stays without one.
            Assert.True(_app.Wait(Enter("")));
            if (address != "")
                Assert.True(_app.Wait(Enter(address)));
            players[address] = Login.HqxId;
            _app.Wait(Login.Logout());
        }
        Assert.Equal(3, players.Values.Distinct().Count());

        var reached = 0;
        for (var i = 0; i < Logins; i++)
        {
            var address = players.Keys.ElementAt(_chance.Next(players.Count));
            BreakSomewhere();
            var hasEntered = _app.Wait(Enter(address));
            _app.Connection.NextCut = static _ => Cut.None;
            Assert.Equal(hasEntered, Login.IsLoggedIn.Value);
            if (hasEntered)
            {
                reached++;
                Assert.Equal(players[address], Login.HqxId);
                Assert.Equal(Login.Pid, _app.Kit<AccountStoreBase>().GetLastUsedAccount()!.GameAccount.PlayerId);
                Assert.Equal(Login.Pid, _app.Kit<ServiceClientBase>().Session!.PlayerId);
                _app.Until(() => Users.CurrentUserProfile.Value is not null);
                Assert.Equal(players[address], Users.CurrentUserProfile.Value!.HqxId);
            }
            BreakSomewhere();
            _app.Wait(Login.Logout());
            _app.Connection.NextCut = static _ => Cut.None;
            Assert.Empty(_app.Storage.Texts);
        }
        // At least 50 logins must succeed and at least one must fail, or the cuts were too harsh
        // or had no effect.
        Assert.InRange(reached, Logins / 4, Logins - 1);
    }

    public void Dispose() => _app.Dispose();

    /// <param name="address">None for the guest.</param>
    private async Task<bool> Enter(string address) =>
        address == "" ? (await Login.LoginAsGuest()).IsSuccessful : await _player.LogIn(address);

    private async Task<bool> Begin()
    {
        await _app.Kit<PlenkSession>().Authenticate();
        await Login.AfterPlenkAuthenticateAsync();
        return true;
    }

    /// <summary>
    /// Lets up to 19 requests through and cuts the next one only: with left at 2 the third is cut.
    /// If fewer requests are made, nothing breaks.
    /// </summary>
    private void BreakSomewhere()
    {
        var left = _chance.Next(20);
        var cut = _chance.Next(2) == 0 ? Cut.BeforeRequest : Cut.BeforeAnswer;
        _app.Connection.NextCut = _ => left-- == 0 ? cut : Cut.None;
    }
}

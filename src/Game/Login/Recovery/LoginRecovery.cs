/*
 * Tries to log a player in with proof that an earlier app left on the device. TryRecover goes
 * through the ways that the config allows, one after another: each finds a proof, exchanges it for
 * a token at the user service and hands the answer to LogIn, which builds an account and passes it
 * to the authentication flow. The first way that succeeds ends the search. GiveUp sets a
 * preference that makes later calls of TryRecover return false at once.
 */
using System.Globalization;
using Brisko.Authentication;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>
/// Lets players go on who come from one of the game's earlier apps, until somebody logs out on this device: he stays out.
/// </summary>
public sealed class LoginRecovery(
    IPreviousApps apps,
    IUserService users,
    AuthenticationFlowBase flow,
    PreferencesBase preferences,
    AppInfo appInfo
)
{
    private const string IsOver = "lxo::rnRecoveryCount";

    /// <returns>Whether somebody is logged in now.</returns>
    public async Task<bool> TryRecover(ConfigModel config)
    {
        // Any value above 0 counts as over, and a missing entry reads as 0, so a device without
        // the mark is still tried.
        if (preferences.GetInt(IsOver, 0) > 0)
            return false;
        // One at a time and in order: a later way isn't even created once an earlier one has
        // logged somebody in.
        foreach (var way in Ways(config))
            if (await TryRecover(way))
                return true;
        return false;
    }

    public void GiveUp()
    {
        preferences.SetInt(IsOver, 1);
        preferences.Save();
    }

    /// <summary>
    /// The order is the priority: the two store entries, then the shared token, the cookie and the
    /// native database. Each config flag switches its group off, so with all four set there is
    /// nothing to try.
    /// </summary>
    private IEnumerable<Way> Ways(ConfigModel config)
    {
        if (!config.IsRNStorageMigrationDisabled)
        {
            // Both store entries are counted under this one name, so a device that has both proofs
            // can count two attempts.
            const string store = "rn_data_login_attempt";
            yield return new(store, () => FindInStore("Domain.Login", "authToken"), ByToken);
            yield return new(
                store,
                () => FindInStore("Domain.BriskoIdentity", "irvoUserData.irvo_token.token"),
                ByToken
            );
        }
        if (!config.IsLegacyMigrationDisabled)
            yield return new("legacy_auth_sso", apps.ReadSsoToken, ByToken);
        if (!config.IsCookieMigrationDisabled)
            yield return new("cookie_auth", apps.ReadCookie, ByCookie);
        if (!config.IsNativeStorageMigrationDisabled)
            yield return new("native_encoded_auth_login_attempt", apps.ReadEncodedAuthentication, proof =>
                users.RetrieveTokenWithEncodedAuth(appInfo.MasterAppId, proof)
            );
    }

    // A way that fails leaves the next one its chance.
    private async Task<bool> TryRecover(Way way)
    {
        try
        {
            // A null or empty proof ends the way before anything is counted, so "attempted" stands
            // only for devices where something was found.
            if (await way.Find() is not { Length: > 0 } proof)
                return false;
            LoginTaxonomy.TrackAuthRecoveryFlow(way.Name, "attempted");
            var problem = await LogIn(await way.Exchange(proof));
            LoginTaxonomy.TrackAuthRecoveryFlow(way.Name, problem is null ? "success" : "failure", problem);
            return problem is null;
        }
        catch (Exception e)
        {
            // Catches what finding, exchanging or logging in throws, so that the loop goes on. The
            // type's name becomes the reason, as in "fatal_error_TimeoutException". If finding
            // itself throws, a failure is counted without an attempt before it.
            Log<LoginRecovery>.Error(e, "An earlier app's player can't be found by {0}.", way.Name);
            LoginTaxonomy.TrackAuthRecoveryFlow(way.Name, "failure", $"fatal_error_{e.GetType().Name}");
            return false;
        }
    }

    /// <returns>What went wrong; none when the player is logged in.</returns>
    private async Task<string?> LogIn(UserTokenResponse? answer)
    {
        // A null answer, or one without a token or install credentials, ends here. ByToken and
        // ByCookie pass on a missing response value as null, so a failed exchange gets this reason
        // too.
        if (answer?.NetworkToken is not { Token: { } token, InstallCredentials: { } install } found)
            return "hqx_unsuccessful";
        // NumberStyles.None takes digits only: "123" passes, while "-123", " 123" and an empty or
        // null id give the reason below.
        if (!long.TryParse(install.Id, NumberStyles.None, CultureInfo.InvariantCulture, out var identifier))
            return "hqx_invalid_credentials";
        if (!int.TryParse(appInfo.MasterAppId, NumberStyles.None, CultureInfo.InvariantCulture, out var app))
            return "hqx_invalid_app_id";
        // The account is put together from the answer instead of being read from the account
        // store. The expiry is taken as seconds since 1970 in UTC, so 86400 means 2 January 1970.
        var account = new AccountDetails(
            new InstallCredentials(identifier, install.Secret),
            new GameAccount(true, app, new Dictionary<Snid, Vrid>(), new Pid(answer.BriskoAccountId), false),
            new IrvoToken(
                token,
                TimeUtils.ClientDateTime(),
                DateTime.UnixEpoch.AddSeconds(found.Expiry),
                new HashSet<AuthenticationMethod> { AuthenticationMethod.BriskoSso }
            )
        );
        var login = await flow.Login(account);
        // A login can succeed and still end in an anonymous account. That isn't the earlier
        // player, so it counts as a failure and the next way is tried.
        return !login.IsSuccessful ? "irvo_unsuccessful"
            : login.SuccessValue.IsAnonymous ? "failed_irvo_migration"
            : null;
    }

    /// <summary>
    /// The path is a JSON path, so "irvoUserData.irvo_token.token" descends three levels. A missing
    /// entry, a missing step or a value that isn't a string gives null, which TryRecover takes as
    /// no proof.
    /// </summary>
    private async Task<string?> FindInStore(string entry, string path) =>
        (await apps.ReadStoreEntry(entry))?.SelectToken(path) is JValue { Value: string token } ? token : null;

    private async Task<UserTokenResponse?> ByToken(string token) =>
        (await users.RetrieveToken(appInfo.MasterAppId, token)).ResponseValue;

    private async Task<UserTokenResponse?> ByCookie(string cookie) =>
        (await users.RetrieveTokenWithCookie(appInfo.MasterAppId, cookie)).ResponseValue;

    private sealed record Way(string Name, Func<Task<string?>> Find, Func<string, Task<UserTokenResponse?>> Exchange);
}

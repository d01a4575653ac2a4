using Brisko.Core.Util;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Authentication;

public sealed class AccountStorePreferences(PreferencesBase preferences, ProtectedText protection, string appId)
    : AccountStoreBase
{
    private const int MostAside = 5;

    private readonly StoredRecords<AccountDetails> _accounts = new(
        preferences,
        KeyOf(appId),
        protection,
        AccountDetails.Parse
    );

    private readonly StoredRecords<AccountDetails> _aside = new(
        preferences,
        KeyOf(appId) + "_aside",
        protection,
        AccountDetails.Parse
    );

    public static string KeyOf(string appId) => $"brisko_accounts_v2_{appId}";

    // The one that was stored last. Their tokens' times come from clocks, which may have been wrong.
    public override AccountDetails? GetLastUsedAccount() => _accounts.Read().LastOrDefault();

    public override IReadOnlyList<AccountDetails> GetAccounts() => _accounts.Read();

    public override void Save(AccountDetails accountDetails)
    {
        var identifier = accountDetails.InstallCredentials.Identifier;
        _accounts.Write(
            _accounts
                .Read()
                .Where(account => account.InstallCredentials.Identifier != identifier)
                .Append(accountDetails)
        );
    }

    public override void PutAside(AccountDetails guest)
    {
        Delete(IdOf(guest));
        // A back end that began anew may have given the same identifier once more.
        var others = _aside.Read().Where(account => account.InstallCredentials != guest.InstallCredentials);
        _aside.Write(others.Append(guest).TakeLast(MostAside));
    }

    public override IReadOnlyList<AccountDetails> GetAside()
    {
        var used = _accounts.Read().Select(IdOf).ToHashSet();
        return
        [
            .. _accounts
                .ReadAside()
                .Concat(_aside.Read())
                .Where(account => account.IsAnonymous && !used.Contains(IdOf(account)))
                .Reverse(),
        ];
    }

    private static long IdOf(AccountDetails account) => account.InstallCredentials.Identifier;

    public override void Delete(long deviceId) =>
        _accounts.Write(_accounts.Read().Where(account => account.InstallCredentials.Identifier != deviceId));
}

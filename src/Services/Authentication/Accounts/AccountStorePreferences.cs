using Brisko.Core.Util;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Authentication;

public sealed class AccountStorePreferences(PreferencesBase preferences, ProtectedText protection, string appId)
    : AccountStoreBase
{
    private readonly StoredRecords<AccountDetails> _accounts = new(
        preferences,
        KeyOf(appId),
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

    public override void Delete(long deviceId) =>
        _accounts.Write(_accounts.Read().Where(account => account.InstallCredentials.Identifier != deviceId));
}

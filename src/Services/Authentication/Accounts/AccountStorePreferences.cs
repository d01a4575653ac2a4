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

    // Of two in the same moment it is the one that was stored last.
    public override AccountDetails? GetLastUsedAccount() =>
        _accounts.Read().AsEnumerable().Reverse().MaxBy(account => account.IrvoToken.IssuedAt);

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

using Brisko.Core.Util;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Authentication;

public sealed class AccountStorePreferences(PreferencesBase preferences, ProtectedText protection, string appId)
    : AccountStoreBase
{
    private readonly StoredRecords<AccountDetails> _accounts = new(
        preferences,
        $"brisko_accounts_v2_{appId}",
        protection,
        AccountDetails.Parse
    );

    public override AccountDetails? GetLastUsedAccount() =>
        _accounts.Read().MaxBy(account => account.IrvoToken.IssuedAt);

    public override IReadOnlyList<AccountDetails> GetAccounts() => _accounts.Read();

    public override void Save(AccountDetails accountDetails)
    {
        var accounts = _accounts.Read();
        var place = accounts.FindIndex(account =>
            account.InstallCredentials.Identifier == accountDetails.InstallCredentials.Identifier
        );
        if (place < 0)
            accounts.Add(accountDetails);
        else
            accounts[place] = accountDetails;
        _accounts.Write(accounts);
    }

    public override void Delete(long deviceId) =>
        _accounts.Write(_accounts.Read().Where(account => account.InstallCredentials.Identifier != deviceId));
}

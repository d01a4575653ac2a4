namespace Brisko.Authentication;

/// <summary>The accounts that logged in on this device, so that the next start needs no login.</summary>
public abstract class AccountStoreBase
{
    /// <summary>The one that was stored last.</summary>
    public abstract AccountDetails? GetLastUsedAccount();

    public abstract IReadOnlyList<AccountDetails> GetAccounts();

    /// <summary>Takes the place of what was stored of the same install credentials.</summary>
    public abstract void Save(AccountDetails accountDetails);

    /// <param name="deviceId">The identifier of the account's install credentials.</param>
    public abstract void Delete(long deviceId);

    /// <summary>
    /// Takes a guest's account out of use that the service doesn't know. Nobody else can log in to it, and the service may
    /// find its data again.
    /// </summary>
    public abstract void PutAside(AccountDetails guest);

    /// <summary>Those that may be of use again, the latest first.</summary>
    public abstract IReadOnlyList<AccountDetails> GetAside();
}

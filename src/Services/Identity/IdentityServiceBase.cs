using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

/// <summary>Knows who people are: creates, finds and joins their accounts, and proves their addresses.</summary>
public abstract class IdentityServiceBase
{
    /// <param name="loginCredentials">Null for an account that only this install can log in to.</param>
    public abstract Task<Result<AccountCreated, IdentityServiceError>> Create(
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    );

    /// <summary>Logs this install in to an account that exists.</summary>
    public abstract Task<Result<AccountCreated, IdentityServiceError>> Recover(
        LoginCredentials loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    );

    /// <summary>Gives the account of this install another login.</summary>
    public abstract Task<Result<AccountUpdated, IdentityServiceError>> Attach(
        InstallCredentials? installCredentials,
        LoginCredentials loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    );

    public abstract Task<Result<AccountUpdated, IdentityServiceError>> RefreshToken(
        InstallCredentials? credentials,
        string? tokenValue,
        SecurityLoginCredentials? securityLoginCredentials = null,
        string? ssoTokenValue = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    );

    public abstract Task<Result<VerificationMethod, IdentityServiceError>> RequestAuthCode(
        LoginCredentials loginCredentials,
        string? locale,
        AuthContext? authContext = null
    );

    /// <summary>Has a code or a link sent to the address of the player who is logged in.</summary>
    public abstract Task<Result<VerificationMethod, IdentityServiceError>> VerifyAccount(
        LoginCredentials loginCredentials,
        string? locale,
        string? ssoTokenValue = null
    );

    public abstract Task<Result<AccountInfo, IdentityServiceError>> Info(
        LoginCredentials loginCredentials,
        IReadOnlyDictionary<string, string>? customAttributes = null
    );

    public abstract Task<Result<bool, IdentityServiceError>> UserAccountExists(LoginCredentials loginCredentials);

    public abstract Task<Result<bool, IdentityServiceError>> GameAccountExists(LoginCredentials loginCredentials);

    /// <summary>Has a code sent to the new address.</summary>
    public abstract Task<Result<IdentityServiceError>> UpdateEmail(
        LoginCredentials loginCredentials,
        InstallCredentials? installCredentials,
        string? locale
    );

    public abstract Task<Result<AccountUpdated, IdentityServiceError>> ConfirmUpdateEmail(
        LoginCredentials loginCredentials,
        InstallCredentials? installCredentials,
        IReadOnlyDictionary<string, string>? customAttributes = null
    );

    /// <summary>Begins to prove an address, for which the service may send a code.</summary>
    public abstract Task<Result<InitEmailAuthResult, IdentityServiceError>> InitEmailAuth(
        string email,
        string? locale,
        string? captchaToken = null,
        AuthContext? authContext = null,
        bool requireVerification = false
    );

    public abstract Task<Result<VerifyEmailAuthResult, IdentityServiceError>> VerifyEmailAuth(
        string email,
        string? authCode,
        string? locale
    );
}

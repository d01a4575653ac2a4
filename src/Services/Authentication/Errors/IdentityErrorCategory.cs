namespace Brisko.Authentication;

/// <summary>Which operation failed.</summary>
public enum IdentityErrorCategory
{
    Undefined = 0,
    AccountCreation = 1,
    AccountMigration = 2,
    AccountRecovery = 3,
    Attach = 4,
    AuthenticationSecret = 5,
    EmailUpdate = 6,
    EmailVerification = 7,
    Impersonation = 8,
    Login = 9,
    Logout = 10,
    SecurityChallenge = 11,
    Info = 12,
    InvalidPassword = 13,
    EmailAttribution = 14,
}

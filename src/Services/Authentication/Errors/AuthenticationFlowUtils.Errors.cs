using Category = Brisko.Plenk.Services.Identity.IdentityServiceErrorCategory;

namespace Brisko.Authentication;

// Which error of one kind is which of another.
public static partial class AuthenticationFlowUtils
{
    public static IdentityError ToIdentityError(Category error) =>
        error switch
        {
            Category.Unknown
            or Category.MigrationFailed
            or Category.MigratingAccountExists
            or Category.MigrationVridMismatch
            or Category.RollbackFailed
            or Category.AttachDiffDraftFailed
            or Category.ServiceError
            or Category.TuxilError
            or Category.TuxilConfigurationError => IdentityError.ServiceError,
            Category.PreconditionFailure or Category.ConfirmationRequest => IdentityError.Preconditions,
            Category.InvalidAppId
            or Category.AuthMalformed
            or Category.ExternalLoginNotAttached
            or Category.Secure
            or Category.MalformedRequest
            or Category.RequestParseException
            or Category.ExpiredExtToken
            or Category.AccessDenied
            or Category.AnonymousAccount
            or Category.FbMappingNotFound
            or Category.ExtLoginNotConnected
            or Category.InvalidExtLoginVrid
            or Category.InvalidAdvertisingMetadata
            or Category.InvalidSsoToken
            or Category.InvalidAuthType
            or Category.MissingPassword
            or Category.RecoverVerifiedAccountWithPasswordFailed
            or Category.InvalidPassword
            or Category.EmailNotFound
            or Category.NoProviderLoginAttached
            or Category.NoPasswordAttached
            or Category.PasswordTypeNotSupported
            or Category.PasswordUnchanged
            or Category.PasswordMalformed
            or Category.PlatformAuthConflict
            or Category.AccountBanNotFound
            or Category.SiwaAlreadyMigrated => IdentityError.ServerResponseInvalid,
            Category.InvalidExtToken => IdentityError.ExternalTokenInvalid,
            Category.NotFound or Category.AccountNotAttached => IdentityError.AccountNotFound,
            Category.Inactive => IdentityError.AccountInactive,
            Category.ExtLoginAttachedToDifferentAccount or Category.LoginAttachedToDifferentUserAccount =>
                IdentityError.AttachConflict,
            Category.AuthMethodAlreadyAttached or Category.AccountAlreadyExists =>
                IdentityError.AuthenticationMethodAlreadyAttached,
            Category.ServerInternal or Category.ExternalServiceFailure => IdentityError.ServerInternal,
            Category.SecurityChallenge => IdentityError.SecurityChallengeRequested,
            Category.NoConnection => IdentityError.ConnectionFailed,
            Category.InvalidEmailAddress => IdentityError.EmailAddressInvalid,
            Category.InvalidAuthCode or Category.AuthCodeNotFound or Category.AuthCodeMaxAttempts =>
                IdentityError.AuthenticationCodeInvalid,
            Category.AuthCodeExpired => IdentityError.AuthenticationCodeExpired,
            Category.EmailUpdateRequestExpired => IdentityError.EmailAuthenticationExpired,
            Category.InvalidCaptcha => IdentityError.CaptchaVerificationFailed,
            Category.RequestDenied => IdentityError.RequestDenied,
            Category.InvalidInstallCredentials => IdentityError.InstallCredentialsInvalid,
            Category.AlreadyVerified => IdentityError.AlreadyVerified,
            Category.InvalidAuthToken => IdentityError.AuthenticationTokenInvalid,
            Category.UndeliverableEmailAddress => IdentityError.EmailAddressUndeliverable,
            Category.AccountVerificationFailed => IdentityError.VerificationFailed,
            Category.SessionExpired => IdentityError.SessionExpired,
            Category.Incomplete => IdentityError.OperationIncomplete,
            Category.Canceled => IdentityError.Canceled,
            Category.InvalidSession => IdentityError.SessionInvalid,
            Category.AccountBanned => IdentityError.AccountBanned,
            Category.ConfirmationInvalid => IdentityError.ConfirmationInvalid,
            Category.MigrationCredentialsExist => IdentityError.MigrationCredentialsExist,
            Category.Timeout or Category.ServiceUnavailable => IdentityError.ServiceTimeout,
            _ => IdentityError.Unknown,
        };

    public static LoginError ToLoginError(IdentityError error) =>
        error switch
        {
            IdentityError.AccountBanned => LoginError.AccountBanned,
            IdentityError.AccountNotFound => LoginError.AccountNotFound,
            IdentityError.AccountInactive => LoginError.AccountInactive,
            IdentityError.AttachConflict or IdentityError.AuthenticationMethodAlreadyAttached =>
                LoginError.AuthMethodAlreadyAttached,
            IdentityError.AuthenticationCodeInvalid => LoginError.RequestAuthCodeError,
            IdentityError.AuthenticationTokenInvalid => LoginError.InvalidAuthToken,
            IdentityError.Canceled => LoginError.SecuringCanceledLogin,
            IdentityError.CaptchaVerificationFailed => LoginError.CaptchaVerificationFailed,
            IdentityError.ChannelNotConfigured => LoginError.ChannelNotConfigured,
            IdentityError.ChannelLoginFailed => LoginError.ChannelFailedLogin,
            IdentityError.ConfirmationInvalid => LoginError.ConfirmationInvalid,
            IdentityError.ConnectionFailed => LoginError.NoConnection,
            IdentityError.CredentialsFailure => LoginError.CredentialsFailure,
            IdentityError.EmailAddressInvalid => LoginError.InvalidEmailAddress,
            IdentityError.EmailAddressUndeliverable => LoginError.UndeliverableEmailAddress,
            IdentityError.EmailAuthenticationExpired => LoginError.EmailUpdateRequestExpired,
            IdentityError.ExternalTokenInvalid => LoginError.InvalidExtToken,
            IdentityError.FailedDueToImpersonation => LoginError.Impersonating,
            IdentityError.InstallCredentialsInvalid => LoginError.InvalidInstallCredentials,
            IdentityError.LoginNotAvailable => LoginError.NoLoginAvailable,
            IdentityError.MigrationCredentialsExist => LoginError.MigrationCredentialsExist,
            IdentityError.Preconditions => LoginError.Preconditions,
            IdentityError.RequestDenied => LoginError.RequestDenied,
            IdentityError.SecurityChallengeRequested => LoginError.SecurityChallenge,
            IdentityError.SecondaryDeviceLoginInitializationFailed =>
                LoginError.SecondaryDeviceLoginInitializationFailed,
            IdentityError.ServiceError => LoginError.ServiceError,
            IdentityError.ServerInternal or IdentityError.ServiceTimeout => LoginError.ServerInternal,
            IdentityError.ServerResponseInvalid => LoginError.DataMalformed,
            IdentityError.SessionInvalid => LoginError.InvalidSession,
            IdentityError.VerificationMethodInvalid => LoginError.InvalidVerificationMethod,
            _ => LoginError.Unknown,
        };

    public static IdentityError ToIdentityError(LoginError error) =>
        error switch
        {
            LoginError.Preconditions => IdentityError.Preconditions,
            LoginError.ChannelNotConfigured or LoginError.ChannelNotSupported => IdentityError.ChannelNotConfigured,
            LoginError.ChannelFailedLogin => IdentityError.ChannelLoginFailed,
            LoginError.SecuringCanceledLogin or LoginError.VerificationCancelled => IdentityError.Canceled,
            LoginError.Impersonating => IdentityError.FailedDueToImpersonation,
            LoginError.InvalidEmailAddress => IdentityError.EmailAddressInvalid,
            LoginError.NoLoginAvailable => IdentityError.LoginNotAvailable,
            LoginError.EmailUpdateRequestExpired or LoginError.Expired => IdentityError.EmailAuthenticationExpired,
            LoginError.SecurityChallenge => IdentityError.SecurityChallengeRequested,
            LoginError.AuthMethodAlreadyAttached => IdentityError.AuthenticationMethodAlreadyAttached,
            LoginError.NoConnection => IdentityError.ConnectionFailed,
            LoginError.InvalidExtToken => IdentityError.ExternalTokenInvalid,
            LoginError.InvalidAuthToken => IdentityError.AuthenticationTokenInvalid,
            LoginError.AccountNotFound => IdentityError.AccountNotFound,
            LoginError.RequestAuthCodeError => IdentityError.AuthenticationCodeInvalid,
            LoginError.InvalidVerificationMethod => IdentityError.VerificationMethodInvalid,
            LoginError.CaptchaVerificationFailed => IdentityError.CaptchaVerificationFailed,
            LoginError.RequestDenied => IdentityError.RequestDenied,
            LoginError.InvalidInstallCredentials => IdentityError.InstallCredentialsInvalid,
            LoginError.UndeliverableEmailAddress or LoginError.RecoveringUndeliverableEmailAddress =>
                IdentityError.EmailAddressUndeliverable,
            LoginError.DataMalformed => IdentityError.ServerResponseInvalid,
            LoginError.SecondaryDeviceLoginInitializationFailed =>
                IdentityError.SecondaryDeviceLoginInitializationFailed,
            LoginError.UnresolvableAttachConflict => IdentityError.AttachConflict,
            LoginError.CredentialsFailure => IdentityError.CredentialsFailure,
            LoginError.ConfirmationInvalid => IdentityError.ConfirmationInvalid,
            LoginError.MigrationCredentialsExist => IdentityError.MigrationCredentialsExist,
            LoginError.AccountInactive => IdentityError.AccountInactive,
            LoginError.AccountBanned => IdentityError.AccountBanned,
            LoginError.InvalidSession => IdentityError.SessionInvalid,
            LoginError.ServerInternal => IdentityError.ServerInternal,
            LoginError.ServiceError => IdentityError.ServiceError,
            _ => IdentityError.Unknown,
        };

    public static AuthSecretError ToAuthSecretError(IdentityError error) =>
        error switch
        {
            IdentityError.Unknown or IdentityError.ServiceError => AuthSecretError.ServiceError,
            IdentityError.AccountBanned => AuthSecretError.AccountBanned,
            IdentityError.AccountNotFound => AuthSecretError.NotFound,
            IdentityError.AccountInactive => AuthSecretError.Inactive,
            IdentityError.AttachConflict or IdentityError.AuthenticationMethodAlreadyAttached =>
                AuthSecretError.AttachConflict,
            IdentityError.AuthenticationCodeInvalid
            or IdentityError.CaptchaVerificationFailed
            or IdentityError.SessionInvalid => AuthSecretError.Invalid,
            IdentityError.AuthenticationCodeExpired
            or IdentityError.EmailAuthenticationExpired
            or IdentityError.SessionExpired => AuthSecretError.Expired,
            IdentityError.AuthenticationTokenInvalid => AuthSecretError.InvalidAuthToken,
            IdentityError.Canceled => AuthSecretError.Cancel,
            IdentityError.ConnectionFailed => AuthSecretError.NoConnection,
            IdentityError.EmailAddressInvalid => AuthSecretError.InvalidEmailAddress,
            IdentityError.EmailAddressUndeliverable => AuthSecretError.UndeliverableEmailAddress,
            IdentityError.Preconditions or IdentityError.SecurityChallengeRequested => AuthSecretError.Preconditions,
            IdentityError.RequestDenied => AuthSecretError.RequestDenied,
            IdentityError.ServerInternal or IdentityError.ServiceTimeout => AuthSecretError.ServerInternal,
            IdentityError.ServerResponseInvalid => AuthSecretError.DataMalformed,
            _ => AuthSecretError.Unknown,
        };

    public static VerifyError ToVerifyError(IdentityError error) =>
        error switch
        {
            IdentityError.AlreadyVerified => VerifyError.AlreadyVerified,
            IdentityError.Canceled => VerifyError.Cancelled,
            IdentityError.EmailAddressInvalid or IdentityError.EmailAddressUndeliverable =>
                VerifyError.UndeliverableEmailAddress,
            IdentityError.Preconditions => VerifyError.Preconditions,
            IdentityError.RequestDenied => VerifyError.RequestDenied,
            IdentityError.ServiceError => VerifyError.ServiceError,
            IdentityError.VerificationFailed => VerifyError.NotVerifiable,
            _ => VerifyError.Unknown,
        };

    public static LogoutError ToLogoutError(IdentityError error) =>
        error switch
        {
            IdentityError.NotLoggedIn => LogoutError.NotLoggedIn,
            IdentityError.Preconditions => LogoutError.Preconditions,
            _ => LogoutError.Unknown,
        };
}

using Brisko.Core.Util;

namespace Brisko.Authentication;

// Errors of the commands as the app is told them.
public static partial class AuthenticationFlowUtils
{
    public static LoginErrorInfo ToLoginErrorInfo(IdentityErrorInfo error) =>
        new(
            ToLoginError(error.IdentityError) switch
            {
                LoginError.UndeliverableEmailAddress when error.Category == IdentityErrorCategory.AccountRecovery =>
                    LoginError.RecoveringUndeliverableEmailAddress,
                _ when error.Category == IdentityErrorCategory.InvalidPassword => LoginError.InvalidPassword,
                var loginError => loginError,
            },
            error.LoginCredentials
        );

    public static Either<AttachConflict, LoginErrorInfo> ToLoginEitherError(IdentityErrorInfo error) =>
        error is { IdentityError: IdentityError.AttachConflict, LoginCredentials: { } credentials }
            ? new AttachConflict(credentials, error.PlayerId)
            : ToLoginErrorInfo(error);

    public static IdentityErrorInfo ToIdentityErrorInfo(LoginErrorInfo error) =>
        new(
            ToIdentityError(error.LoginError),
            error.LoginError == LoginError.RecoveringUndeliverableEmailAddress
                ? IdentityErrorCategory.AccountRecovery
                : IdentityErrorCategory.Undefined,
            LoginCredentials: error.LoginCredentials
        );

    public static IdentityErrorInfo ToIdentityErrorInfo(Either<AttachConflict, LoginErrorInfo> error) =>
        error.Match(
            conflict => new IdentityErrorInfo(
                IdentityError.AttachConflict,
                IdentityErrorCategory.Attach,
                "Attach Conflict",
                conflict.LoginCredentials,
                conflict.PlayerId
            ),
            ToIdentityErrorInfo
        );

    public static Result<T, LoginErrorInfo> ToLoginResult<T>(this Result<T, IdentityErrorInfo> result) =>
        result.MapError(ToLoginErrorInfo);

    public static Result<T, Either<AttachConflict, LoginErrorInfo>> ToLoginEitherResult<T>(
        this Result<T, IdentityErrorInfo> result
    ) => result.MapError(ToLoginEitherError);

    public static Result<T, VerifyErrorInfo> ToVerifyResult<T>(this Result<T, IdentityErrorInfo> result) =>
        result.MapError(error => new VerifyErrorInfo(ToVerifyError(error.IdentityError), error.Message));

    public static Result<T, AuthSecretError> ToAuthSecretResult<T>(this Result<T, IdentityErrorInfo> result) =>
        result.MapError(error => ToAuthSecretError(error.IdentityError));

    private static Result<T, TOut> MapError<T, TIn, TOut>(this Result<T, TIn> result, Func<TIn, TOut> convert) =>
        result.IsSuccessful
            ? Result<T, TOut>.Success(result.SuccessValue)
            : Result<T, TOut>.Error(
                convert(result.ErrorInfo.Error),
                result.ErrorInfo.Message,
                result.ErrorInfo.InnerError,
                result.ErrorInfo.Exception
            );
}

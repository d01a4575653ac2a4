using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>One operation on an account. Runs once; whatever goes wrong is in the result.</summary>
internal abstract class IdentityCommandBase<T>(IdentityErrorCategory category)
{
    private AuthenticationFlowContext? _context;

    protected AuthenticationFlowContext Context => _context!;

    protected AccountDetails? Account => Context.Account;

    protected AuthenticationFlowSettings Settings => Context.Settings;

    protected AuthenticationFlowCallbackMapper CallbackMapper => Context.CallbackMapper;

    protected IdentityServiceBase IdentityService => Context.IdentityService;

    protected AuthenticationFlowTracking Tracking => Context.Tracking;

    public async Task<Result<T, IdentityErrorInfo>> Execute(AuthenticationFlowContext context)
    {
        _context = context;
        if (context.IsDisposed)
            return Error(IdentityError.Preconditions);
        try
        {
            return await OnExecute();
        }
        catch (OperationCanceledException e)
        {
            return Error(new IdentityErrorInfo(IdentityError.Canceled, category, "Operation Canceled"), e);
        }
        catch (Exception e)
        {
            return Error(new IdentityErrorInfo(IdentityError.Unknown, category, "Unexpected Exception"), e);
        }
    }

    protected abstract Task<Result<T, IdentityErrorInfo>> OnExecute();

    protected Task<Result<TOther, IdentityErrorInfo>> Launch<TOther>(IdentityCommandBase<TOther> command) =>
        command.Execute(Context);

    protected static Result<T, IdentityErrorInfo> Success(T value) => Result<T, IdentityErrorInfo>.Success(value);

    protected static Result<T, IdentityErrorInfo> Error(IdentityErrorInfo error, Exception? exception = null) =>
        Result<T, IdentityErrorInfo>.Error(error, error.Message, exception: exception);

    protected Result<T, IdentityErrorInfo> Error(
        IdentityError error,
        string? message = null,
        LoginCredentials? credentials = null
    ) => Error(new IdentityErrorInfo(error, category, message, credentials));

    protected Result<T, IdentityErrorInfo> Error(
        IdentityServiceError error,
        string? message = null,
        LoginCredentials? credentials = null
    ) => Error(new IdentityErrorInfo(error, category, message, credentials));

    /// <summary>The error of a step as that of the whole.</summary>
    protected static Result<T, IdentityErrorInfo> Error(Result<IdentityErrorInfo> step) =>
        Result<T, IdentityErrorInfo>.Error(step.ErrorInfo!);

    protected Task<Result<SecurityLoginCredentials, IdentityErrorInfo>> ResolveSecurityChallenge(
        IdentityServiceError error,
        LoginCredentials? credentials = null
    ) =>
        Launch(
            new ResolveSecurityChallengeCommand(
                ReadDetail(error, SecurityChallengeInfo.ParseUnwrapping) ?? new SecurityChallengeInfo(),
                credentials
            )
        );

    /// <returns>Null when the error says nothing of the kind.</returns>
    protected static TDetail? ReadDetail<TDetail>(IdentityServiceError error, Func<JsonReader, TDetail?> parse)
        where TDetail : class
    {
        try
        {
            return error.Detail is { } detail ? parse(new JsonReader(detail)) : null;
        }
        catch (ParseException)
        {
            return null;
        }
    }
}

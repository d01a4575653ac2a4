namespace Brisko.Core.Util;

/// <summary>Why an operation failed. Immutable, so that several results may share one.</summary>
public class ErrorInfo(object? error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
{
    public object? Error { get; } = error;

    /// <summary>The given message, or else the best text that the other values have.</summary>
    public string Message { get; } =
        message ?? error?.ToString() ?? innerError?.Message ?? exception?.Message ?? string.Empty;

    public ErrorInfo? InnerError { get; } = innerError;

    public Exception? Exception { get; } = exception;

    public override string ToString()
    {
        if (Exception != null)
            return FormattableString.Invariant(
                $"Error={Error}, Message={Message}, Exception Type={Exception.GetType().FullName}, Exception Message={Exception.Message}, Stack Trace: {Exception.StackTrace}"
            );
        var inner = InnerError == null ? string.Empty : $"  Inner Error: \n{InnerError}";
        return FormattableString.Invariant($"Error={Error}, Message={Message}.{inner}");
    }
}

/// <summary>Why an operation failed, with an error of the caller's own type: as a rule an enumeration.</summary>
public class ErrorInfo<TError>(
    TError error,
    string? message = null,
    ErrorInfo? innerError = null,
    Exception? exception = null
) : ErrorInfo(error, message, innerError, exception)
{
    public new TError Error { get; } = error;
}

using System.Globalization;
using Brisko.Core.QLogger;

namespace Brisko.Core.ErrorHandling;

/// <summary>
/// Checks that never throw: a failed one is logged and converts to false, so that the caller can return early.
/// A custom message may refer to the values after it as {0}, {1}, …
/// </summary>
public static class Preconditions
{
    public static PreconditionsResult True(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        CheckForFailure(b, "Statement is not true.", msg, args);

    public static PreconditionsResult False(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        CheckForFailure(!b, "Statement is not false.", msg, args);

    public static PreconditionsResult NotNull<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args) =>
        CheckForFailure(o != null, "Object is null when it's supposed to be not null.", msg, args);

    public static PreconditionsResult NullStruct<T>(T? o, string? msg = null)
        where T : struct =>
        CheckForFailure(o == null, "Nullable struct is not null when it's supposed to be null.", msg);

    public static PreconditionsResult NotNullStruct<T>(T? o, string? msg = null)
        where T : struct =>
        CheckForFailure(o != null, "Nullable struct is null when it's supposed to be not null.", msg);

    public static PreconditionsResult NotNullOrEmpty(
        string? str,
        string? msg = null,
        params ReadOnlySpan<object?> args
    ) =>
        CheckForFailure(
            !string.IsNullOrEmpty(str),
            "String is null or empty when it's supposed to be not null or empty.",
            msg,
            args
        );

    public static PreconditionsResult CheckForFailure(
        bool b,
        string defaultMessage,
        string? customMessage = null,
        params ReadOnlySpan<object?> args
    ) => b ? default : LogFailure(defaultMessage, customMessage, args);

    private static PreconditionsResult LogFailure(
        string defaultMessage,
        string? customMessage,
        ReadOnlySpan<object?> args
    )
    {
        var message = $"Precondition Failed! {defaultMessage}";
        if (!string.IsNullOrEmpty(customMessage))
            message += $" {Format(customMessage, args)}";
        Log<PreconditionsFail>.Error(message);
        return new PreconditionsResult(message);
    }

    private static string Format(string customMessage, ReadOnlySpan<object?> args)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, customMessage, args);
        }
        catch (FormatException)
        {
            return customMessage;
        }
    }
}

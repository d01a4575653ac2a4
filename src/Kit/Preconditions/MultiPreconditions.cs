using System.Globalization;
using System.Text;

namespace Brisko.Core.ErrorHandling;

/// <summary>Runs several checks and gathers their messages. Starts as the default value; belongs to one caller.</summary>
public struct MultiPreconditions
{
    private const int MostMessages = 16;
    private const int LongestMessage = 8192;

    private int failCount;
    private StringBuilder? messages;
    private int lengthWithoutNote;

    public readonly bool IsSuccessful => failCount == 0;

    public readonly string ErrorMessage => messages?.ToString() ?? string.Empty;

    public readonly PreconditionsResult AsPreconditionsResult() => new(messages?.ToString());

    public PreconditionsResult True(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        CheckForFailure(Preconditions.True(b, msg, args));

    public PreconditionsResult False(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        CheckForFailure(Preconditions.False(b, msg, args));

    public PreconditionsResult NotNull<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args) =>
        CheckForFailure(Preconditions.NotNull(o, msg, args));

    public PreconditionsResult NullStruct<T>(T? o, string? msg = null)
        where T : struct => CheckForFailure(Preconditions.NullStruct(o, msg));

    public PreconditionsResult NotNullStruct<T>(T? o, string? msg = null)
        where T : struct => CheckForFailure(Preconditions.NotNullStruct(o, msg));

    public PreconditionsResult NotNullOrEmpty(string? str, string? msg = null, params ReadOnlySpan<object?> args) =>
        CheckForFailure(Preconditions.NotNullOrEmpty(str, msg, args));

    /// <summary>Records the outcome of a check made elsewhere, and hands it back.</summary>
    public PreconditionsResult CheckForFailure(PreconditionsResult preconditionsResult)
    {
        if (preconditionsResult.ErrorMessage is not { } message)
            return preconditionsResult;

        failCount++;
        messages ??= new StringBuilder();
        if (failCount > MostMessages)
        {
            messages.Length = lengthWithoutNote;
            messages.AppendLine();
            messages.Append(
                CultureInfo.InvariantCulture,
                $"{failCount - MostMessages} additional error messages not included"
            );
            return preconditionsResult;
        }

        if (failCount > 1)
            messages.Append(';').AppendLine();
        messages.Append(message.Length > LongestMessage ? $"{message.AsSpan(0, LongestMessage - 3)}..." : message);
        lengthWithoutNote = messages.Length;
        return preconditionsResult;
    }
}

using System.Globalization;
using System.Text;

namespace Brisko.Core.ErrorHandling;

/// <summary>Runs several checks and gathers their messages. Starts as the default value; belongs to one caller.</summary>
public struct MultiPreconditions
{
    private const int MostMessages = 16;
    private const int LongestMessage = 8192;

    private int _failCount;
    private StringBuilder? _messages;
    private int _lengthWithoutNote;

    public readonly bool IsSuccessful => _failCount == 0;

    public readonly string ErrorMessage => _messages?.ToString() ?? string.Empty;

    public readonly PreconditionsResult AsPreconditionsResult() => new(_messages?.ToString());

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

        _failCount++;
        _messages ??= new StringBuilder();
        if (_failCount > MostMessages)
        {
            _messages.Length = _lengthWithoutNote;
            _messages.AppendLine();
            _messages.Append(
                CultureInfo.InvariantCulture,
                $"{_failCount - MostMessages} additional error messages not included"
            );
            return preconditionsResult;
        }

        if (_failCount > 1)
            _messages.Append(';').AppendLine();
        _messages.Append(message.Length > LongestMessage ? $"{message.AsSpan(0, LongestMessage - 3)}..." : message);
        _lengthWithoutNote = _messages.Length;
        return preconditionsResult;
    }
}

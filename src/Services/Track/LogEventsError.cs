namespace Brisko.Plenk.Services.Track;

/// <param name="IsRetryable">Whether the same events may succeed later.</param>
internal sealed record LogEventsError(bool IsRetryable);

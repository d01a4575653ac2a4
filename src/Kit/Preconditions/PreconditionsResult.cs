namespace Brisko.Core.ErrorHandling;

/// <summary>What a check found: converts to true exactly when it passed.</summary>
public readonly struct PreconditionsResult(string? errorMessage)
{
    public string? ErrorMessage { get; } = errorMessage;

    public static implicit operator bool(PreconditionsResult result) => result.ErrorMessage == null;
}

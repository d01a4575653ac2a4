namespace Lexaloo.App;

/// <summary>How often a request is repeated, and how many seconds it waits before.</summary>
public sealed record RetryPolicy(int RetryCount = 0, float ExponentialFactor = 3, float BaseInterval = 2)
{
    /// <param name="retry">1 for the first one.</param>
    public TimeSpan WaitBefore(int retry) => TimeSpan.FromSeconds(BaseInterval * MathF.Pow(ExponentialFactor, retry));
}

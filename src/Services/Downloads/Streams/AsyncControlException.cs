/*
 * Carries, besides its message, the control state that ended an operation.
 */
namespace Brisko.DLC;

public sealed class AsyncControlException(string message, AsyncControlState state) : Exception(message)
{
    /// <summary>What stopped the operation.</summary>
    public AsyncControlState State { get; } = state;
}

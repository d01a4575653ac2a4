/*
 * Tells whether Cancel found a stored action and removed it.
 */
namespace Brisko.Schedulers;

public enum CancelResult
{
    Cancelled = 0,
    WasNotScheduled = 1,
}

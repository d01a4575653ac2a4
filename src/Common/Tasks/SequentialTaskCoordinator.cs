using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;

namespace Lexaloo.Common.Tasks;

/// <summary>
/// Lets pieces of asynchronous work run one at a time, in the order in which they took their slots. All of them are on
/// one thread.
/// </summary>
/// <param name="debugTag">Names the coordinator in the log.</param>
public sealed class SequentialTaskCoordinator(string debugTag)
{
    private readonly Observable<int> _nextRequestSlot = new(0);
    private int _highestRequestSlot = -1;

    public bool IsBusy => NumActiveSlots > 0;

    /// <summary>How many slots were taken and not released yet.</summary>
    public int NumActiveSlots => _highestRequestSlot - _nextRequestSlot.Value + 1;

    /// <summary>Takes the next place in the line.</summary>
    public TaskSlot GetTaskSlot() => new(this, ++_highestRequestSlot);

    private async Task ReleaseSlotAsync(int slot, Task ready)
    {
        if (!ready.IsCompleted)
        {
            Log<SequentialTaskCoordinator>.Error(
                $"Task lock disposed before lock was opened for coordinator {debugTag}!"
            );
            // The slot keeps its place: nobody may overtake, and nobody must wait for ever.
            await ready;
        }
        _nextRequestSlot.Value = slot + 1;
    }

    /// <summary>A place in the line. Its holder disposes it when the work has ended, in whatever way.</summary>
    public sealed class TaskSlot : IDisposable
    {
        private readonly SequentialTaskCoordinator _coordinator;
        private readonly int _slot;
        private readonly Task _ready;
        private bool _isReleased;

        internal TaskSlot(SequentialTaskCoordinator coordinator, int slot)
        {
            _coordinator = coordinator;
            _slot = slot;
            _ready = coordinator._nextRequestSlot.WhenCounterReached(slot);
        }

        public Task WhenReady() => _ready;

        public void Dispose()
        {
            if (_isReleased)
                return;
            _isReleased = true;
            _coordinator.ReleaseSlotAsync(_slot, _ready).DoNotAwait(Log<SequentialTaskCoordinator>.Instance);
        }
    }
}

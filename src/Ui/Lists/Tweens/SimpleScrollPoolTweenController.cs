using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the cells of a long list move one after the other, each as its own controller says.</summary>
public sealed class SimpleScrollPoolTweenController : Component, IScrollPoolTweenController
{
    // Cells on their way out; they go on when the next one is removed.
    private readonly HashSet<Tween> _protectedSequences = [];
    private Sequence? _currentSequence;

    [Set]
    public ScrollPoolTweenOptions IntroOptions { get; set; } = new();

    [Set]
    public ScrollPoolTweenOptions RemoveOptions { get; set; } = new();

    public ScrollPoolTweenState State { get; private set; }

    public void StartIntroAnimation(
        IReadOnlyDictionary<int, PoolObject> items,
        int minIndex,
        int maxIndex,
        Action? callback
    )
    {
        var sequence = new Sequence();
        for (var index = minIndex; index <= maxIndex; index++)
        {
            if (ControllerOf(items, index) is { } cell)
                sequence.Insert(IntroOptions.DelayBetweenItems * (index - minIndex), cell.StartShowAnimation());
        }
        Play(sequence, ScrollPoolTweenState.AnimatingIntro, callback);
    }

    public void StartRemoveAnimation(
        int removalIndex,
        IReadOnlyDictionary<int, PoolObject> items,
        int minIndex,
        int maxIndex,
        IReadOnlyList<Area> targetPositions,
        Action? callback
    )
    {
        var hiding = ControllerOf(items, removalIndex)?.StartHideAnimation();
        var sequence = new Sequence();
        for (var index = Math.Max(minIndex, removalIndex + 1); index <= maxIndex; index++)
        {
            if (ControllerOf(items, index) is { } cell)
                sequence.Insert(
                    RemoveOptions.DelayBetweenItems * (index - minIndex),
                    cell.StartReadjustmentAnimation(targetPositions[index])
                );
        }
        if (hiding is not null)
        {
            _protectedSequences.Add(hiding);
            hiding.WhenKilled(() => _protectedSequences.Remove(hiding));
            sequence.Delay(hiding.Duration());
        }
        Play(sequence, ScrollPoolTweenState.AnimatingRemove, callback);
    }

    public void CancelTweensInProgress(bool shouldForceComplete)
    {
        if (shouldForceComplete)
        {
            foreach (var hiding in _protectedSequences.ToArray())
                hiding.Kill();
        }
        // Whoever hears of the end may start the next one.
        var current = _currentSequence;
        (_currentSequence, State) = (null, ScrollPoolTweenState.Idle);
        current?.Kill(complete: shouldForceComplete);
    }

    protected override void OnDisabled() => CancelTweensInProgress(shouldForceComplete: true);

    private void Play(Sequence sequence, ScrollPoolTweenState state, Action? callback)
    {
        (_currentSequence, State) = (sequence, state);
        sequence.WhenComplete(() =>
        {
            (_currentSequence, State) = (null, ScrollPoolTweenState.Idle);
            callback?.Invoke();
        });
    }

    private static ICellTweenController? ControllerOf(IReadOnlyDictionary<int, PoolObject> items, int index) =>
        items.TryGetValue(index, out var cell) ? cell.GetComponent<ICellTweenController>() : null;
}

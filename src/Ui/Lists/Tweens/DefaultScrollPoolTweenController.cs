/*
 * Carries out an intro or a removal at once, without tweens. Callbacks run before the start
 * methods return and State stays Idle, so there is nothing to cancel. It keeps no data of its own,
 * which lets lists share the one Instance.
 */
using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Moves nothing: cells are at once where they belong.</summary>
internal sealed class DefaultScrollPoolTweenController : IScrollPoolTweenController
{
    public static readonly DefaultScrollPoolTweenController Instance = new();

    public ScrollPoolTweenState State => ScrollPoolTweenState.Idle;

    public void StartIntroAnimation(
        IReadOnlyDictionary<int, PoolObject> items,
        int minIndex,
        int maxIndex,
        Action? callback
    ) => callback?.Invoke();

    public void StartRemoveAnimation(
        int removalIndex,
        IReadOnlyDictionary<int, PoolObject> items,
        int minIndex,
        int maxIndex,
        IReadOnlyList<Area> targetPositions,
        Action? callback
    )
    {
        // Positions are looked up by entry index, so the list must reach to the highest index in
        // items, that of the removed cell included.
        foreach (var (index, cell) in items)
            cell.Box?.AnchoredPosition = targetPositions[index].Center;
        // The removed cell is only made transparent, and only if it has a group.
        if (items.TryGetValue(removalIndex, out var removed))
            removed.Object.Get<Group>()?.Alpha = 0;
        callback?.Invoke();
    }

    public void CancelTweensInProgress(bool shouldForceComplete) { }
}

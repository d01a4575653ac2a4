using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Moves the cells of a long list as it appears, and as one of them leaves.</summary>
public interface IScrollPoolTweenController
{
    ScrollPoolTweenState State { get; }

    void StartIntroAnimation(IReadOnlyDictionary<int, PoolObject> items, int minIndex, int maxIndex, Action? callback);

    /// <param name="targetPositions">Where each entry is without the removed one.</param>
    void StartRemoveAnimation(
        int removalIndex,
        IReadOnlyDictionary<int, PoolObject> items,
        int minIndex,
        int maxIndex,
        IReadOnlyList<Area> targetPositions,
        Action? callback
    );

    /// <param name="shouldForceComplete">Else whoever waits for the end isn't told.</param>
    void CancelTweensInProgress(bool shouldForceComplete);
}

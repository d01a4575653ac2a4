using System.Collections;
using Lexaloo.Common.CrashReports;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Shows over the board what a good move earns. It is loaded while the tiles still melt.</summary>
public sealed class CelebratoryMomentsViewModel : ViewModelBase
{
    private ProtoCelebratoryMoments? _currentCelebration;

    /// <summary>Tells the player that a tap ends it.</summary>
    public bool ShouldShowTapToSkipTooltip =>
        ModelRoot.ExvoManager.IsOn(ExvoOptimizations.Gameboard, "after_turn_animations_update");

    /// <returns>Not valid when the move earns nothing.</returns>
    public Handle<SceneObject> CheckAndPreloadCelebration(GameSimulation simulation) =>
        Preload(ModelRoot.CelebratoryMomentsManager.FindCelebration(simulation));

    /// <summary>The day has further boards.</summary>
    public Handle<SceneObject> CheckAndPreloadMoreMoves() =>
        Preload(ModelRoot.CelebratoryMomentsManager.FindSpecificCelebration(CelebrationType.MoreMoves));

    /// <summary>Whatever goes wrong with it, the game goes on.</summary>
    public IEnumerator StartCelebration(Handle<SceneObject> handle, bool isDailyChallenge)
    {
        if (!handle.IsValid || _currentCelebration is not { } celebration)
            yield break;
        var isAnimating = ModelRoot.CelebratoryMomentsManager.IsAnimatingCelebratoryMoment;
        try
        {
            yield return handle;
            if (Show(handle) is not { } controller)
                yield break;
            isAnimating.Value = true;
            CelebratoryMomentsTaxonomy.LogMoment(celebration, isDailyChallenge);
            yield return controller.StartAnimation(celebration);
        }
        finally
        {
            // Also when the player leaves the board meanwhile.
            isAnimating.Value = false;
            handle.Release();
        }
        yield return Wait.Frame;
    }

    public void ClearCelebration() => _currentCelebration = null;

    protected override void HandleModelRootReady()
    {
        Initialize();
        NotifyPropertyChanged(nameof(ShouldShowTapToSkipTooltip));
    }

    private Handle<SceneObject> Preload(ProtoCelebratoryMoments? celebration)
    {
        _currentCelebration = celebration;
        if (_currentCelebration is not { PrefabPath: { } template })
            return default;
        CrashReporter.LeaveBreadcrumb("Loading celebratory moment " + template);
        return Content.Load<SceneObject>(template);
    }

    private CelebratoryMomentsController? Show(Handle<SceneObject> handle)
    {
        if (handle.Result is not { } template)
        {
            Log<CelebratoryMomentsViewModel>.Error("Failed to load celebratory moment {0}", handle.Error);
            return null;
        }
        var shown = template.Clone(Object);
        if (shown.Get<CelebratoryMomentsController>() is { } controller)
            return controller;
        Log<CelebratoryMomentsViewModel>.Error("The celebration {0} has no controller", shown.Name);
        shown.Destroy();
        return null;
    }
}

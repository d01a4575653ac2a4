namespace Lexaloo.Board;

/// <summary>Scenes that the player may watch for something. Without it there are none.</summary>
public interface ISceneOffers
{
    /// <summary>Whether there is one at the place today.</summary>
    bool IsValid(WatchToEarnSurfacingPoint point);

    /// <summary>To be told where a scene is offered.</summary>
    void ReportSurfaced(WatchToEarnSurfacingPoint point);

    /// <param name="shouldShowRewardDialog">Else whoever asks shows himself what it gave.</param>
    /// <returns>Whether the player has seen the whole scene, now or before.</returns>
    Task<bool> ShowWatchToEarn(WatchToEarnSurfacingPoint point, bool shouldShowRewardDialog);

    /// <summary>He has got what the scene is for, and needs another one for more.</summary>
    void MarkGiven(WatchToEarnSurfacingPoint point);
}

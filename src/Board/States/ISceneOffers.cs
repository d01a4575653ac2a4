namespace Lexaloo.Board;

/// <summary>Scenes that the player may watch for something. Without it there are none.</summary>
public interface ISceneOffers
{
    /// <summary>Whether there is one at the place today.</summary>
    bool IsValid(WatchToEarnSurfacingPoint point);

    /// <summary>Whether a scene that was seen at the place has given nothing yet. It needs no other one then.</summary>
    bool IsOwed(WatchToEarnSurfacingPoint point);

    void MarkGiven(WatchToEarnSurfacingPoint point);

    /// <summary>To be told where a scene is offered.</summary>
    void ReportSurfaced(WatchToEarnSurfacingPoint point);

    /// <param name="shouldShowRewardDialog">Else whoever asks shows himself what it gave.</param>
    /// <returns>Whether the player has seen the whole scene.</returns>
    Task<bool> ShowWatchToEarn(WatchToEarnSurfacingPoint point, bool shouldShowRewardDialog);
}

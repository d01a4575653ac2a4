using Lexaloo.Common.Time;

namespace Lexaloo.Store;

// At some places the player asks for what a scene gives after he has seen it. Until he has got it he needs no other scene.
public sealed partial class WatchToEarnUIManager
{
    /// <summary>There the device gives it, whether or not the back end has heard of the scene.</summary>
    private static readonly WatchToEarnSurfacingPoint[] GivingPoints =
    [
        WatchToEarnSurfacingPoint.WatchToEarnPowerups,
        WatchToEarnSurfacingPoint.WordStrengthMeter,
    ];

    private static readonly WatchToEarnSurfacingPoint[] AskingPoints =
    [
        WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy,
        .. GivingPoints,
    ];

    /// <summary>Whether a scene that was seen at the place in the last day has given nothing yet.</summary>
    public bool IsOwed(WatchToEarnSurfacingPoint point) => FindOwed(point) is not null;

    /// <returns>Whether the back end knows that the player is owed something, and gives it.</returns>
    public async Task<bool> TellOfOwed(WatchToEarnSurfacingPoint point) =>
        FindOwed(point) is { } scene && await Grant(scene.ImpressionId, point);

    public void MarkGiven(WatchToEarnSurfacingPoint point)
    {
        if (FindOwed(point) is not { } scene)
            return;
        Model.SeenScenes[Model.SeenScenes.IndexOf(scene)] = scene with { HasGiven = true };
        Save();
    }

    private SeenScene? FindOwed(WatchToEarnSurfacingPoint point) =>
        Model.SeenScenes.Find(scene => scene.Point == point && !scene.HasGiven && !IsOld(scene));

    private static bool IsOld(SeenScene scene) => scene.Time + TimeUtils.DayInSeconds <= TimeUtils.ServerUnix();

    /// <summary>
    /// A scene is told of when it ends, and when the back end has heard of it. That may be weeks later, and its day begins
    /// anew then.
    /// </summary>
    private void Remember(string impressionId, WatchToEarnSurfacingPoint point)
    {
        if (
            !AskingPoints.Contains(point)
            || Model.SeenScenes.Exists(scene => scene.ImpressionId == impressionId && scene.HasGiven)
        )
            return;
        Model.SeenScenes.RemoveAll(scene => scene.ImpressionId == impressionId || IsOld(scene));
        Model.SeenScenes.Add(new(impressionId, point, TimeUtils.ServerUnix()));
        Save();
    }
}

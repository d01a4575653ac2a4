/*
 * Holds flags that start as false and whose changes GuildsUIManager passes to OnSeen, along with
 * those of its remote model.
 */
namespace Lexaloo.Clubs;

/// <summary>What was seen on this device alone.</summary>
public sealed class GuildsUIManagerModel
{
    public Observable<bool> HasSeenJoinRequestTooltip { get; } = new(false);
    public Observable<bool> HasSeenPGLUnlockAnimation { get; } = new(false);
    public Observable<bool> HasSeenLeaderOfficerFtue { get; } = new(false);
    public Observable<bool> HasSeenOfficerPromotion { get; } = new(false);
}

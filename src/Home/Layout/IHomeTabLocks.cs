namespace Lexaloo.Home;

/// <summary>Knows which tabs lead to something that the player hasn't unlocked yet.</summary>
public interface IHomeTabLocks
{
    /// <param name="tabProtoId">The id of the tab's row.</param>
    bool IsLocked(string tabProtoId);
}

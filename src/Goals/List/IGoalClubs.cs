using Brisko.Core.Util;

namespace Lexaloo.Goals;

/// <summary>Clubs, whose members have goals of their own.</summary>
public interface IGoalClubs
{
    /// <summary>The player is in a club, and hasn't seen yet how the list gets its first goal from there.</summary>
    bool ShouldShowPglUnlockAnimation { get; }

    bool IsPlayerInGuild(Pid? player);

    void SetSeenPglUnlockAnimation(bool hasSeen);
}

namespace Lexaloo.Goals;

/// <summary>Clubs, whose members have goals of their own.</summary>
public interface IGoalClubs
{
    /// <summary>The player is in a club, and hasn't seen yet how the list gets its first goal from there.</summary>
    bool ShouldShowPglUnlockAnimation { get; }

    void SetSeenPglUnlockAnimation(bool hasSeen);
}

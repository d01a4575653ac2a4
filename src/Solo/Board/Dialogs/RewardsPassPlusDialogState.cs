namespace Lexaloo.Solo;

/// <summary>Whether the larger season pass pays for another move.</summary>
public enum RewardsPassPlusDialogState
{
    Disabled,
    Upsell,
    Available,
    Cooldown,
}

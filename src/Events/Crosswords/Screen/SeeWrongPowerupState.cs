namespace Lexaloo.Events;

/// <summary>Whether wrong letters are marked, or could be.</summary>
public enum SeeWrongPowerupState
{
    Enabled = 0,
    Disabled = 1,
    NotPurchased = 2,
    Free = 3,
}

namespace Lexaloo.Solo;

/// <summary>The best reason to go on.</summary>
public enum DesperateBuyDialogFlavor
{
    Fallback = 0,

    /// <summary>The opponent is near.</summary>
    ScoreDelta = 1,

    /// <summary>The next prize for stars is near.</summary>
    Mastery = 2,

    /// <summary>The tiles are about to get better.</summary>
    StreakNear = 3,

    /// <summary>They would get worse again.</summary>
    StreakActive = 4,
}

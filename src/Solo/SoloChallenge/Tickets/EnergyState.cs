namespace Lexaloo.Solo;

public enum EnergyState
{
    Full = 0,

    /// <summary>Not even prizes bring more.</summary>
    MaxCap = 1,

    /// <summary>Prizes have brought more than come by themselves.</summary>
    OverTheCap = 2,

    /// <summary>The next one is on its way.</summary>
    Timer = 3,
}

namespace Lexaloo.Common.Loading;

public enum SampleType
{
    /// <summary>An ordinary step of the start.</summary>
    Default,

    /// <summary>The construction of the kit, or of one of its services.</summary>
    Plenk,

    /// <summary>The initialisation of a manager. Managers initialise side by side.</summary>
    Injectable,
}

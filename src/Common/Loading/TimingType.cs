namespace Lexaloo.Common.Loading;

public enum TimingType
{
    /// <summary>With the steps inside.</summary>
    Inclusive,

    /// <summary>Without them.</summary>
    Exclusive,
}

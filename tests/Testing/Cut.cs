namespace Lexaloo.Tests;

/// <summary>Where a request gets lost.</summary>
public enum Cut
{
    None,
    BeforeRequest,

    /// <summary>The back end has done what it was asked for.</summary>
    BeforeAnswer,

    /// <summary>Nowhere: the device has no connection, and knows that.</summary>
    Offline,
}

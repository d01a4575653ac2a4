namespace Brisko.DLC;

public enum BatchEntryState
{
    /// <summary>Never tried.</summary>
    Unknown = 0,

    Pending = 1,
    Present = 2,
    FailedToFetch = 3,

    /// <summary>The manifest says that nobody needs the file any more.</summary>
    Obsolete = 4,
}

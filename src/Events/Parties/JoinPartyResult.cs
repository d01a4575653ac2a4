namespace Lexaloo.Events;

public enum JoinPartyResult
{
    Fail = 0,
    New = 1,

    /// <summary>The match had points already.</summary>
    Rejoin = 2,

    /// <summary>The player didn't want to go on with it.</summary>
    RejoinDenied = 3,
}

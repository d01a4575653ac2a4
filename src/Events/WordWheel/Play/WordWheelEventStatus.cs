namespace Lexaloo.Events;

/// <summary>What there is to do in an event.</summary>
public enum WordWheelEventStatus
{
    Invalid = 0,

    /// <summary>There is one of the event's own wheels to play.</summary>
    BasicUnlocked = 1,

    /// <summary>There is one to play beyond them.</summary>
    BonusUnlocked = 2,

    /// <summary>The next ones come by themselves, and only so.</summary>
    Locked = 3,
    Completed = 4,

    /// <summary>The next ones can be had before their time.</summary>
    BasicForSale = 5,

    /// <summary>All own ones are complete, and more can be had.</summary>
    BonusForSale = 6,
}

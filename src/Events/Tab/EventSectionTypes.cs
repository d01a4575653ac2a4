using System.Runtime.Serialization;

namespace Lexaloo.Events;

/// <summary>The parts of the tab, by the names of their order.</summary>
public enum EventSectionTypes
{
    None = 0,

    /// <summary>What there is each day.</summary>
    [EnumMember(Value = "daily_puzzles")]
    DailyPuzzles = 1,

    /// <summary>What runs for some days.</summary>
    [EnumMember(Value = "events")]
    Events = 2,
}

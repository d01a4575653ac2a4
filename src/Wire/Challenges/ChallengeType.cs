/*
 * Lists the kinds of challenge and the texts that stand for them in JSON. A member with EnumMember
 * has a text that differs from its name; one without it is known by the name itself, so renaming
 * it changes the JSON as well.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a challenge is for.</summary>
public enum ChallengeType
{
    /// <summary>
    /// Zero, so a type that was never set reads as Invalid.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "CasualGamesChallenge")]
    CasualGameEvent = 1,

    /// <summary>
    /// Easily confused with DailyGoal: this one is DailyBoardChallenge in JSON, the other
    /// DailyGoalChallenge.
    /// </summary>
    [EnumMember(Value = "DailyBoardChallenge")]
    DailyChallenge = 2,

    [EnumMember(Value = "DailyGoalChallenge")]
    DailyGoal = 3,

    [EnumMember(Value = "DooberEventChallenge")]
    DooberEvent = 4,

    EventChallenge = 5,

    [EnumMember(Value = "FlashEventChallenge")]
    FlashEvent = 6,

    MultipleEventChallenge = 7,

    [EnumMember(Value = "PersonalDailyGoalChallenge")]
    PersonalDailyGoal = 8,

    [EnumMember(Value = "PersonalDooberEventChallenge")]
    PersonalDooberEvent = 9,

    PersonalExtendedWeeklyChallenge = 10,

    PersonalSeasonalChallenge = 11,

    PersonalSoloChallenge = 12,

    PersonalWeekendChallenge = 13,

    PersonalWeeklyChallenge = 14,

    [EnumMember(Value = "QuickPlayEventChallenge")]
    QuickPlayEvent = 15,

    [EnumMember(Value = "SeasonPassDooberEventChallenge")]
    SeasonPassDooberEvent = 16,

    [EnumMember(Value = "SoloSeriesChallenge")]
    SoloSeries = 17,

    [EnumMember(Value = "SoloSeriesSequenceChallenge")]
    SoloSeriesSequence = 18,

    [EnumMember(Value = "WeeklyChallenge")]
    Weekly = 19,

    /// <summary>
    /// The text leaves out Goal, unlike that of PersonalDailyGoal.
    /// </summary>
    [EnumMember(Value = "PersonalPremiumDailyChallenge")]
    PersonalPremiumDailyGoal = 20,

    MinigameEventResourceChallenge = 21,

    VadevIdeveChallenge = 22,

    DedidAdozavChallenge = 23,

    DoziRodoChallenge = 24,

    LegendaryLadderChallenge = 25,
}

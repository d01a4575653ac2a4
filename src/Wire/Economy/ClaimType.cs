/*
 * Tells where a claimable reward comes from. The EnumMember text gives the name in JSON and often
 * differs from the C# name, so the two must not be used for each other.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum ClaimType
{
    Invalid = 0,

    [EnumMember(Value = "achievement_backfill")]
    AchievementBackfill = 1,

    /// <summary>
    /// The text says reward where the C# name says Complete; level_up_reward below belongs to
    /// another member.
    /// </summary>
    [EnumMember(Value = "achievement_reward")]
    AchievementComplete = 2,

    [EnumMember(Value = "achievement_level_backfill")]
    AchievementLevelBackfill = 3,

    [EnumMember(Value = "level_up")]
    AchievementLevelUp = 4,

    [EnumMember(Value = "level_up_reward")]
    AchievementLevelUpReward = 5,

    [EnumMember(Value = "daily_goal")]
    DailyGoal = 6,

    [EnumMember(Value = "motd_reward")]
    MatchOfTheDayReward = 7,

    /// <summary>
    /// Has no EnumMember, so Newtonsoft's own enum handling would use the C# name; renaming it
    /// would then change the JSON.
    /// </summary>
    PersonalDooberEventChallenge = 8,

    [EnumMember(Value = "personal_goals")]
    PersonalGoals = 9,

    [EnumMember(Value = "referral")]
    ReferralsReward = 10,

    [EnumMember(Value = "season_pass")]
    SeasonPass = 11,

    [EnumMember(Value = "tiered_referrals")]
    TieredReferrals = 12,

    [EnumMember(Value = "w2e")]
    WatchToEarn = 13,

    DailyBoardChallenge = 14,

    /// <summary>
    /// This text is not in snake_case as the others are, and its colons and capitals are part of
    /// it.
    /// </summary>
    [EnumMember(Value = "Challenge::DefeatSoloSeriesBotGoal")]
    DefeatSoloSeriesBotGoal = 15,

    SoloSeriesChallenge = 16,

    SoloSeriesSequenceChallenge = 17,

    VadevIdeveChallenge = 18,

    LegendaryLadderNormal = 19,

    LegendaryLadderBonus = 20,

    DoziRodoChallenge = 21,
}

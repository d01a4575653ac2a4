/*
 * Gives each reason a number and, but for the default, a wire text through EnumMember;
 * UserResponse holds one in SourceSet. The texts are what the JSON is matched against, so a member
 * may be renamed while its text must stay.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>Why a player was suggested.</summary>
public enum SourceType
{
    /// <summary>
    /// The default of the enum, and the only member without an EnumMember text.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "accepts_challenges")]
    AcceptsChallenges = 1,

    [EnumMember(Value = "active_friends")]
    ActiveFriends = 2,

    [EnumMember(Value = "advanced")]
    Advanced = 3,

    [EnumMember(Value = "beginner")]
    Beginner = 4,

    [EnumMember(Value = "facebook_connect")]
    FacebookConnect = 5,

    [EnumMember(Value = "great_match")]
    GreatMatch = 6,

    [EnumMember(Value = "incentivized_fb_connect")]
    IncentivizedFbConnect = 7,

    [EnumMember(Value = "intermediate")]
    Intermediate = 8,

    [EnumMember(Value = "new_friends")]
    NewFriends = 9,

    [EnumMember(Value = "non_discover")]
    NonDiscover = 10,

    [EnumMember(Value = "party")]
    Party = 11,

    [EnumMember(Value = "pick_my_match")]
    PickMyMatch = 12,

    [EnumMember(Value = "playing_now")]
    PlayingNow = 13,

    [EnumMember(Value = "plays_back_quickly")]
    PlaysBackQuickly = 14,

    [EnumMember(Value = "react_friends")]
    ReactFriends = 15,

    [EnumMember(Value = "rival")]
    Rival = 16,

    [EnumMember(Value = "secondary")]
    Secondary = 17,

    [EnumMember(Value = "similar_skill")]
    SimilarSkill = 18,

    [EnumMember(Value = "similar_vocabulary")]
    SimilarVocabulary = 19,

    /// <summary>
    /// Unlike Invalid it has a wire text, so the JSON can state it outright.
    /// </summary>
    [EnumMember(Value = "unknown")]
    Unknown = 20,

    /// <summary>
    /// Added after the alphabetical run that ends with Unknown, which leaves the numbers before it
    /// unchanged.
    /// </summary>
    [EnumMember(Value = "invite")]
    Invite = 21,

    [EnumMember(Value = "motd")]
    Motd = 22,
}

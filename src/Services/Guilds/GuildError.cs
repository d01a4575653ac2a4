/*
 * Reasons why a guild call fails. The service's codes are tied to these members by hand in
 * GuildsUtil.GuildErrors, not derived from the names: ValueTestError stands for
 * VALUE_TEST_FAILURE. A new code needs an entry there too.
 */
namespace Brisko.Plenk.Services.Guilds;

public enum GuildError
{
    Unknown = 0,

    /// <summary>There was no usable answer, so nothing is known.</summary>
    Internal = 1,
    Exception = 2,
    ApplicationNotFound = 3,
    PlayerNotFound = 4,
    GuildIsInactive = 5,
    GuildNotFound = 6,
    PlayerInAnotherGuild = 7,
    PermissionDenied = 8,
    InvalidAuthRolesMismatch = 9,
    /// <summary>
    /// Also given by GuildsService itself when it refuses a call without sending it.
    /// </summary>
    InvalidParameters = 10,
    GuildNameInUse = 11,
    PlayerWasNotRequested = 12,
    PlayerWasNotInvited = 13,
    PlayerNotInGuild = 14,
    GuildInvalidRole = 15,
    PlayerAlreadyInGuild = 16,
    GuildMemberNotFound = 17,
    PlayerWasBanned = 18,
    PlayerIsNotBanned = 19,
    InvalidArgument = 20,
    GuildIsFull = 21,
    ValueTestError = 22,
    PlayerAlreadyInvited = 23,
    PlayerAlreadyRequested = 24,
    GuildDoesNotAcceptRequestToJoin = 25,
    GuildMemberExists = 26,
    NoSuchPath = 27,
    RecommendationModelNotConfigured = 28,
    RecommendationIncorrectFormat = 29,
    RecommendationEmpty = 30,
}

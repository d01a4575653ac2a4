/*
 * Negative codes for the failure of a single experiment. ErrorCodes derives the service's codes
 * from the member names, so renaming VariantNotFound would stop VARIANT_NOT_FOUND from being
 * recognised.
 */
namespace Brisko.Plenk.Services.EXVO;

/// <summary>Why one experiment was not assigned.</summary>
public enum AssignmentError
{
    Unknown = -1,
    InternalError = -2,
    ChannelAssignmentFailure = -3,
    ChannelNotFound = -4,
    UnableToCreateChannelController = -5,
    ExperimentDoesNotExist = -6,
    RequiredAttributesUnavailable = -7,
    PlatformNotFound = -8,
    ConfigurationNotFound = -9,
    VariantAssignmentFailure = -10,
    VariantNotFound = -11,
    WekaRecommendationFailure = -12,
    UnableToGenerateEventPayloadMessage = -13,
    UnableToGenerateEventPayloadMac = -14,
}

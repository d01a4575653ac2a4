/*
 * Tells a draft from a published challenge; an unset value is Invalid.
 */
namespace Lexaloo.Wire;

public enum ChallengeStatus
{
    Invalid = 0,
    Draft = 1,
    Published = 2,
}

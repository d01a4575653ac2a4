/*
 * The sign tells the outcomes apart: None is positive, the others are negative, and the default 0
 * matches no member.
 */
namespace Brisko.Core.QLogger;

public enum QLoggerLoadError
{
    None = 1,
    Unknown = -1,
    NotFound = -2,
    InvalidFormat = -3,
}

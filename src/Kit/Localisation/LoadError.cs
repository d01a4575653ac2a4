/*
 * Tells how loading a package ended: failures are negative, and no member is 0.
 */
namespace Brisko.Content.QLocalization;

public enum LoadError
{
    None = 1,
    Unknown = -1,
    NotFound = -2,
    InvalidFormat = -3,
}

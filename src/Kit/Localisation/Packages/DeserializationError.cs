/*
 * Tells how reading a package ended; PackageLoader translates failures into LoadError.
 */
namespace Brisko.Content.QLocalization;

public enum DeserializationError
{
    NoError = 1,
    InvalidFormat = -1,
    WrongVersion = -2,
}

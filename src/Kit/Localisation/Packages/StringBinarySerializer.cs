/*
 * Turns a stream into a localisation package and back. Reading takes the version number first and
 * the package only if that number fits, and hands back damage as an error result instead of an
 * exception. Writing is left to PackageWriter, and what it throws reaches the caller.
 */
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Reads and writes localisation packages: binary files with the texts of one locale.</summary>
public static class StringBinarySerializer
{
    private const int Version = 1;
    /// <summary>
    /// 64 &lt;&lt; 20 is 67,108,864, the limit that ReadToEnd gets.
    /// </summary>
    private const int MaxLength = 64 << 20;

    public static Result<LocPackage, DeserializationError> Deserialize(Stream inputStream)
    {
        try
        {
            var reader = new PackageReader(inputStream.ReadToEnd(MaxLength));
            var version = reader.ReadNumber();
            if (version == Version)
                return Result<LocPackage, DeserializationError>.Success(reader.ReadPackage());
            return Result<LocPackage, DeserializationError>.Error(
                DeserializationError.WrongVersion,
                FormattableString.Invariant($"Expected locale version {Version}, found {version}")
            );
        }
        catch (Exception e) when (e is IOException or InvalidDataException or FormatException or OverflowException)
        {
            // Exceptions of other kinds pass through to the caller.
            return Result<LocPackage, DeserializationError>.Error(
                DeserializationError.InvalidFormat,
                $"The package is damaged: {e.Message}",
                exception: e
            );
        }
    }

    public static void Serialize(Stream stream, LocPackage package) => PackageWriter.Write(stream, Version, package);
}

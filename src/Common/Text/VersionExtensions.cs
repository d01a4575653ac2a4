using System.Globalization;

namespace Lexaloo.Common.Text;

/// <summary>Versions as they are shown, with two digits behind each point.</summary>
public static class VersionExtensions
{
    public static string ToShortVersionString(this Version version) =>
        string.Create(CultureInfo.InvariantCulture, $"{version.Major}.{version.Minor:D2}");

    public static string ToFullVersionString(this Version version) =>
        string.Create(CultureInfo.InvariantCulture, $"{version.Major}.{version.Minor:D2}.{version.Build:D2}");
}

using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

/// <summary>How identifiers that are numbers are read from text.</summary>
internal static class IdentifierText
{
    /// <summary>Logs a text that is no 64-bit number.</summary>
    public static bool TryReadNumber(string? text, out long number) =>
        Preconditions.True(StringUtil.TryParseInvariant(text, out number), "unable to parse '{0}' as long", text);
}

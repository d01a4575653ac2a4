using System.Globalization;

namespace Brisko.Core.Util;

/// <summary>
/// The version of a stored document, with which a writer shows that it has seen the latest one. No version is a null,
/// never 0.
/// </summary>
public readonly record struct Cas
{
    private readonly long _cas;

    public Cas(long cas) => _cas = cas;

    /// <summary>Reads a decimal number. An empty text is 0, and so is one that is no number, which is logged.</summary>
    public Cas(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            IdentifierText.TryReadNumber(text, out _cas);
    }

    public long ToLong() => _cas;

    public override string ToString() => _cas.ToString(CultureInfo.InvariantCulture);
}

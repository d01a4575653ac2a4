using System.Globalization;
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

/// <summary>A guild. A number below 1 is logged, but kept as it came.</summary>
public readonly record struct GuildId
{
    public GuildId(long guildId)
    {
        Preconditions.True(guildId > 0, "guildId > 0");
        Value = guildId;
    }

    /// <summary>Reads a decimal number; a text that is none is logged and counts as 0.</summary>
    public GuildId(string? text)
        : this()
    {
        if (IdentifierText.TryReadNumber(text, out var number))
            this = new GuildId(number);
    }

    public long Value { get; }

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}

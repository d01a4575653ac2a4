using System.Globalization;
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

/// <summary>The account id that the identity service gives a person across games. 0 is no account; anything below counts as 0.</summary>
public readonly record struct Vrid : IComparable<Vrid>
{
    public Vrid(long vrid) => Value = Preconditions.True(vrid > 0, "vrid > 0") ? vrid : 0;

    /// <summary>Reads a decimal number; a text that is none is logged and counts as 0.</summary>
    public Vrid(string? text)
        : this()
    {
        if (IdentifierText.TryReadNumber(text, out var number))
            this = new Vrid(number);
    }

    public long Value { get; }

    public int CompareTo(Vrid other) => Value.CompareTo(other.Value);

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}

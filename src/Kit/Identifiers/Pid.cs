using System.Globalization;
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

/// <summary>The player id of this app. 0 is no player; anything below counts as 0.</summary>
public readonly record struct Pid : IComparable<Pid>
{
    public Pid(long pid) => Value = Preconditions.True(pid > 0, "pid > 0") ? pid : 0;

    /// <summary>Reads a decimal number; a text that is none is logged and counts as 0.</summary>
    public Pid(string? text)
        : this()
    {
        if (IdentifierText.TryReadNumber(text, out var number))
            this = new Pid(number);
    }

    public long Value { get; }

    public static bool operator >(Pid left, Pid right) => left.Value > right.Value;

    public static bool operator <(Pid left, Pid right) => left.Value < right.Value;

    /// <summary>Accounts and players share one number space.</summary>
    public static Pid FromVrid(Vrid vrid) => new(vrid.Value);

    public Vrid ToVrid() => new(Value);

    public int CompareTo(Pid other) => Value.CompareTo(other.Value);

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}

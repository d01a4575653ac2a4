using System.ComponentModel;
using System.Globalization;

namespace Lexaloo.Common.Identifiers;

/// <summary>A user of the game back end. Never negative; 0 means no user.</summary>
[TypeConverter(typeof(HqxIdStringConverter))]
public readonly struct HqxId : IEquatable<HqxId>, IComparable<HqxId>
{
    public static readonly HqxId Empty;

    public HqxId(long value) => Value = Math.Max(value, 0);

    public HqxId(string? text)
        : this(long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0) { }

    public long Value { get; }

    public bool IsEmpty() => Value == 0;

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);

    public bool Equals(HqxId other) => Value == other.Value;

    public override bool Equals(object? obj) => obj is HqxId other && Equals(other);

    public override int GetHashCode() => Value.GetHashCode();

    public int CompareTo(HqxId other) => Value.CompareTo(other.Value);

    public static bool operator ==(HqxId left, HqxId right) => left.Value == right.Value;

    public static bool operator !=(HqxId left, HqxId right) => left.Value != right.Value;

    public static bool operator ==(HqxId left, long right) => left.Value == right;

    public static bool operator !=(HqxId left, long right) => left.Value != right;

    public static bool operator ==(long left, HqxId right) => left == right.Value;

    public static bool operator !=(long left, HqxId right) => left != right.Value;

    public static bool operator <(HqxId left, HqxId right) => left.Value < right.Value;

    public static bool operator >(HqxId left, HqxId right) => left.Value > right.Value;

    public static bool operator <=(HqxId left, HqxId right) => left.Value <= right.Value;

    public static bool operator >=(HqxId left, HqxId right) => left.Value >= right.Value;
}

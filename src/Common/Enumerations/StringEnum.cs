namespace Lexaloo.Common.Enumerations;

/// <summary>
/// A member of an enumeration with the text that stands for it elsewhere. A text that this version doesn't know is kept
/// beside the zero member, so that it is written back as it came.
/// </summary>
public readonly struct StringEnum<T> : IEquatable<StringEnum<T>>
    where T : struct, Enum
{
    /// <param name="value">The member; zero for none that is known.</param>
    /// <param name="backingValue">The text it came from; the member's own if there is none.</param>
    public StringEnum(T value, string? backingValue = null)
    {
        Value = value;
        BackingValue = backingValue ?? (IsValid ? value.GetEnumStringValue() : null);
    }

    public string? BackingValue { get; }

    public T Value { get; }

    public bool IsValid => !IsSame(Value, default);

    public T? ValueIfValid => IsValid ? Value : null;

    public static bool operator ==(StringEnum<T> left, StringEnum<T> right) => left.Equals(right);

    public static bool operator !=(StringEnum<T> left, StringEnum<T> right) => !left.Equals(right);

    public static bool operator ==(StringEnum<T> left, T right) => IsSame(left.Value, right);

    public static bool operator !=(StringEnum<T> left, T right) => !IsSame(left.Value, right);

    public static bool operator ==(T left, StringEnum<T> right) => IsSame(left, right.Value);

    public static bool operator !=(T left, StringEnum<T> right) => !IsSame(left, right.Value);

    /// <summary>Known members are equal whatever their texts say; unknown ones have only their texts.</summary>
    public bool Equals(StringEnum<T> other) =>
        IsValid ? IsSame(Value, other.Value) : !other.IsValid && BackingValue == other.BackingValue;

    public override bool Equals(object? obj) => obj is StringEnum<T> other && Equals(other);

    public override int GetHashCode() => IsValid ? Value.GetHashCode() : BackingValue?.GetHashCode() ?? 0;

    public override string ToString() => IsValid ? Value.ToString() : $"Invalid({BackingValue})";

    private static bool IsSame(T left, T right) => EqualityComparer<T>.Default.Equals(left, right);
}

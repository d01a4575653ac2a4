using System.Collections;

namespace Brisko.Core.Util;

/// <summary>A reference that is set or not. A set option may hold null when <see cref="Some"/> was given it.</summary>
public readonly struct Option<T> : IEquatable<Option<T>>, IEnumerable<T?>
    where T : class
{
    private Option(T? value)
    {
        IsSet = true;
        Value = value;
    }

    public bool IsSet { get; }

    public bool IsEmpty => !IsSet;

    public T? Value { get; }

    public static Option<T> Some(T? value) => new(value);

    public static Option<T> None() => default;

    public static Option<T> Create(T? value) => value == null ? None() : Some(value);

    public Option<TU> Map<TU>(Func<T?, TU?> mapper)
        where TU : class => IsSet ? Option<TU>.Some(mapper(Value)) : Option<TU>.None();

    public IEnumerator<T?> GetEnumerator()
    {
        if (IsSet)
            yield return Value;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Compares the values alone: an option set to null equals an empty one.</summary>
    public bool Equals(Option<T> other) => EqualityComparer<T>.Default.Equals(Value, other.Value);

    public override bool Equals(object? obj) => obj is Option<T> other && Equals(other);

    public override int GetHashCode() => Value?.GetHashCode() ?? 0;

    public override string ToString() => IsSet ? FormattableString.Invariant($"Some({Value})") : "None";
}

public static class OptionExtensions
{
    /// <summary>The first element; empty when there is none or when it is null.</summary>
    public static Option<T> FirstOption<T>(this IEnumerable<T?>? collection)
        where T : class => Option<T>.Create(collection?.FirstOrDefault());
}

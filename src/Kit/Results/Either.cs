/*
 * Holds a left or a right value together with a flag that tells which. The constructors, factories
 * and implicit conversions set one side and leave the other at its default. Callers get at the
 * value through Match, which runs only the function for the side that is set.
 */
namespace Brisko.Core.Util;

/// <summary>Exactly one of two alternatives.</summary>
public sealed class Either<TLeft, TRight> : IEquatable<Either<TLeft, TRight>>
{
    private readonly TLeft _left = default!;
    private readonly TRight _right = default!;
    private readonly bool _isLeft;

    public Either(TLeft left)
    {
        _left = left;
        _isLeft = true;
    }

    /// <summary>
    /// Leaves _isLeft false, which is what marks a right value.
    /// </summary>
    public Either(TRight right) => _right = right;

    public static Either<TLeft, TRight> Left(TLeft left) => new(left);

    public static Either<TLeft, TRight> Right(TRight right) => new(right);

    public static implicit operator Either<TLeft, TRight>(TLeft left) => new(left);

    public static implicit operator Either<TLeft, TRight>(TRight right) => new(right);

    public TOut Match<TOut>(Func<TLeft, TOut> funcLeft, Func<TRight, TOut> funcRight) =>
        _isLeft ? funcLeft(_left) : funcRight(_right);

    public void Match(Action<TLeft> actionLeft, Action<TRight> actionRight)
    {
        if (_isLeft)
            actionLeft(_left);
        else
            actionRight(_right);
    }

    /// <summary>
    /// Comparing both sides is enough without a branch: once the flags agree, the unused sides are
    /// both defaults and so equal.
    /// </summary>
    public bool Equals(Either<TLeft, TRight>? other) =>
        other != null
        && _isLeft == other._isLeft
        && EqualityComparer<TLeft>.Default.Equals(_left, other._left)
        && EqualityComparer<TRight>.Default.Equals(_right, other._right);

    public override bool Equals(object? obj) => Equals(obj as Either<TLeft, TRight>);

    /// <summary>
    /// Left(5) and Right(5) share a hash code though they aren't equal, which the contract allows.
    /// A null value gives 0.
    /// </summary>
    public override int GetHashCode() => (_isLeft ? _left?.GetHashCode() : _right?.GetHashCode()) ?? 0;

    public override string ToString() =>
        _isLeft
            ? FormattableString.Invariant($"Either(Left({_left}))")
            : FormattableString.Invariant($"Either(Right({_right}))");
}

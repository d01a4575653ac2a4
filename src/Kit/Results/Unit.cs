namespace Brisko.Core.Util;

/// <summary>The type with one value: the success of an operation that has nothing to hand back.</summary>
public readonly record struct Unit : IComparable<Unit>, IComparable
{
    public int CompareTo(Unit other) => 0;

    public int CompareTo(object? obj) =>
        obj switch
        {
            null => 1,
            Unit => 0,
            _ => throw new ArgumentException("Argument other must be a Unit", nameof(obj)),
        };

    public override string ToString() => "()";
}

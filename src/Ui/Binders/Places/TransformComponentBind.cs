using System.Collections;
using System.Globalization;
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One thing about a place that a property says.</summary>
public sealed class TransformComponentBind
{
    [Set]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public TransformComponent Type { get; set; }

    [Set]
    public VectorComponent Component { get; set; }

    [Set]
    public float Multiplier { get; set; } = 1;

    /// <summary>The value is a share of the way from the least to the most.</summary>
    [Set]
    public bool UseMinMaxValue { get; set; }

    [Set, ShowWhenSibling(nameof(UseMinMaxValue))]
    public Vector2 MinMaxValue { get; set; } = new(1, 10);

    /// <summary>A vector, and the length that a plain number means; that is all of them, and a vector has none.</summary>
    internal (Vector3 Vector, float Scalar) Read(object? value)
    {
        if (value is IEnumerable and not string)
            value = ((IEnumerable)value).Cast<object?>().FirstOrDefault();
        var (vector, scalar) = value switch
        {
            Vector3 three => (three * Multiplier, 0f),
            Vector2 two => (new Vector3(two, 0) * Multiplier, 0f),
            _ => AllOf(Convert.ToSingle(value, CultureInfo.CurrentCulture) * Multiplier),
        };
        if (!UseMinMaxValue)
            return (vector, scalar);
        var (least, range) = (MinMaxValue.X, MinMaxValue.Y - MinMaxValue.X);
        return (
            new Vector3(least) + Vector3.Clamp(vector, Vector3.Zero, Vector3.One) * range,
            least + Math.Clamp(scalar, 0, 1) * range
        );
    }

    internal Vector3 Replace(Vector3 old, Vector3 value) =>
        Component switch
        {
            VectorComponent.X => old with { X = value.X },
            VectorComponent.Y => old with { Y = value.Y },
            VectorComponent.Z => old with { Z = value.Z },
            VectorComponent.XY => new(value.X, value.Y, old.Z),
            _ => value,
        };

    private static (Vector3, float) AllOf(float number) => (new(number), number);
}

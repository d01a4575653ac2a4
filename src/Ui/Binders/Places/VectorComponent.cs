namespace Lexaloo.Ui;

/// <summary>Which numbers of a place a value sets.</summary>
public enum VectorComponent
{
    X,
    Y,
    Z,
    XY,
    XYZ,
}

namespace Lexaloo.Ui;

/// <summary>Mirrors a gradient of two colours around its middle.</summary>
public enum GradientCentering
{
    None,
    StartEndStart,
    EndStartEnd,
}

namespace Lexaloo.App;

/// <summary>A package that may be in a box, and how often that happens beside the others.</summary>
internal sealed class Roll
{
    public string Package { get; set; } = "";

    public int Weight { get; set; } = 1;

    /// <summary>How often the package is in it.</summary>
    public int Amount { get; set; } = 1;
}

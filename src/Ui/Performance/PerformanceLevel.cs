namespace Lexaloo.Ui;

/// <summary>How much the device can do.</summary>
public enum PerformanceLevel
{
    Low = 0,
    Med = 1,
    High = 2,
}

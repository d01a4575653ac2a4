namespace Lexaloo.Ui;

/// <summary>How often an observed property is asked.</summary>
public enum ObserveFrequency
{
    /// <summary>Ten times a second.</summary>
    Frame,
    Second,
    Minute,
}

namespace Lexaloo.Ui;

/// <summary>Marks a property of a view model whose changes nobody tells.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ObserveAttribute(ObserveFrequency frequency) : Attribute
{
    public ObserveFrequency Frequency => frequency;

    /// <summary>Binders hear of it each time, changed or not.</summary>
    public bool IsAlwaysNew { get; set; }
}

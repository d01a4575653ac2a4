namespace Lexaloo.Ui;

/// <summary>How a value is written into a localised text.</summary>
public enum ReplacementType
{
    String,

    /// <summary>Seconds, as a duration.</summary>
    Timer,
    Number,

    /// <summary>Written by the text itself.</summary>
    Token,

    /// <summary>A date, or the seconds since 1970.</summary>
    DateTime,

    /// <summary>A word that has a text of its own, in the number of a count.</summary>
    LocalizedToken,

    /// <summary>A short amount, such as 1.2K.</summary>
    TruncatedNumber,
}

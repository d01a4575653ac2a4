namespace Lexaloo.Ui;

public enum DateTimeReplacementType
{
    /// <summary>The value as it is.</summary>
    None,

    /// <summary>By the replacement's own format.</summary>
    Custom,

    /// <summary>As the language writes it in full.</summary>
    LongDate,
}

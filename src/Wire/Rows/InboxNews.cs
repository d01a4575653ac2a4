namespace Lexaloo.Wire;

/// <summary>Something that players find in their inbox. Its texts are called news_ID_title and news_ID_text.</summary>
public sealed class InboxNews : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>The address of a picture of the game.</summary>
    public string? Picture { get; set; }

    /// <summary>So many days after his first the player gets it.</summary>
    public int Day { get; set; }

    /// <summary>Instead, everybody gets it on that day of each week.</summary>
    public DayOfWeek? Weekday { get; set; }

    /// <summary>How long it stays; 0 for ever.</summary>
    public int Days { get; set; }

    /// <summary>A present. Each player has it once.</summary>
    [PackageId]
    public string? Package { get; set; }

    /// <summary>Where its button leads instead.</summary>
    public string? Link { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Id.Length == 0 ? "the news have no id"
        : Package is null && Link is null ? $"the news {Id} lead nowhere"
        : null;
}

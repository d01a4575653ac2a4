namespace Lexaloo.Wire;

/// <summary>
/// A picture with a few words and a button, which players see once. Its texts are called news_ID_title, news_ID_text and
/// news_ID_button.
/// </summary>
public sealed class NewsDialog : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>So many days after his first the player may see it.</summary>
    public int Day { get; set; }

    public int Days { get; set; }

    public string Picture { get; set; } = "";

    public string Link { get; set; } = "";

    /// <summary>It is about a present, and stays away once the player has it.</summary>
    [PackageId]
    public string? Package { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Picture.Length == 0 || Picture.EndsWith("webp", StringComparison.OrdinalIgnoreCase)
            ? $"the dialog {Id} needs a picture, and clients take no WebP"
        : Days < 1 ? $"the dialog {Id} has no days on which it shows"
        : null;
}

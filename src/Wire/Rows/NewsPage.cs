namespace Lexaloo.Wire;

/// <summary>A page of news. Its texts news_ID_bar and news_ID_card lead to it from above the games.</summary>
public sealed class NewsPage : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>So many days after his first the player gets it.</summary>
    public int Day { get; set; }

    /// <summary>How long its card stays.</summary>
    public int Days { get; set; }

    /// <summary>The address of the card's picture.</summary>
    public string? Picture { get; set; }

    /// <summary>Of the bar.</summary>
    public string Color { get; set; } = "#1E70C3";

    public NewsModule[] Modules { get; set; } = [];

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Modules.Length == 0 ? $"the page {Id} is empty"
        : Array.Find(Modules, static one => !Enum.TryParse<CommsModuleType>(one.ModuleType, out _)) is { } unknown
            ? $"the page {Id} has the unknown module {unknown.ModuleType}, which would keep it shut"
        : Days < 1 ? $"the page {Id} has no days on which its card shows"
        : Modules.Any(static one => one is { ShareMessageText: not null, Link: null })
            ? $"the page {Id} shares a message without the link that belongs to it"
        : Modules.Select(static one => one.Source).Append(Picture).Any(IsWebP)
            ? $"the page {Id} has a WebP picture, which clients don't take"
        : null;

    private static bool IsWebP(string? picture) =>
        picture?.EndsWith("webp", StringComparison.OrdinalIgnoreCase) == true;
}

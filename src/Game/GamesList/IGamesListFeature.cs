namespace Lexaloo.Game;

/// <summary>Fills a section of the games list. Rows say where it stands and how it looks.</summary>
public interface IGamesListFeature
{
    GamesListSectionType SectionType { get; }

    /// <summary>A cell for each. Without any the section doesn't show.</summary>
    IReadOnlyList<object> Items { get; }

    /// <summary>Ends when the cells are known after a login, so that they can come with the rest of the list.</summary>
    Task WhenReady => Task.CompletedTask;
}

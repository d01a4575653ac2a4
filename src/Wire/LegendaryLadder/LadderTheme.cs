namespace Lexaloo.Wire;

/// <summary>The levels of an event on the ladder. Themes take turns.</summary>
public sealed class LadderTheme : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>The easiest first.</summary>
    public LadderLevel[] Levels { get; set; } = [];

    /// <summary>That its bag holds beside the usual tiles.</summary>
    public int MoreBlanks { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Levels.Length == 0 ? $"the ladder {Id} has no levels"
        : Array.FindIndex(Levels, static level => !level.IsSound) is >= 0 and var place
            ? $"level {place + 1} of {Id} has no moves, or its least is more than its most"
        : null;
}

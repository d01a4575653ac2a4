namespace Lexaloo.Backend;

/// <summary>Those who are compared with each other for a while, the best first.</summary>
/// <param name="Bucket">Tells them from those who are compared elsewhere meanwhile.</param>
/// <param name="Tier">The class in which they play, if the board has any.</param>
internal sealed record BoardPage(
    string Bucket,
    DateTimeOffset Start,
    DateTimeOffset End,
    IReadOnlyList<BoardPage.Entry> Entries,
    string? Tier = null
)
{
    internal sealed record Entry(long Id, long Score);
}

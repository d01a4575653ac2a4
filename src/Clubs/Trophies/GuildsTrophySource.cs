namespace Lexaloo.Clubs;

/// <summary>A way to win trophies, with a row for each thing that counts.</summary>
/// <param name="OnGo">Leads there.</param>
public sealed record GuildsTrophySource(
    TrophySourcesType Type,
    string TitleKey,
    IReadOnlyList<GuildsTrophySource.Row> Rows,
    Action OnGo
)
{
    public sealed record Row(string Criteria, int Trophies);
}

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
    /// <summary>What one does there.</summary>
    public string CtaKey { get; init; } = "guilds_trophy_card_go";

    /// <summary>The player has done today what can be done there.</summary>
    public Func<bool> IsCtaDisabled { get; init; } = static () => false;

    /// <summary>Shows only the first rows until the player asks for more.</summary>
    public bool SupportsViewMore { get; init; }

    /// <summary>Tells him so.</summary>
    public string DoneKey { get; init; } = "guilds_trophy_card_done";

    public sealed record Row(string Criteria, int Trophies);
}

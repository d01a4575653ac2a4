using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>How a club stands in its league.</summary>
/// <param name="Board">0 for clubs without people, which nobody is compared with.</param>
/// <param name="Points">The trophies of this week.</param>
/// <param name="Result">What the last ranked week has brought.</param>
/// <param name="Ranked">The number of that week; 0 for none.</param>
/// <param name="Members">The accounts of those who were in the club then, with commas between them.</param>
internal sealed record Standing(
    GuildId Club,
    string Tier,
    long Board,
    long Points,
    GuildRolloverEvaluationSummary Result,
    long Ranked,
    string Members
);

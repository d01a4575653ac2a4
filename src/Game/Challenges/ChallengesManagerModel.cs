using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed class ChallengesManagerModel
{
    public bool WeeklyChallengeOptedOut { get; set; }

    public ChallengeMap ChallengeMap { get; set; } = [];

    /// <summary>Which challenges of a type are shown: those for everybody, or drafts.</summary>
    public Dictionary<ChallengeType, ChallengeStatus> ChallengeTypeUseStatus { get; set; } =
        EnumUtils
            .GetValidValues<ChallengeType>()
            .ToDictionary(static type => type, static _ => ChallengeStatus.Published);
}

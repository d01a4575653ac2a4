using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>The runs on the ladder.</summary>
public interface ILegendaryLadderService
{
    /// <summary>Takes a free run, or coins. A run that is open goes on.</summary>
    /// <param name="cost">As the player knows it. He never pays more.</param>
    Task<ServiceClientResult<ProtoLegendaryLadderStartRunResponse>> StartRun(LadderRunStart start, int cost);

    /// <summary>Once before each game. A repeat changes nothing.</summary>
    Task<ServiceClientResult<ProtoLegendaryLadderSelectAbilityResponse>> SelectAbility(
        LadderPowerChoice choice,
        string abilityId
    );

    /// <summary>What came of a run that is over.</summary>
    Task<ServiceClientResult<ProtoLegendaryLadderCompleteRunResponse>> CompleteRun();
}

/*
 * Starts a run on the ladder, picks a power for each game and completes the run. The first two
 * must arrive, with the caller's record as the deed; completing has none.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class LegendaryLadderService(IQSRService service) : HqxClient(service), ILegendaryLadderService
{
    public Task<ServiceClientResult<ProtoLegendaryLadderStartRunResponse>> StartRun(LadderRunStart start, int cost) =>
        Post<ProtoLegendaryLadderStartRunResponse>(
            "legendary_ladder/start_run",
            query: [("challenge_id", start.Ladder), ("cost", cost)],
            id: "post_start_run",
            with: MustArrive(start)
        );

    /// <summary>
    /// The deed holds only the game, not the ability. Two picks for one game are thus equal deeds,
    /// even with different abilities.
    /// </summary>
    public Task<ServiceClientResult<ProtoLegendaryLadderSelectAbilityResponse>> SelectAbility(
        LadderPowerChoice choice,
        string abilityId
    ) =>
        Patch<ProtoLegendaryLadderSelectAbilityResponse>(
            "legendary_ladder/select_ability",
            query: [("selected_ability", abilityId), ("game_id", choice.Game)],
            id: "patch_select_ability",
            with: MustArrive(choice)
        );

    /// <summary>
    /// Without MustArrive it isn't asked until an answer comes.
    /// </summary>
    public Task<ServiceClientResult<ProtoLegendaryLadderCompleteRunResponse>> CompleteRun() =>
        Put<ProtoLegendaryLadderCompleteRunResponse>("legendary_ladder/complete_run", id: "put_complete_run");
}

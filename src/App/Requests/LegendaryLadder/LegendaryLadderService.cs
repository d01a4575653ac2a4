using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class LegendaryLadderService(IQSRService service) : HqxClient(service), ILegendaryLadderService
{
    public Task<ServiceClientResult<ProtoLegendaryLadderStartRunResponse>> StartRun() =>
        Post<ProtoLegendaryLadderStartRunResponse>("legendary_ladder/start_run", id: "post_start_run");

    public Task<ServiceClientResult<ProtoLegendaryLadderSelectAbilityResponse>> SelectAbility(string abilityId) =>
        Patch<ProtoLegendaryLadderSelectAbilityResponse>(
            "legendary_ladder/select_ability",
            query: [("selected_ability", abilityId)],
            id: "patch_select_ability"
        );

    public Task<ServiceClientResult<ProtoLegendaryLadderCompleteRunResponse>> CompleteRun() =>
        Put<ProtoLegendaryLadderCompleteRunResponse>("legendary_ladder/complete_run", id: "put_complete_run");
}

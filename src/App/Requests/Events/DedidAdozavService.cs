using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DedidAdozavService(IQSRService service) : HqxClient(service), IDedidAdozavService
{
    public Task<ServiceClientResult<DedidAdozavUserGoalData>> PaidEntry(int cost) => Post("paid_entry", new { cost });

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> Select(int level, int card) =>
        Post("select", new { level, card });

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> DesperateBuy() => Post("desperate_buy", new { });

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> Complete() => Post("complete", new { });

    private Task<ServiceClientResult<DedidAdozavUserGoalData>> Post(string what, object body) =>
        Post<DedidAdozavUserGoalData>($"dedid_adozav/{what}", body);
}

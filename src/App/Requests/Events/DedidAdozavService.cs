/*
 * Sends the steps of a climb, from entry over the choice of cards to leaving. Each goes through
 * the private Post, which sets the path and the type of the answer.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DedidAdozavService(IQSRService service) : HqxClient(service), IDedidAdozavService
{
    /// <summary>
    /// The cost is only in the body. Two entries for tower 5 are equal records even if their costs
    /// differ.
    /// </summary>
    public Task<ServiceClientResult<DedidAdozavUserGoalData>> PaidEntry(TowerEntry entry, int cost) =>
        Post("paid_entry", new { cost, entry.Tower }, MustArrive(entry));

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> Select(int level, int card) =>
        Post("select", new { level, card }, Quietly);

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> DesperateBuy(TowerRescue rescue) =>
        Post("desperate_buy", new { rescue.Climb }, MustArrive(rescue));

    public Task<ServiceClientResult<DedidAdozavUserGoalData>> Complete(bool? isBust) =>
        Post("complete", new { isBust });

    /// <summary>
    /// "select" becomes "dedid_adozav/select".
    /// </summary>
    private Task<ServiceClientResult<DedidAdozavUserGoalData>> Post(
        string what,
        object body,
        Action<QSRRequest>? with = null
    ) => Post<DedidAdozavUserGoalData>($"dedid_adozav/{what}", body, with: with);
}

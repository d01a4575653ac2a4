using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Each answers with how the player stands then. Asked again, it changes nothing.</summary>
public interface IDedidAdozavService
{
    /// <summary>Begins a climb, for coins if it isn't the first of the day.</summary>
    /// <param name="cost">As the player knows it. He never pays more.</param>
    Task<ServiceClientResult<DedidAdozavUserGoalData>> PaidEntry(TowerEntry entry, int cost);

    Task<ServiceClientResult<DedidAdozavUserGoalData>> Select(int level, int card);

    /// <summary>Goes on with a climb that a card has ended.</summary>
    Task<ServiceClientResult<DedidAdozavUserGoalData>> DesperateBuy(TowerRescue rescue);

    /// <summary>Leaves the tower.</summary>
    /// <param name="isBust">
    /// Whether a card has ended the climb, as far as the player knows; else he is asked whether to go on. None when he leaves
    /// either way.
    /// </param>
    Task<ServiceClientResult<DedidAdozavUserGoalData>> Complete(bool? isBust);
}

using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Asks for the player's tickets, of all kinds.</summary>
public interface IEnergyService
{
    Task<ServiceClientResult<EnergyFetchEnergyResponse>> FetchEnergy();

    /// <summary>Fills them up, for coins.</summary>
    Task<ServiceClientResult<EnergyRefillEnergyResponse>> PurchaseEnergy(EnergyType energyType);
}

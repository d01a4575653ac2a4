using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Asks for the player's tickets, of all kinds.</summary>
public sealed class EnergyService(IQSRService service) : HqxClient(service)
{
    public Task<ServiceClientResult<EnergyFetchEnergyResponse>> FetchEnergy() =>
        Get<EnergyFetchEnergyResponse>("users/current_energy");

    /// <summary>Fills them up, for coins.</summary>
    public Task<ServiceClientResult<EnergyRefillEnergyResponse>> PurchaseEnergy(EnergyType energyType) =>
        Post<EnergyRefillEnergyResponse>(
            "energy/purchase",
            new { energy_type = energyType.GetEnumStringValue() },
            with: MustArrive(new TicketPurchase(energyType))
        );
}

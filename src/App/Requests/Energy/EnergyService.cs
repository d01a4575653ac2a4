/*
 * Asks for the player's tickets and buys the missing ones of a kind, without keeping any count
 * itself.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class EnergyService(IQSRService service) : HqxClient(service), IEnergyService
{
    public Task<ServiceClientResult<EnergyFetchEnergyResponse>> FetchEnergy() =>
        Get<EnergyFetchEnergyResponse>("users/current_energy");

    /// <summary>
    /// The kind goes out as its enum string, not its number. No price is sent with it.
    /// </summary>
    public Task<ServiceClientResult<EnergyRefillEnergyResponse>> PurchaseEnergy(EnergyType energyType) =>
        Post<EnergyRefillEnergyResponse>(
            "energy/purchase",
            new { energy_type = energyType.GetEnumStringValue() },
            with: MustArrive(new TicketPurchase(energyType))
        );
}

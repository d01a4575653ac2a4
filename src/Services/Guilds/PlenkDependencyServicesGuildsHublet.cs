using Brisko.Plenk.Services.Hublet;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>For apps that also have a real-time connection.</summary>
public sealed class PlenkDependencyServicesGuildsHublet
    : Core.Plenk.Dependency<PlenkDependencyServicesGuilds, PlenkDependencyServicesHublet>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<GuildsNotifierBase>(kit => new HubletGuildsNotifier(kit.Get<HubletClientBase>()));
}

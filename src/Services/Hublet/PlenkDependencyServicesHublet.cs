using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Track;

namespace Brisko.Plenk.Services.Hublet;

/// <summary>
/// The real-time connection of whoever logs in first. The app brings a <see cref="TrackServiceBase"/> along, and logs in
/// later players itself.
/// </summary>
[Core.Plenk.DependencyUnionExpected(
    "Brisko.Plenk.Services.Conversation.PlenkDependencyServicesConversation",
    "Brisko.Plenk.Services.Conversation.Hublet.PlenkDependencyServicesConversationHublet",
    required: false
)]
[Core.Plenk.DependencyUnionExpected(
    "Brisko.Plenk.Services.Graph.PlenkDependencyServicesGraph",
    "Brisko.Plenk.Services.Graph.Hublet.PlenkDependencyServicesGraphHublet",
    required: true
)]
public sealed class PlenkDependencyServicesHublet
    : Core.Plenk.Dependency<PlenkDependencyCorePlatform, PlenkDependencyCoreUtil, PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(_ => new HubletSettings.Builder().Build()!);
        plenkBuilder.SetFactory<TransportBase>(kit => new TransportTcp(
            kit.Get<TransportFactoryBase>(),
            kit.Get<ThreadDispatcherBase>(),
            kit.Get<HubletSettings>()
        ));
        plenkBuilder.SetFactory<HubletClientBase>(kit => new HubletClientv2(
            kit.Get<TransportBase>(),
            kit.Get<ThreadDispatcherBase>(),
            kit.Get<HubletSettings>(),
            kit.Get<DeviceInfoBase>(),
            kit.Get<TrackServiceBase>()
        ));
        plenkBuilder.AddDecorator<HubletClientBase>(StartWithSession);
    }

    private static HubletClientBase StartWithSession(Core.Plenk.Initializer kit, HubletClientBase client)
    {
        var serviceClient = kit.Get<ServiceClientBase>();
        serviceClient.Ready += Start;
        kit.OnDispose<HubletClientBase>(() => serviceClient.Ready -= Start);
        return client;

        void Start(object? sender, EventArgs e)
        {
            serviceClient.Ready -= Start;
            if (serviceClient.Session is { Token: { } token } session)
                client.EstablishSession(token, session.Snid, serviceClient.Settings.BriskoAppId);
        }
    }
}

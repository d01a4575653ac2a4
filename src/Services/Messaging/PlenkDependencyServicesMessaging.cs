/*
 * Registers MessagingService under its base type, with the service client that the container gives
 * when the factory runs.
 */
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Messaging;

public sealed class PlenkDependencyServicesMessaging : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<MessagingServiceBase>(kit => new MessagingService(kit.Get<ServiceClientBase>()));
}

using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

public sealed class PlenkDependencyServicesTrack : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    private const string Folder = "trackCalls";
    private const string FileName = "TrackCalls";

    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(_ => new BatchedTrackSettings());
        plenkBuilder.SetFactory(Create);
        plenkBuilder.SetFactory<TrackServiceBase>(kit => kit.Get<BatchedTrackService>());
        plenkBuilder.SetFactory(kit => new TrackHeartbeat(
            kit.Get<BatchedTrackService>(),
            kit.Get<IHeartBeat>(),
            kit.Get<ServiceClientBase>(),
            kit.Get<BatchedTrackSettings>().HeartbeatAppId,
            TimeSpan.FromMinutes(1)
        ));
    }

    private static BatchedTrackService Create(Core.Plenk.Initializer kit)
    {
        var client = kit.Get<ServiceClientBase>();
        var device = kit.Get<DeviceInfoBase>();
        var mainThread = kit.Get<ThreadDispatcherBase>();
        var folder = device.PersistentDataPath;
        return new BatchedTrackService(
            new TrackServiceJson(client, device, mainThread, kit.Get<BatchedTrackSettings>()),
            client,
            kit.Get<NetStatusBase>(),
            kit.Get<IHeartBeat>(),
            new TrackAppLoadIdProvider(kit.Get<PreferencesBase>(), client, device, kit.Get<PlenkSettings>().AppVersion),
            kit.Get<BatchedTrackSettings>(),
            folder.Length == 0
                ? null
                : (name, settings) =>
                    new FileJobStorage<TrackEvent>(
                        mainThread,
                        Folder,
                        Path.Combine(folder, name),
                        FileName,
                        settings,
                        new TrackJobSerializer()
                    )
        );
    }
}

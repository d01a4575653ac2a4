/*
 * Registers the batched log service and lets LogServiceBase lead to it. The service gets its
 * client, network status and heartbeat from the container when the factory runs, and a file
 * storage only where the device has a folder for it.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Log;

/// <summary>The app registers a <see cref="LogServiceAppender"/> for the lines that are to be sent.</summary>
public sealed class PlenkDependencyServicesLog : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        // Goes through the registration below, so the settings stand in one place for both types.
        plenkBuilder.SetFactory<LogServiceBase>(kit => kit.Get<BatchedLogService>());
        plenkBuilder.SetFactory(kit =>
        {
            var device = kit.Get<DeviceInfoBase>();
            // The service and its file storage share this object, so a changed limit reaches both.
            var settings = new BatcherSettings(
                maxQueuedJobs: 10_000,
                maxConcurrentBatches: 16,
                maxBatchSize: 2_000,
                interval: 5,
                maxRetries: 3,
                maxStorageUsage: 5 * 1024 * 1024
            );
            // With an empty data path the storage is null, and no folder is made up for it.
            return new BatchedLogService(
                kit.Get<ServiceClientBase>(),
                kit.Get<NetStatusBase>(),
                kit.Get<IHeartBeat>(),
                device,
                settings,
                device.PersistentDataPath.Length == 0
                    ? null
                    : new FileJobStorage<LogEntry>(
                        kit.Get<ThreadDispatcherBase>(),
                        "logCalls",
                        Path.Combine(device.PersistentDataPath, "logCalls"),
                        "LogCalls",
                        settings,
                        new LogJobSerializer()
                    )
            );
        });
    }
}

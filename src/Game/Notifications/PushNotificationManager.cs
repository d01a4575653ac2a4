using Brisko.Core.Platform;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>Has the back end know this device, so that it tells it what happens.</summary>
public sealed class PushNotificationManager : PersistentInjectableBase
{
    private readonly QSRService _service;
    private readonly DeviceInfoBase _device;

    public PushNotificationManager(QSRService service, DeviceInfoBase device)
    {
        (_service, _device) = (service, device);
        Init();
    }

    protected override void InitializeInternal()
    {
        _service.DeviceTokenParams["device_token"] = _device.DeviceUniqueIdentifier;
        _service.DeviceTokenParams["device_token_type"] = "gcm";
    }
}

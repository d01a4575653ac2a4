namespace Brisko.Core.Platform;

public enum BatteryChargingStatus
{
    NoValue = -1,
    Unknown = 0,
    Charging = 1,
    Discharging = 2,
}

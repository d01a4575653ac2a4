namespace Brisko.Core.Platform;

public static class DeviceInfoConstants
{
    public const string UnknownValue = nameof(TriState.Unknown);
}

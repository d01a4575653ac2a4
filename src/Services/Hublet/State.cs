namespace Brisko.Plenk.Services.Hublet;

/// <summary>What a transport is doing.</summary>
public enum State
{
    Disconnected = 0,
    Disconnecting = 1,
    Connecting = 2,
    Connected = 3,
}

namespace Brisko.Plenk.Services.Hublet;

/// <param name="reconnectionAttempts">How many reconnections have failed in a row; at least 1.</param>
public delegate TimeSpan ReconnectionDelayFunction(HubletSettings settings, int reconnectionAttempts);

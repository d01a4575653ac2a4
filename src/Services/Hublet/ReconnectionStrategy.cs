namespace Brisko.Plenk.Services.Hublet;

/// <summary>How the delay grows with each reconnection that failed.</summary>
public enum ReconnectionStrategy
{
    Constant = 0,
    Arithmetic = 1,
    Exponential = 2,
    CustomFunction = 3,
}

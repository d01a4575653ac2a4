namespace Brisko.Plenk.Services.Track;

[Flags]
public enum TrackCallTag
{
    None = 0,

    /// <summary>Tells how many others there were.</summary>
    HeartbeatStat = 1,
}

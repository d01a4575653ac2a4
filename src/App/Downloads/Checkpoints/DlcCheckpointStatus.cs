namespace Lexaloo.App;

/// <summary>What a player waits for.</summary>
public enum DlcCheckpointStatus
{
    None = 0,
    FetchingManifest = 1,
    Downloading = 2,
    Loading = 3,
}

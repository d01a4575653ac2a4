namespace Lexaloo.Ui;

/// <summary>What has become of the wish to open a dialog.</summary>
public enum DialogSpawnStatus
{
    Loading,
    Spawned,
    Failed,
    Cancelled,
}

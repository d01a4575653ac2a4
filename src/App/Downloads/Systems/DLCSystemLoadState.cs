namespace Lexaloo.App;

/// <summary>What became of a group of content.</summary>
public enum DLCSystemLoadState
{
    Uninitialized = 0,
    Loading = 1,
    Ready = 2,
    Failed = 3,
}

namespace Lexaloo.Backend;

/// <summary>Why there is no back end. Its process ends with the same number.</summary>
public enum BackendProblem
{
    None = 0,

    /// <summary>It doesn't answer.</summary>
    Silent = 1,

    /// <summary>One of another build still serves its clients.</summary>
    OtherBuild = 20,

    /// <summary>A newer build has written the data.</summary>
    NewerData = 21,

    /// <summary>Another program listens where it should.</summary>
    PortTaken = 22,

    /// <summary>Its folder can't be written, or the disk is full.</summary>
    FolderClosed = 23,

    /// <summary>Somebody has stopped it, and it stays off until it is started by hand.</summary>
    Stopped = 24,

    /// <summary>It looks through what it has kept. After years that is much, and takes long on a slow disk.</summary>
    GettingReady = 25,

    /// <summary>It has been started, and may take a while on a busy machine.</summary>
    Starting = 26,
}

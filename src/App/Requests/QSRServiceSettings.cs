namespace Lexaloo.App;

/// <summary>How this app names itself and the servers that it asks.</summary>
public sealed record QSRServiceSettings
{
    private readonly string? _userAgent;

    public string HqxServer { get; init; } = "hqx";

    /// <summary>Chooses one of several trial servers; empty for none.</summary>
    public string PlaytestEnvironment { get; init; } = "";

    public string NetworkAccountServer { get; init; } = "networkaccount";

    public string GameType { get; init; } = "WordGame";

    public string BundleName { get; init; } = "";

    public string BundleVersion { get; init; } = "";

    public string UserAgent
    {
        get => _userAgent ?? $"{BundleName}/{BundleVersion}";
        init => _userAgent = value;
    }

    public string DlcAppVersionHash { get; init; } = "";

    public int ClientDLCVersion { get; init; }

    public bool IsPlaytest => HqxServer == "hqx-playtest";

    /// <summary>Whether a developer runs the back end on this machine.</summary>
    public bool IsLoopbackServer => HqxServer == "localhost";
}

namespace Brisko.Plenk.Services.Hublet;

/// <summary>An error that the server has told.</summary>
public sealed class HubletServerErrorEventArgs(ErrorCode code, string? message, string? commandName, string? payload)
    : HubletErrorEventArgs(code, message)
{
    /// <summary>The command that went wrong.</summary>
    public string? CommandName { get; } = commandName;

    public string? Payload { get; } = payload;

    public override string ToString() => $"{base.ToString()} payload=\"{Payload}\"";
}

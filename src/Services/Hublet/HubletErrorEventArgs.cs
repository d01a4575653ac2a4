namespace Brisko.Plenk.Services.Hublet;

public class HubletErrorEventArgs(ErrorCode code, string? message) : EventArgs
{
    public ErrorCode Code { get; } = code;

    public string? Message { get; } = message;

    public override string ToString() => $"code={Code} message=\"{Message}\"";
}

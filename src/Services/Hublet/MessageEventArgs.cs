namespace Brisko.Plenk.Services.Hublet;

public sealed class MessageEventArgs(string message) : EventArgs
{
    /// <summary>One line without its line feed.</summary>
    public string Message { get; } = message;
}

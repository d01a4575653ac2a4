namespace Lexaloo.App;

/// <summary>A token as its owner keeps it.</summary>
public sealed class ExpiringToken
{
    public string? Token { get; set; }

    public DateTime Expires { get; set; }
}

using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>News that slides in over whatever the player sees.</summary>
public sealed record StandardInlineNotificationConfig
{
    public string MessageLocPackage { get; init; } = "Main";

    public required string MessageLocKey { get; init; }

    /// <summary>For the names in the message.</summary>
    public IReadOnlyDictionary<string, object?> MessageReplacements { get; init; } = new Dictionary<string, object?>();

    public IAssetRef? Icon { get; init; }

    public float AutoDismissTimeSeconds { get; init; } = 5;
}

namespace Lexaloo.Ui;

/// <summary>Features whose banners show in any case.</summary>
public enum InlineNotificationFeatureKey
{
    /// <summary>What became of the player's e-mail address.</summary>
    IrvoPostAuth,

    /// <summary>What he does now may be lost.</summary>
    Saving,
}

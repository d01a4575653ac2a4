/*
 * Names the vibrations that HapticsManager can ask for. It turns a member into text with
 * GetEnumStringValue and hands that to Haptics.Play, so the texts are what counts outside this
 * code. Each is the member's name with a small first letter.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Ui;

/// <summary>The vibrations that devices have, each with the name that they know it by.</summary>
public enum HapticFeedbackType
{
    [EnumMember(Value = "impactLight")]
    ImpactLight,

    [EnumMember(Value = "impactMedium")]
    ImpactMedium,

    /// <summary>
    /// HapticsManager.Selection plays this one, although Impact would seem nearer by its name.
    /// </summary>
    [EnumMember(Value = "impactHeavy")]
    ImpactHeavy,

    [EnumMember(Value = "rigid")]
    Rigid,

    [EnumMember(Value = "soft")]
    Soft,

    /// <summary>
    /// Played by HapticsManager.Notification, whatever the notification is about.
    /// </summary>
    [EnumMember(Value = "notificationSuccess")]
    NotificationSuccess,

    [EnumMember(Value = "notificationWarning")]
    NotificationWarning,

    [EnumMember(Value = "notificationError")]
    NotificationError,

    [EnumMember(Value = "clockTick")]
    ClockTick,

    [EnumMember(Value = "contextClick")]
    ContextClick,

    [EnumMember(Value = "keyboardPress")]
    KeyboardPress,

    [EnumMember(Value = "keyboardRelease")]
    KeyboardRelease,

    /// <summary>
    /// This is what HapticsManager.Impact plays, not one of the impact members.
    /// </summary>
    [EnumMember(Value = "keyboardTap")]
    KeyboardTap,

    [EnumMember(Value = "longPress")]
    LongPress,

    [EnumMember(Value = "textHandleMove")]
    TextHandleMove,

    [EnumMember(Value = "virtualKey")]
    VirtualKey,

    [EnumMember(Value = "virtualKeyRelease")]
    VirtualKeyRelease,

    [EnumMember(Value = "effectClick")]
    EffectClick,

    [EnumMember(Value = "effectDoubleClick")]
    EffectDoubleClick,

    [EnumMember(Value = "effectHeavyClick")]
    EffectHeavyClick,

    [EnumMember(Value = "effectTick")]
    EffectTick,
}

using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a card of the news leads to.</summary>
public enum CommsCenterCtaType
{
    Invalid,

    [EnumMember(Value = "browser")]
    Browser,

    [EnumMember(Value = "deeplink")]
    DeepLink,

    [EnumMember(Value = "screenconfig")]
    ScreenConfig,

    [EnumMember(Value = "webview")]
    WebView,
}

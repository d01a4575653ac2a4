using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A dialog that consists of texts, a picture and buttons.</summary>
[ProtoClass(104)]
public sealed class ProtoStandardDialog : ProtoData
{
    [ProtoMember(1)]
    [TextKey]
    public string? TitleText { get; set; }

    [ProtoMember(2)]
    [TextKey(When = nameof(ShouldLocalizeBodyText))]
    public string? BodyText { get; set; }

    [ProtoMember(3)]
    [TextKey]
    public string? PrimaryCtaText { get; set; }

    [ProtoMember(4)]
    [Address(AddressKind.Picture)]
    public string? TopOverflowSpriteName { get; set; }

    [ProtoMember(5)]
    [TextKey]
    public string? BannerText { get; set; }

    [ProtoMember(6)]
    [TextKey]
    public string? Subtitle1Text { get; set; }

    [ProtoMember(7)]
    [TextKey]
    public string? Subtitle2Text { get; set; }

    [ProtoMember(8)]
    [TextKey]
    public string? MiddleContentText { get; set; }

    [ProtoMember(9)]
    [TextKey(ShownBy = nameof(SecondaryButtonVariant))]
    public string? SecondaryCtaText { get; set; }

    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(10)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Main" : value;
    } = "Main";

    [ProtoMember(11)]
    public ButtonVariant SecondaryButtonVariant { get; set; }

    [ProtoMember(12)]
    public BlockerVariant? BlockerVariantOverride { get; set; }

    /// <summary>Whether the body is a key like the other texts.</summary>
    [ProtoMember(13)]
    public bool ShouldLocalizeBodyText { get; set; }

    [ProtoMember(14)]
    public bool ShouldShowPrimaryButton { get; set; } = true;

    [ProtoMember(15)]
    public bool DisableClose { get; set; }

    [ProtoMember(16)]
    public bool DisableDismissOnTapOutside { get; set; }

    [ProtoMember(17)]
    [StoredOnly]
    public string? TopOverflowSpritePreferredWidth { get; set; }

    [ProtoMember(18)]
    [StoredOnly]
    public string? TopOverflowSpritePreferredHeight { get; set; }

    [ProtoMember(19)]
    [StoredOnly]
    public string? TopOverflowSpritePaddingTop { get; set; }

    [ProtoMember(20)]
    [StoredOnly]
    public string? TopOverflowSpritePaddingBottom { get; set; }

    [ProtoMember(21)]
    [StoredOnly]
    public string? TopOverflowSpritePaddingRight { get; set; }

    [ProtoMember(22)]
    [StoredOnly]
    public string? TopOverflowSpritePaddingLeft { get; set; }

    [ProtoMember(25)]
    public ButtonPurpose PrimaryPurpose { get; set; } = ButtonPurpose.Main;

    /// <summary>It says that there is no answer yet, and goes when one comes.</summary>
    [ProtoMember(24)]
    public bool ClosesWithAnswer { get; set; }
}

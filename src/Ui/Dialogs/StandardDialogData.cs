using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>What a standard dialog says and does. Texts are keys of the package.</summary>
public sealed record StandardDialogData : IDialogContent
{
    /// <summary>The row it comes from.</summary>
    public string? ProtoId { get; init; }

    public string LocPackage { get; init; } = "Main";

    public string TitleText { get; init; } = "";

    /// <summary>The text itself, if <see cref="ShouldLocalizeBodyText"/> says so.</summary>
    public string BodyText { get; init; } = "";

    public string BannerText { get; init; } = "";

    public string Subtitle1Text { get; init; } = "";

    public string Subtitle2Text { get; init; } = "";

    public string MiddleContentText { get; init; } = "";

    public string PrimaryCtaText { get; init; } = "";

    public string SecondaryCtaText { get; init; } = "";

    /// <summary>For the names in the texts.</summary>
    public IReadOnlyDictionary<string, object?> LocReplacements { get; init; } = new Dictionary<string, object?>();

    /// <summary>The body and the replacements bring tags of their own; else they show as they were written.</summary>
    public bool IsMarkup { get; init; }

    public bool ShouldLocalizeBodyText { get; init; } = true;

    /// <summary>The lines of the body, which isn't a key then, begin below each other.</summary>
    public bool IsBodyList { get; init; }

    public bool ShouldShowPrimaryButton { get; init; } = true;

    public ButtonVariant SecondaryButtonVariant { get; init; }

    /// <summary>What loses something stands below the other answer, which is the advised one then.</summary>
    public ButtonPurpose PrimaryPurpose { get; init; } = ButtonPurpose.Main;

    /// <summary>Stands on the dialog's upper edge.</summary>
    public string TopOverflowSprite { get; init; } = "";

    public BlockerVariant? BlockerVariantOverride { get; init; }

    /// <summary>Neither buttons nor the back key close it.</summary>
    public bool DisableClose { get; init; }

    public bool DisableDismissOnTapOutside { get; init; }

    /// <summary>It says that there is no answer yet, and goes when one comes.</summary>
    public bool ClosesWithAnswer { get; init; }

    /// <summary>Of the player, whose answer that is; none for any.</summary>
    public object? Deed { get; init; }

    public Action? PrimaryCta { get; init; }

    public Action? SecondaryCta { get; init; }

    /// <summary>Called however it closes.</summary>
    public Action? OnClose { get; init; }

    /// <summary>Whatever its buttons do.</summary>
    public bool SaysTheSameAs(StandardDialogData? other) =>
        other is not null
        && (ProtoId, TitleText, BodyText) == (other.ProtoId, other.TitleText, other.BodyText)
        && LocReplacements.SequenceEqual(other.LocReplacements);

    public static StandardDialogData Of(ProtoStandardDialog row) =>
        new()
        {
            ProtoId = row.Id,
            LocPackage = row.LocPackage,
            TitleText = row.TitleText ?? "",
            BodyText = row.BodyText ?? "",
            BannerText = row.BannerText ?? "",
            Subtitle1Text = row.Subtitle1Text ?? "",
            Subtitle2Text = row.Subtitle2Text ?? "",
            MiddleContentText = row.MiddleContentText ?? "",
            PrimaryCtaText = row.PrimaryCtaText ?? "",
            SecondaryCtaText = row.SecondaryCtaText ?? "",
            ShouldLocalizeBodyText = row.ShouldLocalizeBodyText,
            ShouldShowPrimaryButton = row.ShouldShowPrimaryButton,
            SecondaryButtonVariant = row.SecondaryButtonVariant,
            PrimaryPurpose = row.PrimaryPurpose,
            TopOverflowSprite = row.TopOverflowSpriteName ?? "",
            BlockerVariantOverride = row.BlockerVariantOverride,
            DisableClose = row.DisableClose,
            DisableDismissOnTapOutside = row.DisableDismissOnTapOutside,
            ClosesWithAnswer = row.ClosesWithAnswer,
        };
}

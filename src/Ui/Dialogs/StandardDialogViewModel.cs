using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Says something in a few words, and offers one or two ways on.</summary>
public sealed class StandardDialogViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IBlockerVariantOverride,
        IEventSubscriber<JudgedLateEvent>
{
    private StandardDialogData _data = new();

    internal StandardDialogData Data => _data;

    public string LocPackage => _data.LocPackage;

    public IReadOnlyDictionary<string, object?> LocalizationReplacements =>
        _data.LocReplacements.ToDictionary(
            static pair => pair.Key,
            pair => pair.Value is string text ? Written(text) : pair.Value
        );

    /// <summary>Stands above the texts.</summary>
    public IAssetRef<Sprite>? TopPicture => HasTopPicture ? AssetRef.Of(_data.TopOverflowSprite) : null;
    public bool HasTopPicture => _data.TopOverflowSprite != "";

    public string BannerText => _data.BannerText;
    public bool HasBannerText => BannerText != "";
    public string TitleText => _data.TitleText;
    public bool HasTitleText => TitleText != "";
    public string Subtitle1Text => _data.Subtitle1Text;
    public bool HasSubtitle1Text => Subtitle1Text != "";
    public string Subtitle2Text => _data.Subtitle2Text;
    public bool HasSubtitle2Text => Subtitle2Text != "";
    public string MiddleContentText => _data.MiddleContentText;
    public bool HasMiddleContent => MiddleContentText != "";

    public string BodyText => _data.ShouldLocalizeBodyText ? _data.BodyText : Written(_data.BodyText);
    public bool HasLocalizedBody => _data.ShouldLocalizeBodyText && BodyText != "";
    public bool HasPlainBody => !_data.ShouldLocalizeBodyText && !_data.IsBodyList && BodyText != "";
    public bool HasBodyList => _data.IsBodyList;

    public string PrimaryCtaText => _data.PrimaryCtaText == "" ? LocMain.DialogOk.Key : _data.PrimaryCtaText;
    public string PrimaryCtaPackage => _data.PrimaryCtaText == "" ? LocMain.Package : LocPackage;
    public string SecondaryCtaText => _data.SecondaryCtaText == "" ? LocMain.DialogCancel.Key : _data.SecondaryCtaText;
    public string SecondaryCtaPackage => _data.SecondaryCtaText == "" ? LocMain.Package : LocPackage;

    /// <summary>Other when there is no such button.</summary>
    public ButtonPurpose PrimaryPurpose => _data.ShouldShowPrimaryButton ? _data.PrimaryPurpose : ButtonPurpose.Other;

    public ButtonVariant SecondaryButtonVariant =>
        PrimaryPurpose == ButtonPurpose.Loses ? ButtonVariant.Disabled : _data.SecondaryButtonVariant;

    /// <summary>Whoever goes back from it has decided nothing. Else it tells him something.</summary>
    public bool IsQuestion => _data is { DisableClose: false, SecondaryButtonVariant: not ButtonVariant.Disabled };

    public BlockerVariant? BlockerVariantOverride => _data.BlockerVariantOverride;

    public void PrimaryButtonClicked() => Answer(_data.PrimaryCta);

    public void SecondaryButtonClicked() => Answer(_data.SecondaryCta);

    public override void WillClose()
    {
        base.WillClose();
        // Else he reads it later.
        if (Dialog is not { IsLeft: true })
            _data.OnClose?.Invoke();
    }

    public bool OnBackButton() => _data.DisableClose;

    public void OnEvent(JudgedLateEvent eventData)
    {
        if (_data.Deed is not { } deed || eventData.Errand.IsFor(deed))
            CloseOnce(eventData.WhenKnown).DoNotAwait(Log<StandardDialogViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _data))
            return;
        base.InitializeInternal(parent, data);
        Dialog?.DismissOnTapOutside = !_data.DisableDismissOnTapOutside && !_data.DisableClose;
        if (_data.ClosesWithAnswer)
            Events.Add<JudgedLateEvent>(this);
    }

    private async Task CloseOnce(Task known)
    {
        await known;
        if (IsOpen)
            Close();
    }

    private string Written(string text) => _data.IsMarkup ? text : RichText.Escape(text);

    private void Answer(Action? action)
    {
        action?.Invoke();
        if (!_data.DisableClose)
            Close();
    }
}

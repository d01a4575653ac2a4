using System.Globalization;

namespace Lexaloo.People;

/// <summary>One of the player's things, larger, and since when he has it.</summary>
public sealed class InventoryItemDefaultViewModel : DialogViewModelBase
{
    private StandardDialogData _data = new();
    private StickersModel? _sticker;

    public AssetRef<object>? MiddleContentSprite => _sticker?.Icon;

    public string TitleText => _data.TitleText;

    /// <summary>What it belongs to.</summary>
    public string Subtitle1Text => _data.Subtitle1Text;

    public bool HasSubtitle1Text => Subtitle1Text != "";

    /// <summary>A date as the player writes it, or whatever else there is to say.</summary>
    public string BodyText =>
        DateTime.TryParse(_data.BodyText, CultureInfo.InvariantCulture, out var date)
            ? LocTimeUtils.GetLocalizedDate(date)
            : _data.BodyText;

    public bool HasBodyText => BodyText != "";

    public string PrimaryCtaText => _data.PrimaryCtaText == "" ? LocMain.DialogOk.Key : _data.PrimaryCtaText;

    public void PrimaryButtonClicked()
    {
        Close();
        _data.PrimaryCta?.Invoke();
    }

    public override void WillClose()
    {
        base.WillClose();
        _data.OnClose?.Invoke();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _data, out _sticker!))
            return;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(MiddleContentSprite));
    }
}

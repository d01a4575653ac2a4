using System.Globalization;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>One of the player's things, larger, and since when he has it.</summary>
public sealed class InventoryItemDefaultViewModel : DialogViewModelBase
{
    private StickersModel? _sticker;

    public AssetRef<object>? MiddleContentSprite => _sticker?.Icon;

    public string TitleText => _sticker?.DisplayName ?? "";

    public bool HasDate => Date is not null;

    public string BodyText => Date is { } date ? LocTimeUtils.GetLocalizedDate(date) : "";

    private DateTime? Date =>
        _sticker is not null
        && DateTime.TryParse(ModelRoot.InventoryUIManager.GetDate(_sticker), CultureInfo.InvariantCulture, out var date)
            ? date
            : null;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _sticker!))
            return;
        base.InitializeInternal(parent, data);
    }
}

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

    public bool HasDate => Date is { Length: > 0 };

    public string BodyText => HasDate ? LocTimeUtils.GetLocalizedDateTime(Date!, "MMMM d, yyyy") : "";

    private string? Date => _sticker is null ? null : ModelRoot.InventoryUIManager.GetDate(_sticker);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _sticker!))
            return;
        base.InitializeInternal(parent, data);
    }
}

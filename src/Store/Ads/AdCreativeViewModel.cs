namespace Lexaloo.Store;

/// <summary>What an ad says, and where it leads.</summary>
public class AdCreativeViewModel : ViewModelBase
{
    private HouseCreative? _creative;

    public string Title => _creative?.Title ?? "";

    public string Line => _creative?.Line ?? "";

    public Sprite? Picture => _creative?.Picture;

    private protected HouseCreative Creative => _creative!;

    public void Open() => _creative?.Open();

    public void Leave() => _creative?.Leave();

    /// <summary>Something lies over it, or it is hidden.</summary>
    public virtual void Rest(bool isResting) => Object.Active = !isResting;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _creative))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

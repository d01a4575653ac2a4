namespace Lexaloo.People;

/// <summary>A player's picture in full size.</summary>
public sealed class OpponentProfileOverlayViewModel : DialogViewModelBase
{
    private UserModel _user = new();

    public UserModel UserModel => _user;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _user))
            base.InitializeInternal(parent, data);
    }
}

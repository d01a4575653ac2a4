namespace Lexaloo.People;

/// <summary>A line on which two players are compared.</summary>
public sealed class ComparedValueViewModel : ViewModelBase
{
    private ComparedValue _value = null!;

    public LocKey Label => _value.Name;
    public string Mine => _value.MyText;
    public string Theirs => _value.TheirText;
    public bool AmIAhead => _value.AmIAhead;
    public bool AreTheyAhead => _value.AreTheyAhead;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _value))
            base.InitializeInternal(parent, data);
    }
}

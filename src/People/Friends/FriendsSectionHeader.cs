namespace Lexaloo.People;

/// <summary>What a section of friends is called, and how many are in it.</summary>
public sealed class FriendsSectionHeader : ViewModelBase
{
    private FriendsSectionModel? _section;

    public LocKey TitleKey => LocMain.Key(_section?.Title ?? "");

    public int Count => _section?.Count() ?? 0;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _section = (FriendsSectionModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

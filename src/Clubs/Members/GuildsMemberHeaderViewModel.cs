namespace Lexaloo.Clubs;

/// <summary>What a part of the club's people is called, and how many are in it.</summary>
public sealed class GuildsMemberHeaderViewModel : ViewModelBase
{
    private GuildsMemberSectionModel? _section;

    public LocKey TitleKey =>
        LocMain.Key(
            _section?.Type == GuildsMemberSectionType.Requests ? "guilds_members_requests" : "guilds_members_title"
        );

    public string Count => _section?.CountText ?? "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _section = (GuildsMemberSectionModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

namespace Lexaloo.Clubs;

/// <summary>What kind of club the player looks for. It counts once he applies it.</summary>
public sealed class GuildsSearchFilterViewModel : DialogViewModelBase
{
    private GuildsCustomSearchFields _fields = new();

    public string InviteStatus =>
        _fields.InviteStatus is { } status ? NameOf(status) : LocMain.Text("guilds_invite_status_any");

    public string Region =>
        _fields.Region is { } region ? GuildTexts.CountryOf(region) : LocMain.Text("guilds_filter_everywhere");

    public int MinMemberCount => Math.Max(1, _fields.MinMemberCount);

    public int MaxMemberCount => _fields.MaxMemberCount > 0 ? _fields.MaxMemberCount : Most;

    public bool HasFilters => _fields.CountFilters(Most) > 0;

    private static int Most => ModelRoot.GuildsManager.MaxMemberCount;

    public void OnInviteStatusPress()
    {
        var statuses = GuildsUtils.InviteStatusesForPicker;
        Choose(
            [LocMain.Text("guilds_invite_status_any"), .. statuses.Select(NameOf)],
            _fields.InviteStatus is { } status ? statuses.ToList().IndexOf(status) + 1 : 0,
            index => _fields = _fields with { InviteStatus = index == 0 ? null : statuses[index - 1] }
        );
    }

    public void OnRegionPress()
    {
        string[] names =
        [
            LocMain.Text("guilds_filter_everywhere"),
            GuildTexts.CountryOf(GuildsUtils.InternationalCountryCode),
            .. LocUtils.GetAllLocalizedCountryNamesSorted(),
        ];
        Choose(names, Math.Max(0, Array.IndexOf(names, Region)), index => _fields = _fields with
            {
                Region = index switch
                {
                    0 => null,
                    1 => GuildsUtils.InternationalCountryCode,
                    _ => LocUtils.GetCountryCode(names[index]),
                },
            });
    }

    public void OnMinMemberCountPress()
    {
        // The picker also tells of the numbers that it only passes.
        var most = MaxMemberCount;
        Choose(CountsFrom(1), MinMemberCount - 1, index =>
            _fields = _fields with { MinMemberCount = index + 1, MaxMemberCount = index + 1 <= most ? most : Most }
        );
    }

    public void OnMaxMemberCountPress()
    {
        var least = MinMemberCount;
        Choose(CountsFrom(least), MaxMemberCount - least, index =>
            _fields = _fields with { MinMemberCount = least, MaxMemberCount = least + index }
        );
    }

    public void OnClearAllPressed()
    {
        _fields = new() { MinMemberCount = 1, MaxMemberCount = Most };
        NotifyEverything();
    }

    public void OnApplyPress()
    {
        ModelRoot.GuildsUIManager.CustomSearchFields = _fields;
        Close();
        GameEventBus.Instance.Dispatch(GuildsSearchFilterAppliedEvent.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _fields = ModelRoot.GuildsUIManager.CustomSearchFields;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private static string NameOf(GuildInviteStatus status) =>
        LocMain.Text(GuildsUtils.GetLocKeyForInviteStatus(status)!.Key);

    private static string[] CountsFrom(int least) =>
        [.. Enumerable.Range(least, Most - least + 1).Select(static count => $"{count}")];

    private void Choose(string[] names, int chosen, Action<int> choose) =>
        ModelRoot.DialogManager.ShowScrollSelector(
            names,
            chosen,
            (_, index) =>
            {
                choose(index);
                NotifyEverything();
            },
            enableHapticFeedback: true
        );
}

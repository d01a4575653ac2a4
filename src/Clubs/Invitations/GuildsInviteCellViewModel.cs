/*
 * Backs one row of the invite list. The row keeps only its player; whether that player is picked,
 * invited or blocked is asked of the owning screen on each read, so a row holds no state of its
 * own that could disagree with the picks. A press goes back to the screen's Toggle, or shows the
 * limit tooltip when the cap is reached.
 */
namespace Lexaloo.Clubs;

/// <summary>Somebody who can be picked, or is invited already.</summary>
public sealed class GuildsInviteCellViewModel : ChoiceCellViewModel<GuildsInviteScreenViewModel>
{
    private const int MaxFlagsToDisplay = 3;

    public UserModel? UserModel { get; private set; }

    public string UserName => UserModel?.DisplayName ?? "";

    public string LastOnlineText =>
        UserModel is { } user ? PresenceTexts.Of(user, ModelRoot.PresenceManager, isShort: false) : "";

    /// <summary>The main one first.</summary>
    public IEnumerable<LocaleCode> LocaleCodes =>
        UserModel is { } user ? user.PlayedLocales.Take(MaxFlagsToDisplay) : [];

    public GuildsInviteCellButtonState CellButtonState =>
        UserModel is { } user && ChoiceDialog is { } screen
            ? screen.StateOf(user)
            : GuildsInviteCellButtonState.Default;

    public IReadOnlyDictionary<string, object?> TooltipLocReplacements =>
        new Dictionary<string, object?> { ["maxPlayers"] = ModelRoot.GuildsManager.MaxGuildInvites };

    /// <summary>Says why nobody else can be picked.</summary>
    public TooltipData MaxInvitesReachedTooltipData { get; private set; } = TooltipData.Hide;

    public void OnPress()
    {
        // A press on a blocked row only explains the limit and one on an invited row does nothing.
        // The other two states go to Toggle, which picks or unpicks.
        if (CellButtonState == GuildsInviteCellButtonState.Disabled)
        {
            GuildsTaxonomy.TrackSingleInviteCapLimitTooltip(ModelRoot.GuildsManager.MaxGuildInvites);
            MaxInvitesReachedTooltipData = TooltipData.Show();
            NotifyPropertyChanged(nameof(MaxInvitesReachedTooltipData));
        }
        else if (CellButtonState != GuildsInviteCellButtonState.Invited)
            ChoiceDialog?.Toggle(UserModel!);
    }

    protected override string ChoiceProperty => nameof(CellButtonState);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModel = (UserModel)data[0]!;
        base.InitializeInternal(parent, data);
    }
}

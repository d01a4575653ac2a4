/*
 * Offers the first open club that is recommended, next to the prizes that need one. The player
 * either skips, which closes the dialog at once, or joins, which closes it when the manager calls
 * back.
 */
using Lexaloo.Clubs;

namespace Lexaloo.Events;

/// <summary>Offers a club to somebody who has none, before he takes home what is of use only there.</summary>
public sealed class DedidAdozavClubsOneClickJoinDialogViewModel : DialogViewModelBase
{
    public IReadOnlyList<DedidAdozavRewardWithQuantity> RewardGrid => ModelRoot.DedidAdozavUIManager.ClubRewards;

    public GuildModel? Guild { get; private set; }

    public string GuildName => Guild?.Name ?? "";

    public bool ButtonsEnabled { get; private set; } = true;

    public void OnJoinAClubTapped()
    {
        if (!ButtonsEnabled)
            return;
        // Set before the request goes out, so a second tap ends at the check above.
        ButtonsEnabled = false;
        NotifyPropertyChanged(nameof(ButtonsEnabled));
        ModelRoot.DedidAdozavUIManager.AttemptToJoinRecommendedGuild(Guild, () =>
        {
            // The player may have skipped in the meantime, and then the dialog is already gone
            // when the callback comes.
            if (this.IsAlive())
                Close();
        });
    }

    public void OnSkipClubsRewardsTapped() => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Read once, so the club whose name is shown is also the one that is joined.
        Guild = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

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
        ButtonsEnabled = false;
        NotifyPropertyChanged(nameof(ButtonsEnabled));
        Join().DoNotAwait(Log<DedidAdozavClubsOneClickJoinDialogViewModel>.Instance);
    }

    public void OnSkipClubsRewardsTapped() => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Guild = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    /// <summary>The prizes are the player's either way.</summary>
    private async Task Join()
    {
        try
        {
            if (await ModelRoot.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.DedidAdozav))
                DedidAdozavTaxonomy.TrackPlayerJoinsClubViaOneClickJoinFlow();
            else
                ModelRoot.DialogManager.SpawnStandardErrorDialog();
        }
        finally
        {
            if (this.IsAlive())
                Close();
        }
    }
}

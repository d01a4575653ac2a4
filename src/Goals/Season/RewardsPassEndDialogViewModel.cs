namespace Lexaloo.Goals;

/// <summary>Says good-bye to a season, and shows what the player still had there.</summary>
public sealed class RewardsPassEndDialogViewModel : SeasonDialogViewModelBase
{
    private RewardsPassDooberChallengeModel? _season;
    private IReadOnlyList<MysteryBoxNormalReward> _prizes = [];

    /// <summary>The next season greets the player as soon as he closes this.</summary>
    private bool _leadsOn;

    /// <summary>Else it was a season long ago.</summary>
    public bool HasSeason => _season is not null;

    public int PlayerLevel => _season?.DisplayedLevel ?? 1;

    /// <summary>Everybody begins on the first level.</summary>
    public bool HasReachedLevel => PlayerLevel > 1;

    public string Farewell => Theme.Farewell;

    public bool HasPrizes => _prizes.Count > 0;

    public IEnumerable<MysteryBoxNormalReward> Prizes => _prizes;

    public string ButtonKey => _leadsOn ? "season_end_next" : "dialog_continue";

    protected override SeasonTheme Theme => _season?.Theme ?? base.Theme;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [var season, IReadOnlyList<MysteryBoxNormalReward> prizes, bool leadsOn])
            return;
        (_season, _prizes, _leadsOn) = (season as RewardsPassDooberChallengeModel, prizes, leadsOn);
        base.InitializeInternal(parent, data);
        RewardsPassTaxonomy.TrackDialogViewed("end_of_season");
        NotifyEverything();
    }
}

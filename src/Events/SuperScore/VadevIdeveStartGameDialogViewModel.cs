/*
 * Offers up to three opponents and starts a game with each one still chosen on accept. The list is
 * fixed when the dialog opens, and all in it are chosen at first. Cells call SetSelected to take
 * one out or put him back. Start then runs on after the dialog has closed.
 */
using Lexaloo.Board;
using Lexaloo.Simulation;

namespace Lexaloo.Events;

/// <summary>Suggests opponents for the next super-score games. The player leaves out whom he doesn't want.</summary>
public sealed class VadevIdeveStartGameDialogViewModel : DialogViewModelBase
{
    private const int Most = 3;

    /// <summary>
    /// Holds users out of Recommendations, and decides Amount and CanAccept.
    /// </summary>
    private readonly List<UserModel> _selected = [];

    /// <summary>They stay while the dialog is open.</summary>
    public IReadOnlyList<UserModel> Recommendations { get; private set; } = [];

    public int Amount => _selected.Count;

    public bool CanAccept => Amount > 0;

    public void SetSelected(UserModel user)
    {
        // Remove says whether he was in. With three chosen, a first tap leaves two and a second
        // one adds him again, now at the end.
        if (!_selected.Remove(user))
            _selected.Add(user);
        NotifyPropertyChanged(nameof(Amount));
        NotifyPropertyChanged(nameof(CanAccept));
    }

    public void OnAccept()
    {
        VadevIdeveTaxonomy.TrackDialog("start_3_games", "click", Amount);
        Close();
        // The ids are copied, so Start doesn't depend on the dialog's list.
        Start([.. _selected.Select(static user => user.HqxId)])
            .DoNotAwait(Log<VadevIdeveStartGameDialogViewModel>.Instance);
    }

    public override void WillClose() => VadevIdeveTaxonomy.TrackDialog("start_3_games", "dismiss");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Copied, because the manager works out its suggestions anew at each call.
        Recommendations = [.. ModelRoot.VadevIdeveManager.Recommendations.Take(Most)];
        _selected.AddRange(Recommendations);
        base.InitializeInternal(parent, data);
        VadevIdeveTaxonomy.TrackDialog("start_3_games", "view");
        NotifyEverything();
    }

    private async Task Start(IReadOnlyList<HqxId> opponents)
    {
        var games = await ModelRoot.GameUIManager.StartSeveralGames(
            opponents,
            GameCreateType.VadevIdeveRecommendation,
            GameType.VadevIdeve
        );
        // Zip pairs by position, so the games must come in the order of the opponents. A null game
        // counts as failed.
        foreach (var (opponent, game) in opponents.Zip(games))
            VadevIdeveTaxonomy.TrackGameCreate(
                "vadev_ideve_game_creation_upsell",
                opponent,
                game is not null,
                countsRoom: false
            );
    }
}

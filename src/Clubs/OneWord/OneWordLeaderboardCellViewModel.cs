/*
 * Shows one row of the word leaderboard: rank, player, word, points and time. InitializeInternal
 * takes the row's model and looks up its player; the rest is derived from these two. Both may be
 * missing, so each value has a fallback, and a medal or time appears only for a word that was
 * finished.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>Who has found which word.</summary>
public sealed class OneWordLeaderboardCellViewModel : ViewModelBase
{
    /// <summary>
    /// Null until initialized; the rank is then 1, the points 0 and the texts from it empty.
    /// </summary>
    private OneWordLeaderboardCellModel? _model;

    /// <summary>From 1.</summary>
    public int Rank => (_model?.Index ?? 0) + 1;

    /// <summary>Whether the member laid a word before the time ran out.</summary>
    public bool PlayedWord => _model is { Item: { EndTime: > 0, WordPlayed: not (null or "") } };

    /// <summary>For the first three words.</summary>
    public AssetRef<object>? Medal => PlayedWord ? LeaderboardsUtils.GetScoreImageForIndex(_model!.Index) : null;

    public bool HasMedal => Medal is not null;

    public UserModel? UserModel { get; private set; }

    public bool IsCurrentUser => UserModel?.IsCurrentUser == true;

    /// <summary>
    /// The player himself is "you"; a member who isn't found, or has no display name, gets the text
    /// for unknown users.
    /// </summary>
    public string UserName =>
        IsCurrentUser
            ? LocMain.Text("one_word_you")
            : UserModel?.DisplayName ?? LocMain.Text("one_word_leaderboard_unknown_user");

    /// <summary>
    /// The bare word, without the check on EndTime: with a word but an EndTime of 0 it is returned
    /// here, while PlayedWord is false and so medal and time stay away.
    /// </summary>
    public string WordPlayed => _model?.Item.WordPlayed ?? "";

    /// <summary>
    /// Without a known player there is no style to look up, and null is given.
    /// </summary>
    public CustomTileModel? TileStyle =>
        UserModel is null ? null : ModelRoot.CustomTilesManager.GetShownStyle(game: null, UserModel);

    public int Points => _model?.Item.Score ?? 0;

    /// <summary>What the player took for it, as "1:52".</summary>
    public string Time =>
        PlayedWord && _model is { Item: var word }
            ? $"{TimeSpan.FromSeconds(Math.Max(0, word.EndTime - word.StartTime)):m\\:ss}"
            : "";

    public void OnCellClicked()
    {
        // Neither the own row nor one whose player wasn't found opens a card. The carousel gets
        // this one player only.
        if (UserModel is { IsCurrentUser: false } user)
            ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(
                user.HqxId,
                (PlayerCardModel[])[new(user, "one_word")]
            );
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _model = (OneWordLeaderboardCellModel)data[0]!;
        // Needs _model first, for the id. The result can be null, which the name, the tile style
        // and the click allow for.
        UserModel = ModelRoot.UserManager.FindInSight(new HqxId(_model.Item.Id));
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}

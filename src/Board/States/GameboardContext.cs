using Lexaloo.Common.Conditions;

namespace Lexaloo.Board;

/// <summary>What the board's screen gives the one who decides what it does next.</summary>
/// <param name="CanFollow">Keeps other players' moves away.</param>
/// <param name="TransitionDisabler">What has to be over before the board opens.</param>
/// <param name="WhenStickerShown">One may have come with the opponent's last word.</param>
/// <param name="OpenEndOfGame">Shows the result.</param>
/// <param name="GamesManager">Stores what the player has seen. None where nobody asks for that later.</param>
public sealed record GameboardContext(
    GameboardState GameboardState,
    MultiToggler<FollowDisabler> CanFollow,
    MultiToggler<GameboardEntryDisabler> TransitionDisabler,
    Func<Task> WhenStickerShown,
    Func<DialogController?> OpenEndOfGame,
    IGamesManager? GamesManager,
    IAdsManager? AdsManager,
    ISoundSystem? Sounds
)
{
    /// <summary>For a board that only takes a word: no game is stored, and no result shown.</summary>
    public GameboardContext WithoutGame => this with { OpenEndOfGame = static () => null, GamesManager = null };
}

namespace Lexaloo.Board;

/// <summary>What a board needs on which the opponent plays on this device.</summary>
/// <param name="HasLine">The back end can tell of changes by itself.</param>
/// <param name="Chance">Says how long the opponent thinks.</param>
public sealed record BotBoardTools(
    MovesManager Moves,
    DialogManager Dialogs,
    NavigationManager Navigation,
    IReadOnlyObservable<bool> IsOnline,
    Func<bool> HasLine,
    ITaskDelayProvider Delays,
    Random Chance,
    ExvoManager Experiments
)
{
    public static BotBoardTools Of(ModelRoot root) =>
        new(
            root.MovesManager,
            root.DialogManager,
            root.NavigationManager,
            root.IsOnline,
            () => root.Find<HubletHelper>()?.HasValidSession() == true,
            root.Plenk.Get<ITaskDelayProvider>(),
            new Random(root.Plenk.Get<Random>().Next()),
            root.ExvoManager
        );
}

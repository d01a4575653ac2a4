/*
 * Turns the simulation and the staged tiles into four values: the points of the last move, the
 * points of the staged word, whether its words count, and a sticker. Events only set a flag, and
 * LateStep then computes once, however many events came before it. InitializeInternal stores the
 * state, subscribes and computes at once. The order within UpdateWidgets matters, because the
 * staged widget can switch off that of the last move and also gives a chosen sticker its square.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Decides what floats over the board, and at which squares: points, and whether words count.</summary>
public sealed class BoardWidgetsViewModel
    : ViewModelBase,
        ILateStep,
        IEventSubscriber<GameboardStagedMoveUpdatedEvent>,
        IEventSubscriber<SimulationChangedEvent>
{
    private bool _queueUpdateWidgets;

    public GameboardState? GameboardState { get; private set; }

    public ScoreWidget LastMoveWidget { get; private set; }

    public ScoreWidget StagedMoveWidget { get; private set; }

    public StagedMoveInfoWidget StagedMoveInfoWidget { get; private set; } = StagedMoveInfoWidget.None;

    public StickerWidget StickerWidget { get; private set; } = StickerWidget.None;

    public void OnEvent(GameboardStagedMoveUpdatedEvent eventData) => _queueUpdateWidgets = true;

    public void OnEvent(SimulationChangedEvent eventData) => _queueUpdateWidgets = true;

    void ILateStep.LateStep()
    {
        if (!_queueUpdateWidgets)
            return;
        // Is cleared before the update, so that an event raised during it still leads to another
        // one in a later step.
        _queueUpdateWidgets = false;
        UpdateWidgets();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a state nothing is subscribed here, as UpdateWidgets can't do without one.
        if (!ValidateArguments<GameboardState>(data, out var state))
            return;
        base.InitializeInternal(parent, data);
        GameboardState = state;
        NotifyPropertyChanged(nameof(GameboardState));
        Events.Add<GameboardStagedMoveUpdatedEvent>(this);
        Events.Add<SimulationChangedEvent>(this);
        // The chosen sticker, the mute and the chat setting are all read by FindSticker, so a
        // change of them queues the same update as a move.
        Events.Add<StickersDialogEnd>(() => _queueUpdateWidgets = true);
        Events.Add<ConversationMuteUpdatedEvent>(() => _queueUpdateWidgets = true);
        Events.Add<SettingsUpdatedEvent>(() => _queueUpdateWidgets = true);
        UpdateWidgets();
    }

    private void UpdateWidgets()
    {
        var simulation = GameboardState!.Simulation;
        // Only a turn that laid tiles gets a widget, at the last of its squares. Otherwise the
        // default stands, whose Enabled is false.
        LastMoveWidget = simulation.LastTurnMoveHistory is { PieceMoves: { Count: > 0 } played } last
            ? new(true, GameboardState.GetCoordsOfMove(played)[^1], last.Score, IsStagedMove: false)
            : default;
        var staged = GameboardState.GetStagedMove();
        // The tiles of who resigned are falling.
        if (
            !simulation.IsGameOver
            && !GameboardState.IsWordUnfinished
            && simulation.CheckValidPlacement(staged) == StagedMoveState.ValidPlacement
        )
        {
            // A valid placement does not mean that the words count. Invalid ones still get both
            // widgets, but marked as not valid. The points stand at the last square of the word
            // and the info at its first.
            var word = GameboardState.GetCoordsOfMove(staged);
            var invalid = GameboardState.GetInvalidWords(staged);
            StagedMoveWidget = new(
                true,
                word[^1],
                GameboardState.GetStagedMoveScore(),
                IsStagedMove: true,
                invalid.Count == 0,
                staged.Any(static piece => piece.Tile.Score > piece.Tile.RawScore),
                GameboardState.GetStagedMoveBonus(),
                staged.Any(piece =>
                    simulation.GetBonusTileTypeAtCoord(piece.Coord) == BoardBonusTileType.BoardBonusMysteryTile
                )
            );
            // Words holds the invalid ones if there are any, else the valid ones. With a single
            // invalid word it lists just that one, even if others count.
            StagedMoveInfoWidget = new(
                ModelRoot.WordStrengthManager.IsEnabledInExperiment,
                word[0],
                invalid.Count == 0,
                invalid.Count == 0 ? GameboardState.GetValidWords() : invalid
            );
        }
        else
            (StagedMoveWidget, StagedMoveInfoWidget) = (default, StagedMoveInfoWidget.None);
        // The last move's widget would lie over the new word, or over its points.
        if (
            staged.Any(piece => AreClose(LastMoveWidget.Coord, piece.Coord))
            || (StagedMoveWidget.Enabled && AreClose(LastMoveWidget.Coord, StagedMoveWidget.Coord))
        )
            LastMoveWidget = LastMoveWidget with { Enabled = false };
        // Is announced only after the check for overlap. A last word ending at (7, 7) gives way to
        // a tile at (9, 8), two columns and one row off, but not to one at (10, 7). With no last
        // move the check uses the default square, which does no harm as the widget is disabled
        // already.
        NotifyPropertyChanged(nameof(LastMoveWidget));
        NotifyPropertyChanged(nameof(StagedMoveWidget));
        // Must follow the choice of StagedMoveWidget, whose square and Enabled it reads.
        StickerWidget = FindSticker(staged);
        NotifyPropertyChanged(nameof(StagedMoveInfoWidget));
        NotifyPropertyChanged(nameof(StickerWidget));
    }

    // The points are about two squares wide.
    private static bool AreClose(Coord a, Coord b) => Math.Abs(a.X - b.X) <= 2 && Math.Abs(a.Y - b.Y) <= 1;

    /// <summary>A sticker says something, as a message does.</summary>
    private bool HearsOpponent =>
        ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings)
        && !(
            GameboardState!.Simulation.Game is GameModel { Opponent: { } opponent }
            && ModelRoot.ConversationManager.IsSilenced(opponent)
        );

    /// <summary>That of the staged word, else that of the last one while nothing is staged, or until it has come.</summary>
    private StickerWidget FindSticker(IReadOnlyList<TileMove> staged)
    {
        // A chosen sticker goes before that of the last move. While no tiles lie in a valid
        // placement it shows nowhere, and the older one does not take its place.
        if (ModelRoot.StickersManager.SelectedSticker is { Length: > 0 } chosen)
            return StagedMoveWidget.Enabled
                ? new(true, StagedMoveWidget.Coord, chosen, FromOpponent: false)
                : StickerWidget.None;
        // The player's own sticker needs no permission; the opponent's shows only if HearsOpponent
        // allows it.
        var simulation = GameboardState!.Simulation;
        return
            (staged.Count == 0 || MoveUtils.HasUnSeenOpponentMove(simulation))
            && simulation.LastTurnMoveHistory
                is { StickerIdentifier.Length: > 0, PieceMoves: { Count: > 0 } played } last
            && (last.PlayerIndex == simulation.LocalPlayerIndex || HearsOpponent)
            ? new(
                true,
                GameboardState.GetCoordsOfMove(played)[^1],
                last.StickerIdentifier,
                last.PlayerIndex != simulation.LocalPlayerIndex
            )
            : StickerWidget.None;
    }
}

using System.Collections;
using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>Shows what lay under the tiles of the opponent's word, square by square.</summary>
public sealed class MysteryTileOpponentWidgetViewModel : ViewModelBase, IOpponentMoveView
{
    private const float ShowSeconds = 1.1f;
    private const float PopSeconds = 0.3f;

    [Set, RequireField]
    public Box Tile { get; set; } = null!;

    public IAssetRef<object>? RollIcon { get; private set; }

    public bool IsShown => RollIcon is not null;

    public IEnumerator ShowOpponentsMove()
    {
        if (
            GameboardViewModel.LastActiveGameboard
            is not { Board: { } board, Simulation.LastMoveHistory.MysteryTileResults: { } results }
        )
            yield break;
        foreach (var (square, result) in results)
        {
            RollIcon = ModelRoot
                .VadevIdeveUIManager.Surprises.FirstOrDefault(surprise => surprise.TileType == result)
                ?.IconRef;
            NotifyEverything();
            Tile.Position = board.GetWorldPositionForCoord(square);
            Tile.ScaleTo(0, PopSeconds).From().Ease(Ease.OutBack).On(this);
            ModelRoot.SoundSystem.OnAudioEvent("tilePickUp");
            yield return Wait.Seconds(ShowSeconds);
        }
        RollIcon = null;
        NotifyEverything();
    }

    protected override void HandleModelRootReady() => Initialize();
}

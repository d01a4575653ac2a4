using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The squares of a board, and where they lie. Many that change in one frame are drawn anew once.</summary>
public abstract class BoardViewModelBase : ViewModelBase, ILateStep
{
    /// <summary>Row by row from the upper left.</summary>
    public BoardTileViewModel[] BoardTileViewModels { get; protected set; } = [];

    public bool RebuildBoardTiles { get; private set; }

    public bool RebuildBoardColors { get; private set; }

    /// <summary>The squares are placed in its space.</summary>
    public abstract Box TilesTransform { get; }

    public abstract int SimulationWidth { get; }

    public abstract int SimulationHeight { get; }

    public abstract Vector2 GetLocalPositionForCoord(Coord coord);

    public Vector3 GetWorldPositionForCoord(Coord coord) =>
        TilesTransform.ToWorld(new Vector3(GetLocalPositionForCoord(coord), 0));

    public void BoardTileTypeChanged() => RebuildBoardTiles = true;

    public void BoardTileColorChanged() => RebuildBoardColors = true;

    public virtual void LateStep()
    {
        if (RebuildBoardTiles)
        {
            NotifyPropertyChanged(nameof(RebuildBoardTiles));
            RebuildBoardTiles = false;
        }
        if (RebuildBoardColors)
        {
            NotifyPropertyChanged(nameof(RebuildBoardColors));
            RebuildBoardColors = false;
        }
    }
}

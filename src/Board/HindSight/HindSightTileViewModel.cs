using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>A letter of a word that would have been better.</summary>
public sealed class HindSightTileViewModel : ViewModelBase
{
    private PossibleMove _move = null!;
    private int _index;
    private GameboardTile _tile = null!;

    [Set, RequireField]
    public Group? Canvas { get; set; }

    /// <summary>What the whole word would have scored.</summary>
    [Set, RequireField]
    public Placement? MoveScoreContainer { get; set; }

    /// <summary>Plays as the letter comes.</summary>
    [Set, RequireField]
    public Particles? ParticleVfx { get; set; }

    public string Letter { get; private set; } = "";

    public int Points => _tile.Score;

    /// <summary>Blanks have none.</summary>
    public bool ShouldShowPoints => Points != 0;

    public int MoveScore => _move.Score;

    /// <summary>At the last letter.</summary>
    public bool ShouldShowMoveScore => _index == _move.Word.Length - 1;

    /// <summary>It lies on the board already.</summary>
    public bool IsExistingTile { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _move!, out _index, out _tile!, out bool isExisting))
            return;
        base.InitializeInternal(parent, data);
        IsExistingTile = isExisting;
        Letter = ModelRoot
            .GameboardManager.GameSimulation?.LocLanguage.GetLetterByIndex(_move.Word[_index])
            ?.Text.Trim()
            ?? "";
        NotifyEverything();
    }
}

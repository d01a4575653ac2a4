using System.Collections;
using System.Numerics;

namespace Lexaloo.Events;

/// <summary>A surprise square turns over and over, stops at what it hides, and goes back to its place.</summary>
public sealed class MysteryTileRollingViewModel : DialogViewModelBase
{
    private const int Turns = 12;
    private const float FirstTurnSeconds = 0.06f;
    private const float ResultSeconds = 1.7f;
    private const float FlySeconds = 0.45f;

    /// <summary>Of a square, when the tile gets there.</summary>
    private const float Small = 0.18f;

    private ProtoMysteryTileInfoConfig _result = null!;
    private Vector3 _square;
    private Routine? _rolling;

    [Set, RequireField]
    public Camera Camera { get; set; } = null!;

    /// <summary>Grows when the result is there, and goes back to its square.</summary>
    [Set, RequireField]
    public Box Tile { get; set; } = null!;

    public IAssetRef<object>? RollIcon { get; private set; }

    public string LocPackage => _result.LocPackage;

    public string TitleKey => _result.Title ?? "";

    public string Description => SurpriseTexts.Describe(_result, ModelRoot);

    public bool IsRevealed { get; private set; }

    public bool IsBack { get; private set; }

    public bool SaysWhat => IsRevealed && !IsBack;

    /// <summary>Whoever has seen enough of it goes on.</summary>
    public void OnSkipClicked()
    {
        IraTaxonomy.TrackTapToSkipPressed(
            "mystery_tile",
            type: null,
            ModelRoot.GameboardManager.GameSimulation?.Game as GameModel
        );
        if (IsRevealed)
            FlyBack();
        else
            Reveal();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _result, out _square))
            return;
        base.InitializeInternal(parent, data);
        _rolling = StartRoutine(Roll());
    }

    private IEnumerator Roll()
    {
        var all = ModelRoot.VadevIdeveUIManager;
        var icons = (all.MovesLeft == 0 ? all.SurprisesOfLastMove : all.Surprises)
            .Select(static surprise => surprise.IconRef)
            .ToArray();
        for (var turn = 0; turn < Turns; turn++)
        {
            RollIcon = icons[turn * 4 % icons.Length];
            NotifyPropertyChanged(nameof(RollIcon));
            ModelRoot.SoundSystem.OnAudioEvent("tilePickUp");
            // It slows down.
            yield return Wait.Seconds(FirstTurnSeconds * (1 + turn * 0.2f));
        }
        Reveal();
    }

    private void Reveal()
    {
        StopRoutine(_rolling);
        (IsRevealed, RollIcon) = (true, _result.IconRef);
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("bonusWord");
        _ = new Sequence().Append(Tile.ScaleTo(1.25f, 0.12f)).Append(Tile.ScaleTo(1, 0.2f).Ease(Ease.OutBack));
        _rolling = StartRoutine(FlyBackLater());
    }

    private IEnumerator FlyBackLater()
    {
        yield return Wait.Seconds(ResultSeconds);
        FlyBack();
    }

    private void FlyBack()
    {
        StopRoutine(_rolling);
        if (IsBack)
            return;
        IsBack = true;
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("dooberWhoosh01");
        _ = new Sequence()
            .Insert(0, Tile.MoveTo(Camera.ToWorld(_square), FlySeconds).Ease(Ease.InOutQuad))
            .Insert(0, Tile.ScaleTo(Small, FlySeconds).Ease(Ease.InQuad))
            .On(this)
            .WhenComplete(Close);
    }
}

/*
 * Runs the boost button and the animation that follows a boost. A tap uses or buys one through
 * TileBoostManager, and Fly starts only if it was really used; boosts for wins in a row reach Fly
 * through StreakBoostedEvent. Fly sends the star to the board and calls Shine for each newly
 * boosted tile, which adds a ray to the same sequence. One flight exists at a time: killing it
 * runs HideStar, which removes its rays.
 */
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>
/// Makes some tiles count more: a star rises from it, and its rays meet them. Wins in a row do the same without it, and the
/// star grows over the board.
/// </summary>
public sealed class TileBoostButtonViewModel : PowerupButtonBaseViewModel
{
    /// <summary>
    /// A ray spends half of this growing and half thinning out; the star takes all of it to shrink.
    /// </summary>
    private const float RaySeconds = 0.3f;

    private readonly List<SceneObject> _rays = [];
    private Sequence? _flight;

    /// <summary>Leaves the button.</summary>
    [Set, RequireField]
    public Placement? Star { get; set; }

    /// <summary>Is copied for each tile. It grows from its lower end.</summary>
    [Set, RequireField]
    public Box? Ray { get; set; }

    public override bool IsEnabled => Manager.IsUsable;

    public override string UnavailableKey => Manager.IsUsed ? "gb_tile_boost_used" : base.UnavailableKey;

    /// <summary>
    /// A new dictionary is filled, so the one from the base isn't changed.
    /// </summary>
    public override IReadOnlyDictionary<string, object?> HintReplacements =>
        new Dictionary<string, object?>(base.HintReplacements)
        {
            ["points"] = Manager.Points,
            ["count"] = Manager.TileCount,
        };

    protected override string FtueKey => "tile_boost_powerup_ftue";

    protected override HelperUIManager UIManager => Manager;

    protected override PowerupType PowerupType => PowerupType.Tileboost;

    private static TileBoostManager Manager => ModelRoot.TileBoostManager;

    protected override void HandleTap() => Boost().DoNotAwait(Log<TileBoostButtonViewModel>.Instance);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Some ladders have none.
        Object.Active = Manager.Points > 0;
        // The manager dispatches this after it has boosted the tiles, so Fly finds their new
        // state.
        Events.Add<StreakBoostedEvent>(() => Fly(isFromButton: false));
    }

    protected override void OnDestroyed()
    {
        _flight?.Kill();
        base.OnDestroyed();
    }

    private async Task Boost()
    {
        if (await Use(Manager.UseOrBuy) == PowerupUse.Used)
            Fly(isFromButton: true);
    }

    private void Fly(bool isFromButton)
    {
        // Without a rack or board only the animation is left out; the boost itself stands.
        if (ParentViewModel is not GameboardViewModel { TileRackViewModel: { } rack, Board: { } board })
            return;
        // This must come before the star is set up, since HideStar would switch off a star that
        // has just been shown.
        _flight?.Kill();
        var goal = board.BoardContainer.Position;
        Star!.LocalPosition = Vector3.Zero;
        Star.LocalScale = Vector3.One;
        // For wins in a row the star is already at its goal, so the move has no distance and only
        // the growth is seen.
        if (!isFromButton)
            (Star.Position, Star.LocalScale) = (goal, Vector3.Zero);
        Star.Object.Active = true;
        _flight = new Sequence()
            .Append(Star.MoveTo(goal, TileViewModel.StarSeconds).Ease(Ease.OutQuart))
            .Join(Star.ScaleTo(3, TileViewModel.StarSeconds).Ease(Ease.OutQuart));
        // Others may have been boosted before in this turn.
        var action = isFromButton ? TileAction.TileBoostPowerup : TileAction.TileBoostStreaks;
        foreach (var tile in GameboardState!.Tiles.Select(static tile => tile.Value))
            if (tile is { BoostIndex: { } index, RackPosition: { } slot } && tile.LastAction == action)
                Shine(
                    rack.RackTiles!.ToWorld(new(rack.GetSlotPosition(slot), 0)),
                    goal,
                    TileViewModel.GetBoostStart(index)
                );
        _flight.Append(Star.ScaleTo(0, RaySeconds).Ease(Ease.InQuad)).WhenKilled(HideStar);
    }

    private void Shine(Vector3 tile, Vector3 star, float at)
    {
        // Clones share the parent of Ray, so both ends are converted into that parent's
        // coordinates before length and angle are taken.
        var ray = Ray!.Object.Clone(Ray.Object.Parent);
        _rays.Add(ray);
        var box = (Box)ray.Place;
        var parent = box.Object.Parent!.Place;
        var (from, to) = (parent.ToLocal(star), parent.ToLocal(tile));
        var way = to - from;
        box.LocalPosition = from;
        box.SetSize(1, way.Length());
        // An unturned ray points up, while Atan2 measures from the right, hence the 90 degrees
        // less. A way of (0, 5) gives 90 - 90 = 0, and (5, 0) gives -90, which points right.
        box.LocalEuler = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) - 90);
        box.LocalScale = new(1, 0, 1);
        // With a start at 0.5 the ray appears at 0.5, has its full length at 0.65 and no width at
        // 0.8.
        _flight!
            .CallAt(at, () => ray.Active = true)
            .Insert(at, box.ScaleTo(Axis.Y, 1, RaySeconds / 2).Ease(Ease.OutQuad))
            .Insert(at + RaySeconds / 2, box.ScaleTo(Axis.X, 0, RaySeconds / 2).Ease(Ease.InQuad));
    }

    private void HideStar()
    {
        foreach (var ray in _rays)
            ray.Destroy();
        // Without this the next flight would destroy the same clones again.
        _rays.Clear();
        Star!.Object.Active = false;
    }
}

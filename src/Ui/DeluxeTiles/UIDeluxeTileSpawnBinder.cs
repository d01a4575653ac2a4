/*
 * Puts a spawned model in place of the flat picture and switches on the effects that belong to the
 * tile's state. AdditionalSpawnChecks says whether a new model is needed, PreSpawnAttempt clears
 * the old one away, and ApplyPostSpawnModifications takes over the new one. IsFlat and
 * UpdateAnimationState are set from outside and meet in UpdateAllEffects, which needs a tile;
 * IsFlat is kept until there is one.
 */
using System.Collections;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows the moving tile of a style in place of its flat picture, and what it does.</summary>
public sealed class UIDeluxeTileSpawnBinder : UIPrefabSpawnBinderBase
{
    // What a tile drags behind it comes to an end by itself.
    private const float SecondsAfterDrag = 1;

    private DeluxeTilesPrefabData? _tile;
    private IAssetRef<SceneObject>? _spawnedPrefabRef;
    private DeluxeTileAnimationState _animationState;
    private Routine? _delayedDisable;

    public UIDeluxeTileSpawnBinder()
    {
        AllowMultipleSpawns = true;
        AllowStatePropertyToOverridePrefab = true;
        BindOnNoStateChange = true;
        OnlyBindWhenActive = true;
        ShouldInitSpawnedViewModel = false;
    }

    /// <summary>Shows whenever the moving tile doesn't.</summary>
    [Set, RequireField]
    public Graphic? FlatTile { get; set; }

    [Set]
    public bool ResetContentOnDisable { get; set; }

    /// <summary>Only the flat tile shows, such as in a pool or behind another screen.</summary>
    public bool IsFlat
    {
        get;
        set
        {
            field = value;
            if (_tile is not null)
                UpdateAllEffects();
        }
    }

    public void UpdateAnimationState(DeluxeTileAnimationState state)
    {
        // A repeated state leaves a running delay alone.
        if (state == _animationState)
            return;
        if (_tile is null)
        {
            // A new tile is idle anyway.
            if (state != DeluxeTileAnimationState.Idle)
                _animationState = state;
            return;
        }
        var wasDragged = _animationState == DeluxeTileAnimationState.Drag;
        _animationState = state;
        StopRoutine(_delayedDisable);
        // Only going straight from Drag to Idle waits, with the drag effect still on. From Drag to
        // Drop the change shows at once, and so does Idle after that.
        if (wasDragged && state == DeluxeTileAnimationState.Idle)
            _delayedDisable = StartRoutine(UpdateEffectsLater());
        else
            UpdateAllEffects();
    }

    protected override void OnStateChanged(object stateObject)
    {
        if (IsOn)
            base.OnStateChanged(stateObject);
    }

    /// <summary>
    /// Prefabs are compared by path, so another reference to the same one spawns nothing. If none
    /// is wanted, the present tile stays.
    /// </summary>
    protected override bool AdditionalSpawnChecks() =>
        _tile is null || PrefabToSpawnRef is { } wanted && wanted.Path != _spawnedPrefabRef?.Path;

    protected override SceneObject? PreSpawnAttempt()
    {
        // The old tile must go while _tile still points to it, as the next one takes its place
        // there.
        ResetContent();
        return null;
    }

    protected override void ApplyPostSpawnModifications(SceneObject anchor)
    {
        _spawnedPrefabRef = PrefabToSpawnRef;
        var spawned = SpawnedInstance!;
        GameHelper.SetLayerRecursively(spawned, anchor.Layer);
        if (spawned.Get<DeluxeTilesPrefabData>() is not { } tile)
        {
            Log<UIDeluxeTileSpawnBinder>.Error("{0} is no moving tile", spawned.Name);
            return;
        }
        _tile = tile;
        if (_animationState == DeluxeTileAnimationState.None)
            _animationState = DeluxeTileAnimationState.Idle;
        // Starts switched off, so that UpdateAllEffects sees a change. If the model were already
        // on, Update3DModelActiveStatus would return early, and neither start the animator nor
        // hide the flat tile.
        tile.Model3DContainer!.Active = false;
        UpdateAllEffects();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (ResetContentOnDisable)
            ResetContent();
    }

    protected override void OnDestroyed()
    {
        ResetContent();
        base.OnDestroyed();
    }

    private void ResetContent()
    {
        if (_tile is null)
            return;
        StopRoutine(_delayedDisable);
        // The tile may already be gone, and then only the fields are cleared.
        if (_tile.IsAlive())
            _tile.Object.Destroy();
        (_tile, _spawnedPrefabRef, _animationState) = (null, null, DeluxeTileAnimationState.None);
        // The flat tile may have been made transparent for the model, and would stay so.
        ShowFlatTile(true);
    }

    private IEnumerator UpdateEffectsLater()
    {
        yield return Wait.Seconds(SecondsAfterDrag);
        UpdateAllEffects();
    }

    private void UpdateAllEffects()
    {
        Update3DModelActiveStatus(_animationState != DeluxeTileAnimationState.Meld && !IsFlat);
        // Being flat turns all four effects off but keeps _animationState, so the same state shows
        // again afterwards.
        var state = IsFlat ? DeluxeTileAnimationState.None : _animationState;
        _tile!.IdleVfx!.Active = state == DeluxeTileAnimationState.Idle;
        _tile.DragVfx!.Active = state == DeluxeTileAnimationState.Drag;
        _tile.DropVfx!.Active = state == DeluxeTileAnimationState.Drop;
        _tile.MeldVfx!.Active = state == DeluxeTileAnimationState.Meld;
    }

    private void Update3DModelActiveStatus(bool isActive)
    {
        if (_tile?.Model3DContainer is not { } model || model.Active == isActive)
            return;
        var helper = model.Get<DeluxeTilesAnimationHelper>();
        // The animator is told while the model is on: before it goes off, and after it has come
        // on.
        if (!isActive)
            helper?.UpdateAnimatorStatus(false);
        model.Active = isActive;
        if (isActive)
            helper?.UpdateAnimatorStatus(true);
        ShowFlatTile(!isActive);
    }

    // The flat tile stays where it can be touched.
    private void ShowFlatTile(bool isShown) => FlatTile!.Color = FlatTile.Color.WithAlpha(isShown ? 1f : 0f);
}

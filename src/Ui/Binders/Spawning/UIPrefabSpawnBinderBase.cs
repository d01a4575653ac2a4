using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes an instance of a template when its state says so, and loads the template first where it must.</summary>
public abstract class UIPrefabSpawnBinderBase : UIStateBinderBase
{
    private AssetLoadHandler<SceneObject>? _prefabLoadHandler;
    private Routine? _bindActionRoutine;

    // Until it is spawned.
    private object? _wantedState;

    /// <summary>The address of a template that is loaded only when it is needed.</summary>
    [Set]
    public string PrefabName { get; set; } = "";

    /// <summary>One that is loaded together with this one. A resolver on it may choose others.</summary>
    [Set]
    public SceneObject? PrefabToSpawn { get; set; }

    /// <summary>What the instance is put below; without it, the binder's own object.</summary>
    [Set]
    public Placement? SpawnAnchor { get; set; }

    [Set]
    public bool AllowMultipleSpawns { get; set; }

    /// <summary>The state is a template, or names one.</summary>
    [Set]
    public bool AllowStatePropertyToOverridePrefab { get; set; }

    /// <summary>Gets the instance.</summary>
    [Set, BindableProperty(BindableMember.Function, typeof(SceneObject))]
    public string CallAfterPrefabSpawned { get; set; } = "";

    [Set]
    public bool ShouldInitSpawnedViewModel { get; set; } = true;

    /// <summary>Their values, in this order, are the data of the instance's view model.</summary>
    [Set]
    public PropertyIndexPair[] ViewModelBindProperties { get; set; } = [];

    protected IAssetRef<SceneObject>? PrefabToSpawnRef { get; private set; }

    protected SceneObject? SpawnedInstance { get; private set; }

    protected bool DidSpawnPrefab { get; private set; }

    protected bool CanSpawnPrefab => (!DidSpawnPrefab || AllowMultipleSpawns) && AdditionalSpawnChecks();

    protected void CancelBindAction()
    {
        StopRoutine(_bindActionRoutine);
        (_bindActionRoutine, _wantedState) = (null, null);
    }

    protected override object? GetDefaultState() => PrefabName == "" ? PrefabToSpawn : PrefabName;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // The object was hidden before the template was there.
        if (_wantedState is { } state && _bindActionRoutine is null or { IsOver: true })
            Start(state);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _prefabLoadHandler?.Release();
    }

    protected override void OnStateChanged(object stateObject)
    {
        if (AllowStatePropertyToOverridePrefab)
            TakePrefab(stateObject);
        if (PrefabToSpawnRef.IsNullOrEmpty() && PrefabName != "")
            PrefabToSpawnRef = new AssetRef<SceneObject>(PrefabName);
        if (PrefabToSpawn is null && PrefabToSpawnRef.IsNullOrEmpty())
            return;
        CancelBindAction();
        _wantedState = stateObject;
        if (Object.IsActive)
            Start(stateObject);
    }

    /// <summary>What happens with a new state; the first step at once.</summary>
    protected virtual IEnumerator<object?> DoBinderActionRoutine(object stateObject)
    {
        while (MustWait)
            yield return Wait.Frame;
        if (!CanSpawnPrefab)
            yield break;
        SpawnedInstance = PreSpawnAttempt();
        if (SpawnedInstance is null)
        {
            if (PrefabToSpawn is null)
            {
                var load = _prefabLoadHandler ??= new();
                load.LoadAsync(PrefabToSpawnRef!);
                while (!load.IsLoaded || MustWait)
                    yield return Wait.Frame;
                PrefabToSpawn = load.Result;
                // Another one may have come meanwhile.
                if (!CanSpawnPrefab)
                    yield break;
            }
            Spawn(Resolve(PrefabToSpawn));
        }
        if (SpawnedInstance is not { } spawned)
            yield break;
        InitSpawnedViewModel(spawned);
        NotifyPrefabSpawned(spawned);
    }

    /// <summary>Whether there may be one now.</summary>
    protected virtual bool AdditionalSpawnChecks() => true;

    /// <summary>Whether its moment is still to come.</summary>
    protected virtual bool MustWait => false;

    /// <returns>An instance to take in place of a new one.</returns>
    protected virtual SceneObject? PreSpawnAttempt() => null;

    protected virtual void ApplyPostSpawnModifications(SceneObject anchor) { }

    protected virtual void NotifyPrefabSpawned(SceneObject spawnedInstance) =>
        SafeInvokeFunction(CallAfterPrefabSpawned, spawnedInstance);

    private void Start(object state) => _bindActionRoutine = StartRoutine(Run(state));

    private IEnumerator<object?> Run(object state)
    {
        var action = DoBinderActionRoutine(state);
        while (action.MoveNext())
            yield return action.Current;
        _wantedState = null;
    }

    private void TakePrefab(object state)
    {
        (PrefabToSpawnRef, PrefabName, PrefabToSpawn) = state switch
        {
            IAssetRef<SceneObject> reference => (reference, reference.Path ?? "", null),
            SceneObject template => (PrefabToSpawnRef, PrefabName, template),
            ProtoPrefab row => (null, row.PrefabPath ?? "", null),
            _ => (null, TextOf(state), null),
        };
    }

    private SceneObject? Resolve(SceneObject? template) =>
        template?.Get<IPrefabResolver<ViewModelBase>>() is { } resolver
            ? resolver
                .Resolve(StateProperty.IsBound ? GetPropertyValue<object>(StateProperty.PropertyName) : null)
                ?.Object
            : template;

    private void Spawn(SceneObject? template)
    {
        var anchor = (SpawnAnchor ?? Place).Object;
        if (template is null)
        {
            Log<UIPrefabSpawnBinderBase>.Error("{0} has no template {1} to spawn", TraceSource, PrefabToSpawnRef);
            return;
        }
        SpawnedInstance = GameHelper.AddChild(anchor, template, inheritLayer: false);
        ApplyPostSpawnModifications(anchor);
        DidSpawnPrefab = true;
    }

    private void InitSpawnedViewModel(SceneObject spawned)
    {
        if (!ShouldInitSpawnedViewModel)
            return;
        if (spawned.Get<ViewModelBase>() is { } viewModel)
            viewModel.Initialize(HostViewModel, GetBindPropertyValues(ViewModelBindProperties));
        else
            Log<UIPrefabSpawnBinderBase>.Error("{0} spawned {1}, which has no view model", TraceSource, spawned.Name);
    }
}

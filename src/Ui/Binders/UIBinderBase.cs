using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Connects one part of a view with the nearest view model above it. It binds at the events that it is told, once the
/// managers are there and the view model is initialised, and hears of each change of the view model by name.
/// </summary>
public abstract partial class UIBinderBase : Component
{
    private string[]? _boundNames;
    private DelayedBind? _watcherOnEnable;
    private DelayedBind? _watcherOnStart;

    /// <summary>Found by itself, unless a template names another one.</summary>
    [Set]
    public ViewModelBase? HostViewModel
    {
        get => field.OrNull();
        set;
    }

    /// <summary>The class of the wanted view model, where the nearest one isn't meant.</summary>
    [Set]
    public string HostTypeAssemblyName { get; set; } = "";

    [Set]
    public bool RequireVMToBind { get; set; } = true;

    [Set]
    public BindEvents BindEvents { get; set; }

    /// <summary>Changes don't count while it is off; else a hidden view keeps up to date.</summary>
    [Set]
    public bool OnlyBindWhenActive { get; set; }

    /// <summary>The managers, by name; none before they are made.</summary>
    protected static ModelRoot? ModelRoot => ModelRoot.Instance;

    /// <summary>Binds now, if there is a view model or none is needed. An error is logged, and nobody else suffers.</summary>
    public virtual void ForceBind()
    {
        if (RequireVMToBind && HostViewModel is null)
            return;
        try
        {
            OnBind();
        }
        catch (Exception error)
        {
            Log<UIBinderBase>.Error(error, "{0} could not bind, gameObject={1}", GetType().Name, TraceSource);
        }
    }

    /// <summary>The player did something here; never waits for anything.</summary>
    public virtual void OnGesture()
    {
        if (When.HasFlag(BindEvents.Gesture) && IsReady)
            ForceBind();
    }

    /// <summary>Where it is, for the log.</summary>
    protected string TraceSource => GameHelper.TraceSource(Object);

    /// <summary>Reads the view model and shows what it says.</summary>
    protected abstract void OnBind();

    /// <summary>
    /// Comes for every change of the view model. Without a way of its own, a binder binds when one of its settings names
    /// the property.
    /// </summary>
    protected virtual void HandlePropertyChanged(object sender, string propertyName)
    {
        _boundNames ??= BoundProperties.Of(this);
        if (propertyName == ViewModelBase.Everything ? _boundNames.Length > 0 : _boundNames.Contains(propertyName))
            OnBind();
    }

    /// <summary>Whether a change concerns a property, alone or with all others.</summary>
    protected internal static bool IsAbout(string changed, string? propertyName) =>
        !string.IsNullOrEmpty(propertyName) && (changed == propertyName || changed == ViewModelBase.Everything);

    protected override void OnCreated()
    {
        if (HostViewModel is { } given && !IsAtOrAbove(given.Object))
            Log<UIBinderBase>.Error(
                "{0} can't set to the {1} View Model, because they do not exist in a direct line up in the hierarchy path:{2}",
                given.Name,
                Name,
                TraceSource
            );
        HostViewModel ??= FindHost(this);
        HostViewModel?.PropertyChanged += HearPropertyChanged;
    }

    protected override void OnEnabled()
    {
        if (When.HasFlag(BindEvents.OnEnable))
            BindWhenReady(ref _watcherOnEnable);
    }

    protected override void OnStarted()
    {
        // The view model may have come after the binder.
        if (HostViewModel is null && (HostViewModel = FindHost(this)) is { } late)
            late.PropertyChanged += HearPropertyChanged;
        if (When.HasFlag(BindEvents.Start) && !IsBound)
            BindWhenReady(ref _watcherOnStart);
    }

    protected override void OnDestroyed()
    {
        HostViewModel?.PropertyChanged -= HearPropertyChanged;
        _watcherOnEnable?.Dispose();
        _watcherOnStart?.Dispose();
    }

    protected override void OnEdited()
    {
        _boundNames = null;
        ForceBind();
    }

    /// <summary>False for a binder that shows something without being told when.</summary>
    protected internal virtual bool NeedsBindEvents => true;

    /// <summary>The nearest view model above a binder, of the class that it names if there is such.</summary>
    internal static ViewModelBase? FindHost(UIBinderBase binder)
    {
        var name = binder.HostTypeAssemblyName;
        var wanted = (name == "" ? null : TypeIndex.Find(name, typeof(ViewModelBase))) ?? typeof(ViewModelBase);
        for (var at = binder.Object; at is not null; at = at.Parent)
        {
            if (at.Get(wanted) is ViewModelBase found)
                return found;
        }
        return null;
    }

    /// <summary>What its view model has told of shows already, and would only be made once more.</summary>
    private protected virtual bool IsBound => false;

    private BindEvents When => BindEvents == BindEvents.None && NeedsBindEvents ? BindEvents.Start : BindEvents;

    private bool IsReady => ModelRoot is not null && HostViewModel is null or { IsInitializedOrInitializing: true };

    private bool IsAtOrAbove(SceneObject item)
    {
        var at = Object;
        while (at is not null && at != item)
            at = at.Parent;
        return at is not null;
    }

    private void BindWhenReady(ref DelayedBind? watcher)
    {
        watcher?.Dispose();
        if (IsReady)
            ForceBind();
        else
            watcher = new DelayedBind(this, ModelRoot.WhenMade);
    }

    private void HearPropertyChanged(object sender, string propertyName)
    {
        if (!OnlyBindWhenActive || IsOn)
            HandlePropertyChanged(sender, propertyName);
    }
}

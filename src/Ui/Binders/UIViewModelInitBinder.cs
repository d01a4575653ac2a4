/*
 * Collects the values of BindProperties from the host view model and hands them to the Initialize
 * of each target. Without bind events it acts when the host reports a change of a property that
 * its settings name, as the base then calls OnBind. ProblemOfSettings runs before any target is
 * touched, so a single wrong target keeps all of them from being initialised.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Initialises view models further down with values of the one above.</summary>
public sealed class UIViewModelInitBinder : UIBinderBase
{
    /// <summary>Their values, in this order, are the data.</summary>
    [Set, RequireField]
    public PropertyIndexPair[] BindProperties { get; set; } = [];

    /// <summary>On this object or below it.</summary>
    [Set, RequireField]
    public ViewModelBase[] TargetViewModels { get; set; } = [];

    /// <summary>Else each is initialised once.</summary>
    [Set]
    public bool AllowTargetReinitialization { get; set; }

    /// <summary>The view model may tell when its values are there.</summary>
    protected internal override bool NeedsBindEvents => false;

    public bool HasViewModelInTargets(ViewModelBase viewModel) => TargetViewModels.Contains(viewModel);

    protected override void OnReset() => TargetViewModels = [.. Object.GetAll<ViewModelBase>()];

    protected override void OnBind()
    {
        if (ProblemOfSettings() is { } problem)
        {
            Log<UIViewModelInitBinder>.Error(problem, TraceSource);
            return;
        }
        // Read once, so all targets get the same array.
        var data = GetBindPropertyValues(BindProperties);
        foreach (var target in TargetViewModels)
        {
            // Empty or destroyed entries are passed over. Without AllowTargetReinitialization,
            // later changes of the values don't reach a target that is initialised already.
            if (target.IsAlive() && (!target.IsInitialized || AllowTargetReinitialization))
                target.Initialize(HostViewModel, data);
        }
    }

    /// <summary>
    /// Gives the first problem as a log text, whose {0} OnBind fills with the place, or null if
    /// there is none.
    /// </summary>
    private string? ProblemOfSettings()
    {
        if (TargetViewModels.Length == 0)
            return "DidPassErrorCheck encountered invalid target view models on gameObject={0}, specify the view models to target";
        if (HostViewModel is { } host && HasViewModelInTargets(host))
            return "DidPassErrorCheck detected we are trying to target our own host view model rather than another view model in the hierarchy of gameObject={0}";
        if (
            Array.FindAll(TargetViewModels, target => target.IsAlive() && !IsBelow(target.Object)) is
            { Length: > 0 } outside
        )
        {
            // Each one is named in the log here, because the returned text tells only of this
            // object.
            foreach (var target in outside)
                Log<UIViewModelInitBinder>.Error(
                    "IsTargetOutsideOfOurHierarchy detected target view model={0} on gameObject={1} is not a child of gameObject={2}",
                    target.GetType().Name,
                    GameHelper.TraceSource(target.Object),
                    TraceSource
                );
            return "DidPassErrorCheck found we are targeting view models outside the hierarchy of gameObject={0}, targets are limited to this object's children only, see earlier logs for details";
        }
        return BindProperties.Length > 0
            ? null
            : "DidPassErrorCheck encountered invalid bind properties, specify them or remove this component, gameObject={0}";
    }

    /// <summary>
    /// Walks up from the item until it meets this object or runs out of parents. The object itself
    /// counts as below, null doesn't.
    /// </summary>
    private bool IsBelow(SceneObject? item)
    {
        while (item is not null && item != Object)
            item = item.Parent;
        return item is not null;
    }
}

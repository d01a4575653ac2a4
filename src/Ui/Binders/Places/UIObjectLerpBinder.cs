using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Moves its object to the place that a number chooses.</summary>
public sealed class UIObjectLerpBinder : UIBinderBase
{
    private ObjectLerpController? _target;

    [Set, Gives(typeof(int))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set, Gives(typeof(float))]
    public PropertyIndexPair LerpTimeProperty { get; set; }

    [Set, Gives(typeof(bool))]
    public PropertyIndexPair SuppressPreStartCallbacksProperty { get; set; }

    [Set, Gives(typeof(bool))]
    public PropertyIndexPair SuppressEndCallbacksProperty { get; set; }

    [Set, Gives(typeof(bool))]
    public PropertyIndexPair SnapProperty { get; set; }

    [Set]
    public bool SuppressInvalidIndexError { get; set; }

    protected override void OnBind()
    {
        if (!BindProperty.IsBound || FindTarget() is not { } target)
            return;
        var index = GetPropertyValue<int>(BindProperty);
        if (index >= 0)
            target.MoveObject(index);
        else if (!SuppressInvalidIndexError)
            Log<UIObjectLerpBinder>.Error(
                "OnBind called with invalid index: {0}, target: {1}, property: {2}",
                index,
                target.Name,
                BindProperty.PropertyName
            );
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (BindProperty.Is(propertyName))
            OnBind();
        if (LerpTimeProperty.Is(propertyName))
            FindTarget()?.SetLerpTime(GetPropertyValue<float>(LerpTimeProperty));
        if (SuppressPreStartCallbacksProperty.Is(propertyName))
            FindTarget()?.SuppressPreStartCallbacks(GetPropertyValue<bool>(SuppressPreStartCallbacksProperty));
        if (SuppressEndCallbacksProperty.Is(propertyName))
            FindTarget()?.SuppressEndCallbacks(GetPropertyValue<bool>(SuppressEndCallbacksProperty));
        if (SnapProperty.Is(propertyName))
            FindTarget()?.SetSnapToEnd(GetPropertyValue<bool>(SnapProperty));
    }

    private ObjectLerpController? FindTarget()
    {
        _target = _target.OrNull() ?? Object.Get<ObjectLerpController>();
        if (_target is null)
            Log<UIObjectLerpBinder>.Error(
                "Could not find ObjectLerpController component on gameObject={0}",
                TraceSource
            );
        return _target;
    }
}

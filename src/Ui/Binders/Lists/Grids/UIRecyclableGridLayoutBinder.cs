using System.Collections;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a list of the view model in a grid.</summary>
public sealed class UIRecyclableGridLayoutBinder : UICollectionBinderBase
{
    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public RecyclableGridLayout? RecyclableGridLayout { get; set; }

    /// <summary>The cell's view model gets the place of its entry too.</summary>
    [Set]
    public bool PassIndexToInitialize { get; set; }

    protected override void OnBind()
    {
        if (Object.IsActive)
            base.OnBind();
    }

    protected override void Rebuild()
    {
        RecyclableGridLayout ??= Object.Get<RecyclableGridLayout>();
        var items = GetPropertyValue<IEnumerable>(BindProperty) ?? Array.Empty<object>();
        RecyclableGridLayout?.AddObjects([.. items.Cast<object?>()], InitializeObject);
    }

    private void InitializeObject(SceneObject addedObject, object? data, int index) =>
        addedObject.Get<ViewModelBase>()?.Initialize(HostViewModel, PassIndexToInitialize ? [data, index] : [data]);
}

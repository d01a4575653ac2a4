using System.Numerics;

namespace Lexaloo.People;

/// <summary>A part of a page. It says once that it has all that it shows.</summary>
public abstract class CommsCenterModuleViewModel<T> : ViewModelBase
    where T : CommsModuleBaseModel
{
    private bool _isReady;

    protected T Module { get; private set; } = null!;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Module = (T)data[0]!;
        base.InitializeInternal(parent, data);
        // What the player may move stands where the page wants it.
        Place.LocalPosition += new Vector3(Module.TranslateX ?? 0, Module.TranslateY ?? 0, 0);
        Show();
    }

    protected abstract void Show();

    protected void TellReady()
    {
        if (!_isReady)
            GameEventBus.Instance.Dispatch(CommsCenterScreenModuleLoadedEvent.Instance);
        _isReady = true;
    }
}

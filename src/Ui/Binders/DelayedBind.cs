using Brisko.ObservableFramework;
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Binds once, as soon as the managers are there and, after that, the view model is initialised.</summary>
internal sealed class DelayedBind : IDisposable
{
    private readonly UIBinderBase _binder;
    private readonly OneShotCallbackWhenAssigned<ModelRoot?> _root;
    private OneShotCallbackWhenTrue? _initialized;

    public DelayedBind(UIBinderBase binder, IReadOnlyObservable<ModelRoot?> whenMade)
    {
        _binder = binder;
        _root = new(whenMade, static root => root is not null, WaitForViewModel);
    }

    public void Dispose()
    {
        _root.Dispose();
        _initialized?.Dispose();
    }

    private void WaitForViewModel()
    {
        if (_binder.HostViewModel is { IsInitialized: false } host)
            _initialized = new(host.Initialized, _binder.ForceBind);
        else
            _binder.ForceBind();
    }
}

using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>Binds a binder again whenever the theme of its feature changes.</summary>
internal sealed class ThemeWatch : IEventSubscriber<ThemeUpdatedEvent>, IDisposable
{
    private readonly UIBinderBase _binder;
    private readonly Func<ThemedFeature> _feature;
    private EventHandle<ThemeUpdatedEvent>? _themeUpdated;

    public ThemeWatch(UIBinderBase binder, Func<ThemedFeature> feature)
    {
        (_binder, _feature) = (binder, feature);
        GameEventBus.Instance.Subscribe(this, ref _themeUpdated);
    }

    public void OnEvent(ThemeUpdatedEvent eventData)
    {
        if (eventData.ThemedFeature == _feature())
            _binder.ForceBind();
    }

    public void Dispose() => GameEventBus.Instance.Unsubscribe(ref _themeUpdated);
}

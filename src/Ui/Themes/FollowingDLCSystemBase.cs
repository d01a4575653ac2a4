using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>Looks for themes to fetch whenever the game tells of a change that may have brought new ones.</summary>
public abstract class FollowingDLCSystemBase<TChange> : EventDLCSystemBase, IDisposable, IEventSubscriber<TChange>
    where TChange : class, IEvent
{
    private readonly EventSubscriptions _events = new();

    protected FollowingDLCSystemBase(ThemedAssetService themes)
        : base(themes) => _events.Add<TChange>(this);

    protected virtual bool IsThemeMissing => GetCoreAssetGroupLabels().Any(label => !IsLabelReady(label));

    public void OnEvent(TChange eventData)
    {
        if (IsThemeMissing)
            BackgroundRefreshBatch();
    }

    public void Dispose() => _events.End();
}

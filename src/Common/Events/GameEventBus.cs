using Brisko.EventBus.Interfaces;
using Brisko.Singleton;

namespace Lexaloo.Common.Events;

/// <summary>The one bus of the app, which start-up installs before anything uses it.</summary>
public static class GameEventBus
{
    public static IEventBus Instance
    {
        get => Singleton<IEventBus>.Instance;
        set => Singleton<IEventBus>.Instance = value;
    }
}

using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.EngineUtil;

/// <summary>The classes of this layer that the kit asks for by name. Start-up registers them before anything logs.</summary>
public static class EngineTypes
{
    public static void Register()
    {
        ReflectionHelper.Register(typeof(EngineConsoleAppender));
        ReflectionHelper.Register(typeof(EngineThreadDispatcher));
        ReflectionHelper.Register(typeof(DeviceInfoEngineAndroid));
    }
}

using System.Runtime.CompilerServices;
using Brisko.Core.EngineUtil;

namespace Lexaloo.Tests.Kit;

/// <summary>What an app does first at its start. So an error that the kit logs fails a test on a stage as well.</summary>
internal static class KitTypes
{
    [ModuleInitializer]
    internal static void Register() => EngineTypes.Register();
}

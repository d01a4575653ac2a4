namespace Brisko.Plenk.Services.Guilds;

/// <summary>For apps without a real-time connection.</summary>
public sealed class GuildsNotifierNoOp : GuildsNotifierBase
{
    protected override void Dispose(bool disposing) { }
}

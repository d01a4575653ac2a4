/*
 * Carries one override record to the handlers of an event.
 */
namespace Brisko.ProtoDB;

public sealed class OverrideEventArgs(ProtoDataOverride dataOverride) : EventArgs
{
    public ProtoDataOverride Override { get; } = dataOverride;
}

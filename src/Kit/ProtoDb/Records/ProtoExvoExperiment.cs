/*
 * Stores an experiment's default value as text, under class number 315.
 */
namespace Brisko.ProtoDB;

[ProtoClass(315)]
public sealed class ProtoExvoExperiment : ProtoData
{
    [ProtoMember(2)]
    public string? DefaultValue { get; set; }
}

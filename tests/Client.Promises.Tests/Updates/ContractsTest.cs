using Lexaloo.Client;
using Lexaloo.Common.Json;
using Lightbox;
using Newtonsoft.Json.Serialization;
using Assembly = System.Reflection.Assembly;

namespace Lexaloo.Tests;

/// <summary>The game finds out by itself, and with less memory, how a class is written as JSON.</summary>
public sealed class ContractsTest
{
    private static readonly Type[] NoModels = [typeof(Exception), typeof(Delegate), typeof(Component)];

    [Fact]
    public void Each_class_is_read_and_written_as_its_attributes_say()
    {
        var usual = new DefaultContractResolver();
        var own = LexaJsonSerializer.Settings.ContractResolver!;
        var models =
            from name in typeof(Features).Assembly.GetReferencedAssemblies()
            where name.GetPublicKeyToken() is not { Length: > 0 } && name.Name != nameof(Lightbox)
            from type in Assembly.Load(name).GetTypes()
            where type is { IsClass: true, ContainsGenericParameters: false } && IsModel(type)
            select type;
        var compared = 0;
        var different =
            from type in models
            where own.ResolveContract(type) is { Converter: null }
            let expected = Describe(usual.ResolveContract(type))
            where ++compared > 0 && expected != Describe(own.ResolveContract(type))
            select $"{type}: {expected}";
        Assert.Empty(different);
        Assert.InRange(compared, 1000, int.MaxValue);
    }

    private static bool IsModel(Type type) =>
        !Array.Exists(NoModels, other => other.IsAssignableFrom(type))
        && Array.TrueForAll(type.GetProperties(), static one => !one.PropertyType.IsByRefLike);

    private static string Describe(JsonContract contract) =>
        $"{contract.GetType().Name} of {contract.CreatedType}, made: {contract.DefaultCreator is not null}, "
        + $"told: {contract.OnDeserializedCallbacks.Count} {contract.OnSerializingCallbacks.Count} "
        + $"{contract.OnSerializedCallbacks.Count} {contract.OnErrorCallbacks.Count}"
        + (contract is JsonObjectContract model ? Describe(model) : "");

    private static string Describe(JsonObjectContract model) =>
        $" {model.MemberSerialization} {model.MissingMemberHandling} {model.ItemRequired} {model.ItemNullValueHandling} "
        + $"{model.ExtensionDataGetter is not null} {model.OverrideCreator is not null} {model.CreatorParameters.Count}\n"
        + string.Join(
            '\n',
            model.Properties.Select(static one =>
                $"{one.PropertyName}: {one.PropertyType} {one.UnderlyingName} {one.Ignored} {one.Readable} {one.Writable} "
                + $"{one.NullValueHandling} {one.DefaultValueHandling} {one.DefaultValue} {one.ObjectCreationHandling} "
                + $"{one.Required} {one.Order} {one.Converter} {one.ItemConverter} {one.IsReference} "
                + $"{one.ShouldSerialize is not null} {one.GetIsSpecified is not null}"
            )
        );
}

using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Lightbox;

/// <summary>
/// Finds what is marked with <see cref="SetAttribute"/> where the compiler has written it down. To ask for all members of a
/// class would make an object for each, and for those of its bases, and keep it.
/// </summary>
public static class SetMembers
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Assembly, MetadataReader> Readers = [];

    /// <summary>Those of a class without its bases', properties first.</summary>
    public static IEnumerable<MemberInfo> Of(Type type)
    {
        if (type.HasElementType)
            yield break;
        var reader = Readers.GetOrAdd(type.Assembly, Read);
        var written = reader.GetTypeDefinition((TypeDefinitionHandle)MetadataTokens.EntityHandle(type.MetadataToken));
        foreach (var property in written.GetProperties().Select(reader.GetPropertyDefinition))
            if (property.GetCustomAttributes().Any(IsSet))
                yield return type.GetProperty(reader.GetString(property.Name), Own)!;
        foreach (var field in written.GetFields().Select(reader.GetFieldDefinition))
            if (field.GetCustomAttributes().Any(IsSet))
                yield return type.GetField(reader.GetString(field.Name), Own)!;

        bool IsSet(CustomAttributeHandle mark)
        {
            var constructor = reader.GetCustomAttribute(mark).Constructor;
            var name =
                constructor.Kind == HandleKind.MethodDefinition
                    ? reader
                        .GetTypeDefinition(
                            reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()
                        )
                        .Name
                : reader.GetMemberReference((MemberReferenceHandle)constructor).Parent
                    is { Kind: HandleKind.TypeReference } at
                    ? reader.GetTypeReference((TypeReferenceHandle)at).Name
                : default;
            return reader.StringComparer.Equals(name, nameof(SetAttribute));
        }
    }

    private static unsafe MetadataReader Read(Assembly assembly) =>
        assembly.TryGetRawMetadata(out var start, out var length)
            ? new MetadataReader(start, length)
            : throw new NotSupportedException($"{assembly} was made at run time.");
}

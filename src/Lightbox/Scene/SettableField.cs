using System.Reflection;

namespace Lightbox;

internal sealed class SettableField(FieldInfo member) : Settable(member, member.FieldType)
{
    // Asked late, since a class may hold others of its own kind.
    private Copying HowToCopy => field ??= Copying.Of(member.FieldType);

    public override object? Read(object owner) => member.GetValue(owner);

    public override void Write(object owner, object? value) => member.SetValue(owner, value);

    public override void Copy(object from, object to, Cloner cloner) =>
        member.SetValue(to, HowToCopy.Copy(member.GetValue(from), cloner));
}

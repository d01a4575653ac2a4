using System.Reflection;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>
/// A model that hears of every change of its public fields and of the properties that only hold a value. They are created
/// where they are declared, and stay the same objects.
/// </summary>
public abstract class SelfObservable : IDisposable
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    private readonly List<INotifyOnChanged> _notifiers = [];

    protected SelfObservable()
    {
        foreach (var field in GetType().GetFields(Public))
            Watch(field.Name, field);
        foreach (var property in GetType().GetProperties(Public))
        {
            // One that computes its value can't be asked before the constructor has run.
            if (FieldBehind(property) is { } field)
                Watch(property.Name, field);
        }
    }

    /// <summary>Ends the watching; the members themselves live on.</summary>
    public void Dispose()
    {
        foreach (var notifier in _notifiers)
            notifier.Changed -= OnMemberChanged;
        _notifiers.Clear();
        DisposeInternal();
        GC.SuppressFinalize(this);
    }

    protected abstract void OnMemberChanged(object? member, EventArgs? e);

    protected virtual void DisposeInternal() { }

    private static FieldInfo? FieldBehind(PropertyInfo property) =>
        property.DeclaringType!.GetField(
            $"<{property.Name}>k__BackingField",
            BindingFlags.Instance | BindingFlags.NonPublic
        );

    private void Watch(string name, FieldInfo field)
    {
        if (!field.FieldType.IsAssignableTo(typeof(INotifyOnChanged)))
            return;
        if (!field.IsInitOnly)
        {
            Log<SelfObservable>.Warn(
                $"Notifiable member {GetType().Name}.{name} is not readonly which is not safe for SelfObservable"
            );
        }
        if (field.GetValue(this) is not INotifyOnChanged member)
        {
            Log<SelfObservable>.Error(
                $"Notifiable member {GetType().Name}.{name} is not initialized and cannot be subscribed to."
            );
            return;
        }
        member.Changed += OnMemberChanged;
        _notifiers.Add(member);
    }
}

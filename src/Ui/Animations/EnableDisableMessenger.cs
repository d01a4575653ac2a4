/*
 * Sends configured signals when the engine reports a moment in the component's life. Each callback
 * passes its moment to Send, which picks the groups set to it and starts one routine per message;
 * the routine waits for the message's delay and raises its signal. Disabling is the exception: it
 * stops the waiting routines and raises directly. The public methods reach groups by hand, by mode
 * or by name.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Raises events at moments of its object's life, each after a delay of its own, or when it is asked to.</summary>
public sealed class EnableDisableMessenger : Component, IStep, ILateStep
{
    public enum UpdateMode
    {
        /// <summary>
        /// No engine callback sends this one; CallAllManualMessageGroups does.
        /// </summary>
        ManualUpdate,
        Created,
        Enabled,
        Started,
        Step,
        LateStep,
        Disabled,
    }

    public sealed class EventMessageGroup
    {
        [Set]
        public string GroupName { get; set; } = "";

        [Set]
        public UpdateMode UpdateMode { get; set; }

        [Set]
        public EventMessage[] Messages { get; set; } = [];
    }

    public sealed class EventMessage
    {
        [Set]
        public string MessageName { get; set; } = "";

        [Set]
        public float Delay { get; set; }

        [Set]
        public Signal EngineEvent { get; set; } = new();
    }

    [Set]
    public EventMessageGroup[] EventMessageGroups { get; set; } = [];

    public void CallAllManualMessageGroups() => Send(UpdateMode.ManualUpdate);

    /// <summary>
    /// Finds the first group of that name, whatever its UpdateMode, so automatic groups can be sent
    /// by hand too.
    /// </summary>
    public void CallMessageGroup(string messageGroupName)
    {
        if (Array.Find(EventMessageGroups, group => group.GroupName == messageGroupName) is { } group)
            Send(group);
        else
            Log<EnableDisableMessenger>.Error(
                $"CallMessageGroup :Message group name {messageGroupName} was not found."
            );
    }

    /// <summary>
    /// Looks through all groups that share the name, not just the first, and sends the first
    /// message that matches.
    /// </summary>
    public void CallMessage(string messageGroupName, string messageName)
    {
        var messages =
            from one in EventMessageGroups
            where one.GroupName == messageGroupName
            from message in one.Messages
            where message.MessageName == messageName
            select message;
        if (messages.FirstOrDefault() is { } found)
            StartRoutine(RaiseLater(found));
        else
            Log<EnableDisableMessenger>.Error(
                $"CallMessage :{Name} has no message {messageName} in a group {messageGroupName}."
            );
    }

    void IStep.Step() => Send(UpdateMode.Step);

    void ILateStep.LateStep() => Send(UpdateMode.LateStep);

    protected override void OnCreated() => Send(UpdateMode.Created);

    protected override void OnEnabled() => Send(UpdateMode.Enabled);

    protected override void OnStarted() => Send(UpdateMode.Started);

    // There is no later for what goes off.
    protected override void OnDisabled()
    {
        // Messages still waiting are dropped: one with a delay of 2 seconds isn't raised if the
        // object goes off after 1.
        StopAllRoutines();
        foreach (var group in EventMessageGroups)
        foreach (var message in group.Messages)
        {
            // Raised directly, without a routine, so the Delay of these messages has no effect.
            if (group.UpdateMode == UpdateMode.Disabled)
                message.EngineEvent.Raise();
        }
    }

    private void Send(UpdateMode moment)
    {
        foreach (var group in EventMessageGroups)
        {
            if (group.UpdateMode == moment)
                Send(group);
        }
    }

    private void Send(EventMessageGroup group)
    {
        // Messages wait side by side, not in turn: delays of 1 and 2 seconds are both counted from
        // now.
        foreach (var message in group.Messages)
            StartRoutine(RaiseLater(message));
    }

    private static IEnumerator<object?> RaiseLater(EventMessage message)
    {
        yield return Wait.Seconds(message.Delay);
        message.EngineEvent.Raise();
    }
}

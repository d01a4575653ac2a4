using System.Diagnostics.CodeAnalysis;
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.EXVO;
using Brisko.ProtoDB;
using Brisko.ProtoDB.Expressions;

namespace Lexaloo.App;

/// <summary>
/// Has the player's experiments change rows of the game. Each application first takes the one before it back.
/// </summary>
public sealed class ExperimentOverrides : IExperimentOverrides
{
    private readonly ProtoExpressionOverrideValidationContext _condition = new(null);
    private readonly Stack<(ProtoData Record, RecordValue Place, object? Value)> _originals = [];

    public event EventHandler<OverrideEventArgs>? ValidationFailed;

    public IProtoDatabase? ProtoDB
    {
        get => _condition.ProtoDB;
        set => _condition.ProtoDB = value;
    }

    public bool TrackOriginalValues { get; set; }

    public IReadOnlyDictionary<string, ProtoData> Apply(IReadOnlyDictionary<string, object> variants)
    {
        var changed = RestoreOriginalValues();
        var values = new List<(ProtoDataOverride Override, string Value)>();
        foreach (var one in ProtoDB!.GetDataByTypeUncached<ProtoDataOverride>().Values)
        {
            if (variants.GetValueOrDefault(one.ExperimentName ?? "") is not EXVOAssignmentResult assignment)
                continue;
            if (assignment.GetValue(one) is { } value)
                values.Add((one, value));
            else if (assignment.GetBinary(one) is not null)
                Log<ExperimentOverrides>.Error("Error applying override {0}. Only texts can be written.", one.Id);
        }
        // One bad value makes the whole experiment unsound.
        var refused = values
            .Where(one => !IsValid(one.Override, one.Value))
            .Select(static one => one.Override.ExperimentName)
            .ToHashSet();
        foreach (var (one, value) in values)
        {
            if (!refused.Contains(one.ExperimentName) && TryApply(one, value, out var record))
                changed[record.Id] = record;
        }
        return changed;
    }

    public void Clear() => _originals.Clear();

    /// <summary>The last change first, since a value may have been changed twice.</summary>
    private Dictionary<string, ProtoData> RestoreOriginalValues()
    {
        var changed = new Dictionary<string, ProtoData>();
        while (_originals.TryPop(out var original))
        {
            original.Place.Value = original.Value;
            changed[original.Record.Id] = original.Record;
        }
        return changed;
    }

    private bool IsValid(ProtoDataOverride one, string value)
    {
        _condition.OverrideValue = value;
        _condition.OverriddenProtoDataId = one.ProtoObjectId;
        try
        {
            if (one.ValidateExpression.EvaluateOrDefault(true, _condition))
                return true;
            Log<ExperimentOverrides>.Error("{0} failed validation: {1}", one.ExperimentName, one.Id);
        }
        catch (Exception e)
        {
            Log<ExperimentOverrides>.Error(e, "{0} failed validation: {1}", one.ExperimentName, one.Id);
        }
        ValidationFailed?.Invoke(this, new OverrideEventArgs(one));
        return false;
    }

    private bool TryApply(ProtoDataOverride one, string value, [NotNullWhen(true)] out ProtoData? record)
    {
        record = ProtoDB!.GetDataByTypeAndId<ProtoData>(one.ProtoObjectId ?? "");
        if (record is null)
        {
            Log<ExperimentOverrides>.Error("Failed to override {0} for override {1}", one.ProtoObjectId, one.Id);
            return false;
        }
        try
        {
            var place = RecordValue.Find(record, one.OverrideFieldIndex ?? "");
            var original = place.Value;
            place.Write(value);
            if (TrackOriginalValues)
                _originals.Push((record, place, original));
            return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            Log<ExperimentOverrides>.Error(e, "Error applying override {0}.", one.Id);
            return false;
        }
    }
}

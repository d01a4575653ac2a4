/*
 * Asks the enabled components of an object for their sizes and settles minimum, preferred and
 * flexible separately, so the three may come from different components; one that throws is logged
 * and counts as silent.
 */
namespace Lightbox;

/// <summary>What the components of an object together say about its size.</summary>
internal static class Sizes
{
    public static Measure Of(SceneObject item, int axis)
    {
        var (min, preferred, flexible) = (new Best(), new Best(), new Best());
        foreach (var component in item.Components)
        {
            if (component is not IMeasured measured || !component.Enabled)
                continue;
            var measure = Ask(measured, axis);
            min.Offer(measure.Min, measured.Priority);
            preferred.Offer(measure.Preferred, measured.Priority);
            flexible.Offer(measure.Flexible, measured.Priority);
        }
        return new(min.Value, preferred.Value, flexible.Value);
    }

    /// <summary>What one component says; nothing when it fails.</summary>
    public static Measure Ask(IMeasured measured, int axis)
    {
        try
        {
            return measured.Measure(axis);
        }
        catch (Exception error)
        {
            HostLog.Exception(error, measured as StageItem);
            return default;
        }
    }

    private struct Best()
    {
        /// <summary>
        /// The lowest there is, so that the first usable value is taken whatever its priority.
        /// </summary>
        private int _priority = int.MinValue;

        public float? Value { get; private set; }

        // Between equals the larger wish counts.
        public void Offer(float? value, int priority)
        {
            // Unset and negative values drop out before priority counts. Against 40 at priority 1,
            // 90 at priority 0 loses and 60 at priority 1 wins.
            if (value is null or < 0 || priority < _priority || priority == _priority && Value >= value)
                return;
            (Value, _priority) = (value, priority);
        }
    }
}

/*
 * Reads groups and named volume snapshots from XML, and moves the groups' live volumes to a
 * snapshot with tweens. Read hands the root element to the constructor, which fills both tables
 * and refuses a snapshot that sets an unknown group. BlendTo then works on the live groups and
 * keeps the running blend in _blend, so that the next call can end it.
 */
using System.Xml.Linq;

namespace Lightbox;

/// <summary>Groups that sounds are mixed in, and snapshots of their volumes that can be blended in.</summary>
public sealed class MixerDesk
{
    private readonly Dictionary<string, MixerGroup> _groups;
    private readonly Dictionary<string, Dictionary<string, float>> _snapshots;
    private Tween? _blend;

    private MixerDesk(XElement desk)
    {
        // A name that comes twice makes ToDictionary throw, here and within a snapshot.
        _groups = desk.Elements("Group").ToDictionary(NameOf, group => new MixerGroup(NameOf(group), VolumeOf(group)));
        _snapshots = desk.Elements("Snapshot")
            .ToDictionary(NameOf, snapshot => snapshot.Elements("Group").ToDictionary(NameOf, VolumeOf));
        foreach (var name in _snapshots.Values.SelectMany(snapshot => snapshot.Keys))
        {
            if (!_groups.ContainsKey(name))
                throw new InvalidDataException($"a snapshot sets {name}, which is no group");
        }
    }

    public MixerGroup? Find(string group) => _groups.GetValueOrDefault(group);

    /// <summary>Takes all groups from where they are to the volumes of a snapshot.</summary>
    /// <returns>Whether there is such a snapshot.</returns>
    public bool BlendTo(string snapshot, float seconds)
    {
        if (!_snapshots.TryGetValue(snapshot, out var volumes))
            return false;
        // Two blends at once would both write the same volumes.
        _blend?.Kill();
        var blend = new Sequence().RealTime();
        foreach (var group in _groups.Values)
        {
            // A group that the snapshot leaves out goes back to the volume it was read with: read
            // as 0.8 and now at 0.2, it rises to 0.8.
            var volume = volumes.GetValueOrDefault(group.Name, group.OwnVolume);
            blend.Join(
                Tweens.Value(() => group.Volume, value => group.Volume = value, volume, seconds).Ease(Ease.Linear)
            );
        }
        _blend = blend;
        return true;
    }

    internal static MixerDesk Read(Stream file) => new(XElement.Load(file));

    private static string NameOf(XElement element) =>
        (string?)element.Attribute("name") ?? throw new InvalidDataException($"a {element.Name} has no name");

    private static float VolumeOf(XElement group) => (float?)group.Attribute("volume") ?? 1;
}

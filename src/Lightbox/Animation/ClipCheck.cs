/*
 * Looks through a template for the components that play clips, and reports each track whose object
 * or field is lacking and each cue whose method is not found, resolving them from the player's own
 * object as playing does.
 */
namespace Lightbox;

/// <summary>Whatever plays clips has all that they move and call.</summary>
internal sealed class ClipCheck : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var player in template.Below<ClipPlayer>(inactive: true))
            Check(player, [player.Default, .. player.Clips], findings);
        foreach (var puppet in template.Below<Puppet>(inactive: true))
            Check(puppet, puppet.Clips, findings);
        foreach (var animator in template.Below<Animator>(inactive: true))
            Check(animator, animator.Graph?.States.Select(state => state.Clip) ?? [], findings);
    }

    private static void Check(Component player, IEnumerable<Clip?> clips, TemplateFindings findings)
    {
        // The default clip may be unset or stand among the others too; nulls fall out and each
        // clip is checked once per player.
        foreach (var clip in clips.OfType<Clip>().Distinct())
        {
            foreach (var track in clip.Tracks)
            {
                // A track without a field is passed over here; ClipTrack's Complete reports it.
                var item = track.Find(player.Object);
                if (item is null)
                    findings.Error(player, $"{clip.Name} moves {track.Path}, which {player.Name} lacks");
                else if (track.Field is { } field && field.OwnerOn(item) is null)
                    findings.Error(player, $"{clip.Name} moves the {field.Name} of {item.Name}, which has none");
            }
            foreach (var cue in clip.Cues)
            {
                if (cue.CallOn(player.Object).Find(null) is null)
                    findings.Error(player, $"{clip.Name} calls {cue.Method}, which {player.Name} lacks");
            }
        }
    }
}
